/**
 * What the page and the host say to each other about the Web Viewer. Each tab has one view: an
 * outside page that runs in a browser of its own, whose pictures the tab draws into a canvas, and
 * to which it sends what the user does there. Views belong to the main window's page alone.
 * Coordinates and sizes are the page's own pixels; those within a view start at its top left.
 */
export interface ViewerRequests {
  /** Opens the tab's view, or takes it to another address; null without a main window. */
  'viewer-create': { request: { tabId: string; url: string }; response: ViewerState | null };
  /** null where no page has loaded. */
  'viewer-meta': { request: { tabId: string }; response: PageMeta | null };
  /** A small picture of a page and its metadata, for a card; null for one that did not load. */
  'viewer-snapshot': { request: { url: string }; response: PageSnapshot | null };
  /** Signs out of every site. */
  'viewer-clear-site-data': { request: undefined; response: true };
  /**
   * The next new picture of any visible view, as soon as there is one. The page asks again before it
   * draws the picture. null when a later request has taken this one's place.
   */
  'viewer-frame': { request: undefined; response: ViewerFrame | null };
  /** What the user did in a view. */
  'viewer-input': { request: { tabId: string; events: ViewerInput[] }; response: undefined };
}

export interface ViewerReports {
  /** The user is likely to open a page: the outside browser may start. */
  'viewer-prepare': undefined;
  'viewer-bounds': {
    tabId: string;
    /** The place in the window; null keeps the last one. */
    rect: ViewerRect | null;
    visible: boolean;
    /** The window's `devicePixelRatio`. */
    scale: number;
  };
  /** A covered view keeps its last picture, and sends no new one. */
  'viewer-overlay': OverlayMessage;
  'viewer-go': { tabId: string; dir: 'back' | 'forward' | 'stop' | 'reload'; url?: string };
  'viewer-destroy': { tabId: string };
  'viewer-policy': HostViewerPolicy;
  /** The user chose "Open link in new viewer tab": the response is a new tab or a refusal. */
  'viewer-open-link': { tabId: string; url: string };
  /** From the menu. To paste, the page sends the clipboard's text as input. */
  'viewer-edit': { tabId: string; command: 'copy' | 'copy-with-citation' | 'cut' };
  'viewer-dialog-reply': ViewerDialogReply;
  /** The number of the option that was chosen; null closes the list. */
  'viewer-select-reply': { tabId: string; index: number | null };
  'viewer-picker-reply': { tabId: string; value: string };
}

export interface ViewerMessages {
  'viewer-state': ViewerState;
  'viewer-refusal': ViewerRefusal;
  'viewer-cover': { tabId: string; covered: boolean };
  /** An outside page asked for a new window. */
  'viewer-new-tab': { from: string; url: string };
  /** The user copied from a view: the quotation goes to the clipboard with its citation. */
  'viewer-copy': { tabId: string; text: string; meta: PageMeta };
  /** Cut, or copied without a citation: goes to the clipboard as it is. */
  'viewer-clipboard': { tabId: string; text: string };
  'viewer-download':
    | { name: string; path: string }
    | { name: string; refused: true; reason: string };
  /** An outside link was followed in one of the application's windows. */
  'viewer-external-link': { url: string };
  /** The CSS cursor and the tooltip under the mouse. */
  'viewer-cursor': { tabId: string; cursor: string; tooltip: string };
  /** Where the caret stands in the view, for input methods; null when no text field has the focus. */
  'viewer-caret': { tabId: string; rect: ViewerRect | null };
  'viewer-menu': ViewerMenu;
  /** null when the outside page's dialog is gone. */
  'viewer-dialog': { tabId: string; dialog: ViewerDialog | null };
  /** null when the drop-down list is gone. */
  'viewer-select': { tabId: string; list: ViewerSelect | null };
  'viewer-picker': { tabId: string; picker: ViewerPicker };
}

export interface ViewerRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface ViewerState {
  tabId: string;
  /** Empty when the address led to a download, and no page is shown. */
  url: string;
  /** Empty for an error in place of the page. */
  title: string;
  loading: boolean;
  /** Nothing has come yet of the page that is loading. */
  waiting: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
  /** Why no page is shown, or empty. */
  error: string;
}

