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
  refused: [url: string]
  /** a page of the first one's origin has called `webView.go` */
  go: [action: string, url: string]
}
