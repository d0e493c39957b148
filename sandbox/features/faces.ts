/*
 * Starts a face check for a merchant and serves the page on which its outcome is chosen.
 */
import { beginFaceCheck, endFaceCheck } from '../faceChecks.ts'
import { api } from '../handlers.ts'
import { escaped, livePage } from '../pages/webPages.ts'

api('/mhtmanger/getFaceAuthUrl', ({ db, origin, p }) => {
  const { termId, url } = beginFaceCheck(db, origin, p.returnUrl, p.custId)
  return { termId, resultUrl: url }
})

livePage('faceCheck', ({ db, p }) => {
  // Both buttons send a non-empty text, so "false" ends the check as well, as not passed, and the
  // browser goes on to the returned address.
  if (p.passed)
    return `人脸核验\n<script>location.replace(${JSON.stringify(endFaceCheck(db, p.termId, p.passed === 'true'))})</script>`
  return `人脸核验
<p>请正对手机，确保光线充足，并根据提示做出动作。</p>
<form>
  <input type="hidden" name="termId" value="${escaped(p.termId)}" />
  <button name="passed" value="true">核验通过</button>
  <button name="passed" value="false">核验未通过</button>
</form>`
})
