export interface WebViewerScreens {
  'WEB VIEWER': { url?: string; search?: string };
}
