export interface Region {
  label: string
  /** its area code */
  value: string
  children?: Region[]
}

/** The first two digits of a code name the province, the first four the city. 澳门 has no cities, 东莞 no districts. */
const all = `
  110000北京市 110100北京市 110101东城区 110105朝阳区 110108海淀区
  310000上海市 310100上海市 310101黄浦区 310104徐汇区 310115浦东新区
  320000江苏省 320100南京市 320102玄武区 320106鼓楼区 320500苏州市 320508姑苏区 320583昆山市
  330000浙江省 330100杭州市 330106西湖区 330108滨江区 330200宁波市 330203海曙区
  340000安徽省 340100合肥市 340104蜀山区
  350000福建省 350100福州市 350102鼓楼区 350200厦门市 350203思明区
  420000湖北省 420100武汉市 420106武昌区
  440000广东省 440100广州市 440104越秀区 440105海珠区 440106天河区
    440300深圳市 440303罗湖区 440304福田区 440305南山区 440306宝安区 440307龙岗区 440308盐田区 440309龙华区 440311光明区
    440400珠海市 440402香洲区 440600佛山市 440604禅城区 440606顺德区 441900东莞市
  450000广西壮族自治区 450100南宁市 450103青秀区 450500北海市 450502海城区
  510000四川省 510100成都市 510104锦江区 510107武侯区
  650000新疆维吾尔自治区 653000克孜勒苏柯尔克孜自治州 653001阿图什市
  820000澳门特别行政区`
  .trim()
  .split(/\s+/)
  .map((entry) => ({ value: entry.slice(0, 6), label: entry.slice(6) }))

const above = (code: string) => (code.endsWith('0000') ? '' : code.slice(0, code.endsWith('00') ? 2 : 4).padEnd(6, '0'))

function below(code: string): Region[] | undefined {
  const found = all.filter(({ value }) => above(value) === code)
  return found.length ? found.map((region) => ({ ...region, children: below(region.value) })) : undefined
}
export const regionTree = below('')!

/** Province, city and district of a code, as far as it goes; none for an unknown one. */
export function regionsOf(code: string): Region[] {
  const region = all.find(({ value }) => value === code)
  return region ? [...regionsOf(above(code)), region] : []
}
