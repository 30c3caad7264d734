export interface WebViewerScreens {
  'WEB VIEWER': {
    url?: string;
    /** Words to search the web for, in place of an address. */
    search?: string;
    /** Whether that search is limited to the trusted sites, whatever the user's own setting. */
    trusted?: boolean;
    /** Words for the search field of the start page. */
    query?: string;
  };
}
