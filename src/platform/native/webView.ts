/** What a frame and a native web view have in common. */
export interface WebViewProps {
  url: string
  title: string
  /** addresses that are not loaded but reported, as a regular expression */
  urlMatch: string
  /** addresses of scripts for every page that is shown */
  scripts: string[]
}
export interface WebViewEvents {
  /** `title`: the page's own, if it can be known */
  loaded: [title: string]
  /** `origin`: the asking page's, if it can be known; "null" is nobody's */
  refused: [url: string, origin?: string]
  /** the page shown at that moment has called `webView.go` */
  go: [action: string, url: string, origin: string]
}
