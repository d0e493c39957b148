import DOMPurify from 'dompurify'

/** Words, lists, tables, pictures and links: nothing that runs, frames or asks, and no name that the app's styles know. */
const words = 'p div section article span font center b strong i em u s strike del ins mark small big sub sup br hr'
const blocks = 'h1 h2 h3 h4 h5 h6 blockquote pre code ul ol li dl dt dd figure figcaption a img'
const tables = 'table caption colgroup col thead tbody tfoot tr th td'
const allowed = {
  ALLOWED_TAGS: `${words} ${blocks} ${tables}`.split(' '),
  ALLOWED_ATTR: 'href src alt width height style align color size start colspan rowspan span'.split(' '),
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
}

/** How words look, and nothing that could lay them over the app or over each other. */
const looks =
  /^(color|background-color|font-(size|style|weight)|line-height|text-(align|indent|decoration.*)|vertical-align|width|(padding|border)-(top|right|bottom|left).*)$/

/** They lose their "!important" too. */
function keepLooks(element: HTMLElement) {
  const { style } = element
  const kept = [...style]
    .filter((name) => looks.test(name))
    .map((name) => [name, style.getPropertyValue(name)] as const)
  element.removeAttribute('style')
  for (const [name, value] of kept) style.setProperty(name, value)
}

const purifier = DOMPurify()
purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement && element.hasAttribute('style')) keepLooks(element)
})

/** What the app may draw of HTML from outside. */
export const sanitised = (html: string) => purifier.sanitize(html, allowed)
