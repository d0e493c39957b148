/**
 * Which file of the build a module goes into: a slow line pays for every file, so there are few.
 *
 * The first files are `stages`. Of the rest, what one area alone needs is that area's file, and what several need is
 * "common". So a file imports only from those before it, and nothing here knows the areas by name.
 */

/** In the order in which a user meets them; each holds what these modules need and no earlier one has. */
const stages = Object.entries({
  start: /\/src\/main\.ts$/,
  workshop: /\/src\/workshop\.ts$/,
  // Android's question, and the browser in which the privacy policy is read
  consent: /\/(PhoneDialog|InAppBrowser)\.vue$/,
  'log-in': /\/LogInPage\.vue$/,
  'home-page': /\/features\/home\/HomePage\.vue$/,
})

/** Every library but these is heavy: it stays out of all shared files, and so does whatever imports it. */
const light = /\/node_modules\/(@?vue|pinia|@?vant|big\.js|dayjs)\//

interface Module {
  isEntry: boolean
  importers: string[]
  dynamicImporters: string[]
  importedIds: string[]
}
interface Graph {
  getModuleInfo(id: string): Module | null
}

function remembered<T>(find: (id: string) => T) {
  const known = new Map<string, T>()
  return (id: string) => known.get(id) ?? known.set(id, find(id)).get(id)!
}

const areaOf = (id: string) => /\/src\/features\/([\w-]+)\//.exec(id)?.[1]

function planOf(graph: Graph) {
  const moduleOf = remembered((id) => {
    const { isEntry, importers = [], dynamicImporters, importedIds = [] } = graph.getModuleInfo(id) ?? {}
    return { isRoot: isEntry || !!dynamicImporters?.length, importers, importedIds }
  })
  function follow(id: string, way: 'importers' | 'importedIds') {
    const found = new Set([id])
    for (const one of found) for (const next of moduleOf(one)[way]) found.add(next)
    return [...found]
  }
  const stageOf = remembered((id) => {
    const users = follow(id, 'importers')
    return stages.find(([, first]) => users.some((user) => first.test(user)))?.[0] ?? ''
  })
  // what the start has loaded costs nothing more
  const isHeavy = (id: string) => id.includes('/node_modules/') && !light.test(id) && stageOf(id) !== 'start'

  return (id: string) => {
    const stage = stageOf(id)
    const heavy = stage !== 'start' && follow(id, 'importedIds').find(isHeavy)
    if (heavy && (stage || /\/src\/kit\/\w+\/index\.ts$/.test(id)))
      throw new Error(`${id} brings ${heavy} to pages that do not use it: load it with import()`)
    if (stage || heavy) return stage || null

    const roots = follow(id, 'importers').filter((user) => moduleOf(user).isRoot)
    // the gallery shows everything, which makes nothing common
    const users = roots.filter((root) => areaOf(root) !== 'developer')
    if (new Set(users.map((user) => areaOf(user) ?? user)).size > 1) return 'common'
    // what the floors below load on demand stays a file of its own
    return areaOf(users[0] ?? roots[0] ?? '') ?? null
  }
}

export function chunks() {
  let plan: ReturnType<typeof planOf> | undefined
  const name = (id: string, graph: Graph) => (plan ??= planOf(graph))(id)
  return { groups: [{ name, debugName: 'areas' }], includeDependenciesRecursively: false }
}
