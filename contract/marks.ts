/** Element marks that several rooms of the page rely on. */
export const marks = {
  /** A tab's persistent host element. */
  tabHost: 'data-qm-tab-host',
  /** A screen's header, hidden while its tab scrolls down. */
  moduleHeader: 'data-qm-module-header',
  /** An optional one-line sub-heading inside a screen's header. */
  headerSub: 'data-qm-header-sub',
  /** On a header, or around it: never hide it. */
  headerFixed: 'data-qm-hdr-fixed',
} as const;