export interface ViewerFrame {
  tabId: string;
  /** The view's size, which `bytes`, a JPEG picture, fills at the screen's resolution. */
  width: number;
  height: number;
  bytes: Uint8Array;
}

export interface ViewerRefusal {
  tabId: string;
  url: string;
  reason: 'scheme' | 'blocked' | 'not-allowed';
  /** In lower case; empty when the address cannot be parsed. */
  host: string;
}

export interface OverlayMessage {
  all: boolean;
  /** In the window. */
  rects: ViewerRect[];
}

/** A domain, perhaps with "*." or "www." before it. */
export type DomainEntry = string | { domain: string };

export interface HostViewerPolicy {
  blocklist: DomainEntry[];
  /** null when any site that is not blocked may open. */
  allowlist: DomainEntry[] | null;
}

export interface TrustedSite {
  domain: string;
  label: string;
}

export interface ViewerPolicy extends HostViewerPolicy {
  trusted: TrustedSite[];
}

/** What a page says of itself: outside input. Only `url` is certain, and is http or https. */
export interface PageMeta {
  title?: string;
  authors?: string[];
  site?: string;
  publisher?: string;
  /** 2021, 2021-03 or 2021-03-07; may be empty. */
  published?: string;
  description?: string;
  /** An http or https address, or empty. */
  image?: string;
  doi?: string;
  /** The page's canonical address. */
  url: string;
  pageUrl?: string;
}

export interface PageSnapshot {
  /** A JPEG picture in base64, 480 pixels wide. */
  image: string | null;
  meta: PageMeta;
}

interface ModifierKeys {
  altKey: boolean;
  ctrlKey: boolean;
  metaKey: boolean;
  shiftKey: boolean;
}

/** Fields that a DOM event has too are taken from it as they are. */
export type ViewerInput =
  | ({
      type: 'mousedown' | 'mouseup' | 'mousemove';
      x: number;
      y: number;
      button: number;
      buttons: number;
      /** How many clicks in a row this is: the event's `detail`. */
      clickCount: number;
    } & ModifierKeys)
  | { type: 'mouseleave' }
  | ({ type: 'wheel'; x: number; y: number; deltaX: number; deltaY: number } & ModifierKeys)
  | ({
      type: 'keydown' | 'keyup';
      key: string;
      code: string;
      keyCode: number;
      location: number;
      repeat: boolean;
    } & ModifierKeys)
  /** The text that an input method shows while it is being composed; the selection is within it. */
  | { type: 'composition'; text: string; selectionStart: number; selectionEnd: number }
  /** Text that was composed, dictated or chosen: takes the composition's place. */
  | { type: 'text'; text: string }
  | { type: 'paste'; text: string; html?: string }
  | { type: 'focus' | 'blur' };

/** A right click; the page draws the menu. */
export interface ViewerMenu {
  tabId: string;
  x: number;
  y: number;
  /** The address of the link under the mouse, or empty. */
  link: string;
  /** The selected text, or empty. */
  selection: string;
  isEditable: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
}

/** A dialog of the outside page, which waits for the reply. */
export interface ViewerDialog {
  /** `leave` asks whether to leave a page with unsaved changes. */
  kind: 'alert' | 'confirm' | 'prompt' | 'leave';
  host: string;
  message: string;
  defaultText: string;
  /** The page has shown others before: offer to stop them. */
  isRepeated: boolean;
}

export interface ViewerDialogReply {
  tabId: string;
  accepted: boolean;
  text?: string;
  /** Show no more dialogs of this page. */
  suppress?: boolean;
}

/** A list that a field of the outside page wants open. */
export interface ViewerSelect {
  /** The field's place in the view. */
  rect: ViewerRect;
  options: { label: string; group: string; disabled: boolean }[];
  /** -1 for none. */
  selected: number;
  /** For what is being typed in a text field, which keeps the focus. */
  isSuggestion: boolean;
}

/** A field of the outside page that wants its calendar, clock or colours open. */
export interface ViewerPicker {
  /** The field's place in the view. */
  rect: ViewerRect;
  /** Like the rest, as the input element has it. */
  type: string;
  value: string;
  min: string;
  max: string;
  step: string;
}
