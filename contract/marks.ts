/** Element marks that several rooms of the page rely on. */
export const marks = {
  /** The element that a tab's screen is drawn into. */
  tabContainer: 'data-qm-tab-host',
  /** The place in the application's header into which a screen may move controls of its own. */
  headerDraw: 'data-qm-header-draw',
  /** The sidebar, with its form: "drawer", "rail" or "expanded". */
  sidebar: 'data-qm-sidebar',
  /** An item of the sidebar, and one of the bottom bar, each with its module key. */
  sidebarItem: 'data-qm-nav',
  bottomBarItem: 'data-qm-tab',
  /** Floats above the panes; an outside web page gives way to it. */
  overlay: 'data-qm-overlay',
  /** A guided tour clicks it before each step, to clear the view. */
  tourClose: 'data-tour-close',
  /** A control, though it looks like none: a tap on it leaves immersive mode as it is. */
  tap: 'data-qm-tap',
  /** May scroll sideways in a narrow window too. */
  sidewaysScroll: 'data-qm-hscroll',
  /** A scrolling element that has the focus only so that the keys scroll it. */
  keyScroller: 'data-qm-key-scroller',
  /** The box in a pane that shows a tab's container. */
  tabSlot: 'data-qm-tab-slot',
  /** A tab's entry in a tab strip, with its panel's id. */
  tabPanel: 'data-qm-tab-panel',
  /** The dock, and in it a tab's entry and its slot, each with the tab's id. */
  dock: 'data-qm-dock',
  dockTab: 'data-qm-dock-tab',
  dockPanel: 'data-qm-dock-panel',
  /** Covers a quadrant while a tab is dragged. */
  dropLayer: 'data-qm-drop-layer',
  /** In a screen that finds its own place after a restart: the workspace does not scroll it. */
  keepsPlace: 'data-qm-keeps-place',
  /** An anchored sheet's surface, with its id; and its layer, "1" while the sheet is on view. */
  sheet: 'data-qm-sheet',
  sheetShown: 'data-qm-sheet-shown',
  /** A screen's header, hidden while its tab scrolls down. */
  moduleHeader: 'data-qm-module-header',
  /** An optional one-line sub-heading inside a screen's header. */
  headerSub: 'data-qm-header-sub',
  /** On a header, or around it: hide it only where the window is low. */
  headerFixed: 'data-qm-hdr-fixed',
  /** Around what a search has found: from its field the arrow down leads there. */
  matches: 'data-qm-matches',
  /** Around buttons that lead from passage to passage, or back to what was found. */
  passageSteps: 'data-qm-passage-steps',
  /** Saved without a form: Enter leads to the next field, or to the next that its selector names. */
  form: 'data-qm-form',
  /** On a line that Enter saves at once: what follows is rarely filled in, and the next words go elsewhere. */
  enterSaves: 'data-qm-enter-saves',
  /** References in the text below stay plain. */
  noAutolink: 'data-no-autolink',
  /** The text below links its own references. */
  scriptureLinked: 'data-scripture-linked',
  /** Words of an old book, with the way in which it writes its references: "Act. 2. 39." */
  printedWords: 'data-qm-printed',
  /** On a link to a passage: its reference, such as "John 3:16-18". */
  scriptureRef: 'data-scripture-ref',
  /** Drawn beside the words of a text, as the number of its page is: nobody selects it with them. */
  besideWords: 'data-qm-beside-words',
  /** A dark surface, on which links take light colours. */
  onDark: 'data-qm-on-dark',
} as const;
