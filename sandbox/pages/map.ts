import type { Door } from '../door.ts'

/** What the addresses of the demo data lie in: its name, its code. */
const districts = [
  ['南山区', '440305'],
  ['福田区', '440304'],
  ['罗湖区', '440303'],
  ['宝安区', '440306'],
  ['龙岗区', '440307'],
] as const

/** The map service: finds an address in one of these districts, and nothing for any other. */
export const map: Door = ({ path, query }) => {
  if (path !== '/ws/geocoder/v1/') return { status: 404 }
  const address = query.get('address') ?? ''
  const [district, adcode] = districts.find(([name]) => address.includes(name)) ?? []
  const body = district
    ? {
        status: 0,
        result: {
          address_component: {
            nation: '中国',
            province: '广东省',
            city: '深圳市',
            district,
            street: '',
            street_number: '',
          },
          formatted_addresses: { standard_address: address },
          ad_info: { adcode },
        },
      }
    : { status: 347, message: '查询无结果' }
  return { type: 'application/json', body: JSON.stringify(body) }
}
