import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serveApp } from './app.ts'
import { merchantsOf } from './data/scope.ts'
import { isEveryday, signInCodes } from './data/users.ts'
import { serveSandbox } from './doors.ts'
import { world } from './world.ts'

/** The app and the backend's stand-in on one port. `--built` serves dist/ in place of the sources. */
const port = Number(process.env.PORT ?? 5173)
// a connection that the server closes for being idle may be in use again at that very moment
const server = createServer({ keepAliveTimeout: 0 })
const app = await serveApp(server, process.argv.includes('--built'), port)

server.on('request', async (request: IncomingMessage, response: ServerResponse) => {
  try {
    if (!(await serveSandbox(request, response))) app(request, response)
  } catch (e) {
    console.error(request.url, e)
    if (!response.headersSent) response.writeHead(500)
    response.end()
  }
})
server.listen(port, () => {
  // PORT=0 takes a free one
  console.info(`http://localhost:${(server.address() as AddressInfo).port}`)
  console.info(
    '\nAccounts, all with the password Abc12345; codes by SMS appear here (more accounts: sandbox/who-shows-what.md):',
  )
  for (const user of world.db.users.filter(isEveryday)) {
    const role = world.db.roles.find(({ roleGroupId }) => roleGroupId === user.roleGroupId)?.roleGroupName ?? '老板'
    const merchants = `${merchantsOf(world.db, user).length}家商户`
    console.info(
      ' ',
      [user.loginName, user.userName, role, merchants, signInCodes[user.signInCode] ?? ''].join('  ').trimEnd(),
    )
  }
})
