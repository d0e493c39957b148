export { pickArea, pickPath } from './pickPath'
export { pathText, type CascaderNode } from './tree'
