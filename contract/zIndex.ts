/** What lies over what, lowest first. In CSS, `wordCard` is `var(--qm-z-word-card)`. */
export const Z_INDEX = {
  stickyHeader: 2,
  stickyTitle: 3,
  bottomBar: 1100,
  drawer: 1200,
  dropZone: 1200,
  /** Below the dialogs and menus that a step of a tour opens. */
  tourDim: 1200,
  /** Level with MUI's dialogs and menus. */
  modal: 1300,
  drawing: 1400,
  fullScreen: 1500,
  tooltip: 1500,
  toast: 2000,
  crashNotice: 2100,
  versePopup: 99999,
  wordCard: 100000,
  selectionPopup: 100001,
  tourRing: 100000,
  tourBubble: 100001,
} as const;
