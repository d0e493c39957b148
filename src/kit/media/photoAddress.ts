/** Photos come as addresses or as Base64 text, which has neither colon nor dot. */
export const photoAddress = (photo: string) =>
  !photo || /[:.]/.test(photo) ? photo : `data:image/jpeg;base64,${photo}`
