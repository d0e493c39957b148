import { beginFaceCheck } from '../faceChecks.ts'
import { api } from '../handlers.ts'

api('/mhtmanger/getFaceAuthUrl', ({ db, origin, p }) => {
  const { termId, url } = beginFaceCheck(db, origin, p.returnUrl)
  return { termId, resultUrl: url }
})
