import { seeds } from '../../data/seeds.ts'

seeds(15, ({ add, account }) => {
  // binding it brings back its plate, its terminal and its trades
  const unbound = add.merchant(account('13800000001'), '湖畔轻食', { isBind: '0' })
  add.device(unbound, 'plate')
  add.device(unbound, 'terminal')
  add.trades(unbound)
})
