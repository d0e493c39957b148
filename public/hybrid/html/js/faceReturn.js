// A face check returns to this page when it ends, with "isSuccess=true" if it knows of a pass. The in-app browser
// around it believes no other origin.
parent.postMessage(
  { event: 'faceAuth', isSuccess: new URLSearchParams(location.search).get('isSuccess') === 'true' },
  '*',
)
