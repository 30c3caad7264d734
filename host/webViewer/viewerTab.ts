import type { MessageChannel, Messages } from '@contract/channels';
import type {
  PageMeta,
  ViewerDialogReply,
  ViewerFrame,
  ViewerInput,
  ViewerRect,
  ViewerState,
} from '@contract/webViewer';
import { isWebAddress } from '@core/text/addressToUrl';
import { unlessGone } from '../desktop/unlessGone';
import type { View } from '../desktop/views/view';
import { log } from '../log';

/** What a tab needs of the Web Viewer around it. */
interface ViewerServices {
  openView(mayOpen: (url: string) => boolean): Promise<View>;
  send<C extends MessageChannel>(channel: C, message: Messages[C]): void;
  /** Tells the page when the site policy refuses the address. */
  mayOpen(tabId: string, url: string): boolean;
  isCovered(bounds: ViewerRect): boolean;
  showPicture(picture: ViewerFrame): void;
  chooseFiles(mode: 'file' | 'files'): Promise<string[]>;
  failureOf(url: string): string;
  readMetadata(view: View): Promise<PageMeta | null>;
}

export interface Bounds {
  rect: ViewerRect | null;
  visible: boolean;
  scale: number;
}

/** A view this wide or tall, or less, has no place in the window. */
const SMALLEST = 4;
/** A copy that found nothing selected says nothing. */
const COPY_TIMEOUT_MS = 1000;
/** A page that goes on opening dialogs waits this long for each, and can't keep the host busy. */
const SUPPRESSED_DIALOG_MS = 200;
const LONGEST_TOOLTIP = 500;
const CRASHED = 'The page stopped working.';
const NOT_LOADED = 'The page could not be loaded.';

/** A Web Viewer tab of the main window, and the outside page that it shows. */
export class ViewerTab {
  private bounds: ViewerRect | null = null;
  private view?: View;
  private opening!: Promise<View>;
  /** The outside browser gave no view. */
  private hasFailed = false;
  private visible = false;
  private scale = 1;
  private covered = false;
  /** Loads once the view is shown. */
  private pendingUrl = '';
  private loadingUrl = '';
  /** Empty while the view shows no page. */
  private shownUrl = '';
  /** Why no page is shown. */
  private error = '';
  private lastState = '';
  private lastPlacement = '';
  private dialogs = 0;
  /** The site whose dialogs the user does not want to see. */
  private silencedHost?: string;
  /** What the next text copied in the page is for. */
  private copying?: 'citation' | 'clipboard';

  constructor(
    readonly id: string,
    url: string,
    private services: ViewerServices,
  ) {
    this.open(url);
  }

  get isDead(): boolean {
    return this.hasFailed || (this.view?.isCrashed ?? false);
  }

  private get url(): string {
    return this.pendingUrl || this.loadingUrl || this.shownUrl;
  }

  /** Takes a new view in place of the last one, if there was one. */
  open(url = this.url): void {
    this.view?.close();
    this.view = undefined;
    this.pendingUrl = url;
    this.shownUrl = '';
    this.hasFailed = false;
    this.error = '';
    const opening = this.services.openView((target) => this.services.mayOpen(this.id, target));
    this.opening = opening;
    opening.then(
      (view) => (opening === this.opening ? this.attach(view) : view.close()),
      (error) => {
        if (opening !== this.opening) return;
        this.hasFailed = true;
        log.warn('[wv] no view', error.message);
        this.fail(NOT_LOADED);
      },
    );
  }

  /** Goes to another address; the one that is shown already is not loaded again. */
  retarget(url: string): void {
    if (url && this.isDead) {
      this.open(url);
    } else if (url && (url !== this.url || this.error)) {
      this.pendingUrl = url;
      this.error = '';
      this.place();
    }
  }

  setBounds({ rect, visible, scale }: Bounds): void {
    this.bounds = rect ?? this.bounds;
    this.visible = visible;
    this.scale = scale > 0 ? scale : 1;
    this.place();
  }

  /** Shows, covers or hides the view, as the last reports of the page ask. */
  place(): void {
    const { view, bounds, scale } = this;
    if (!view || view.isCrashed) return;
    const isPlaced = this.visible && !!bounds && Math.min(bounds.width, bounds.height) > SMALLEST;
    const isCovered = isPlaced && this.services.isCovered(bounds);
    const placement = !isPlaced ? 'hidden' : isCovered ? 'covered' : 'shown';
    this.logPlacement(placement);
    if (isCovered !== this.covered) {
      this.covered = isCovered;
      this.services.send('viewer-cover', { tabId: this.id, covered: isCovered });
    }
    if (!isPlaced) view.hide();
    else if (isCovered) view.freeze();
    else {
      view.show({ width: bounds.width, height: bounds.height, scale });
      this.load();
    }
  }

  async go(step: -1 | 1): Promise<void> {
    const entry = await this.view?.historyEntry(step);
    if (!entry || !this.services.mayOpen(this.id, entry.url)) return;
    this.error = '';
    this.view?.goTo(entry);
  }

  stop(): void {
    this.view?.stop();
  }

  reload(url: string): void {
    this.error = '';
    if (this.shownUrl) return void this.view?.reload();
    this.pendingUrl ||= url;
    this.place();
  }

  input(event: ViewerInput): void {
    const command = clipboardCommand(event);
    if (command === 'copy') this.copy('citation');
    else if (command === 'cut') this.cut();
    // The page sends the clipboard's text, as only it can read that.
    else if (command !== 'paste') this.view?.input(event);
  }

  copy(purpose: 'citation' | 'clipboard'): void {
    this.copying = purpose;
    setTimeout(() => {
      this.copying = undefined;
    }, COPY_TIMEOUT_MS);
    this.view?.edit('copy');
  }

  cut(): void {
    this.view?.edit('cut');
  }

  chooseOption(index: number | null): void {
    this.view?.chooseOption(index);
  }

  pick(value: string): void {
    this.view?.pick(value);
  }

  replyToDialog({ accepted, text, suppress }: ViewerDialogReply): void {
    if (suppress) this.silencedHost = hostOf(this.shownUrl);
    this.view?.replyToDialog(accepted, text);
  }

  async metadata() {
    return this.services.readMetadata(await this.opening);
  }

  /** Refuses the page that is shown when the policy does not allow it any more. */
  checkPolicy(): void {
    if (this.shownUrl) this.leaveIfRefused(this.shownUrl);
  }

  async state(): Promise<ViewerState> {
    // Between two pages the browser can't say.
    const state = await this.view?.state().catch(() => undefined);
    const blank = {
      title: '',
      loading: false,
      waiting: false,
      canGoBack: false,
      canGoForward: false,
    };
    return { tabId: this.id, ...blank, ...state, url: this.url, error: this.error };
  }

  async fail(error: string): Promise<void> {
    this.error = error;
    this.sendState(await this.state());
  }

  close(): void {
    unlessGone(this.opening.then((view) => view.close()));
  }

  private load(): void {
    const { pendingUrl } = this;
    this.pendingUrl = '';
    if (!pendingUrl || !this.services.mayOpen(this.id, pendingUrl)) return;
    this.loadingUrl = pendingUrl;
    this.view?.navigate(pendingUrl);
  }

  private attach(view: View): void {
    const { id: tabId, services } = this;
    this.view = view;
    view.on('picture', ({ width, height, bytes }) =>
      services.showPicture({ tabId, width, height, bytes }),
    );
    view.on('changed', () => {
      if (!view.isLoading) this.loadingUrl = '';
      unlessGone(this.reportState());
    });
    view.on('navigated', (url) => {
      this.error = '';
      this.loadingUrl = '';
      this.shownUrl = url === 'about:blank' ? '' : url;
      if (!this.shownUrl) return;
      if (hostOf(url) !== this.silencedHost) this.silencedHost = undefined;
      this.dialogs = 0;
      this.leaveIfRefused(url);
    });
    view.on('failed', (url) => {
      // Another address has been asked for since.
      if (this.pendingUrl) return;
      this.shownUrl = url;
      log.warn('[wv] load failed', url);
      this.fail(services.failureOf(url) || NOT_LOADED);
    });
    view.on('file', async () => {
      this.loadingUrl = '';
      if (!this.shownUrl) this.sendState({ ...(await this.state()), loading: false });
    });
    view.on('crashed', () => {
      log.warn('[wv] page gone', tabId);
      this.fail(CRASHED);
    });
    view.on('new-window', (url) => {
      if (services.mayOpen(tabId, url)) services.send('viewer-new-tab', { from: tabId, url });
    });
    view.on('dialog', (dialog) => {
      if (!dialog) return services.send('viewer-dialog', { tabId, dialog });
      if (this.silencedHost !== undefined) {
        setTimeout(() => view.replyToDialog(dialog.kind === 'leave'), SUPPRESSED_DIALOG_MS);
        return;
      }
      this.dialogs += 1;
      services.send('viewer-dialog', {
        tabId,
        dialog: { ...dialog, isRepeated: this.dialogs > 1 },
      });
    });
    view.on('choose-files', (mode, choose) => {
      services.chooseFiles(mode).then(choose, () => choose([]));
    });
    view.on('cursor', (cursor, tooltip) => {
      services.send('viewer-cursor', { tabId, cursor, tooltip: tooltip.slice(0, LONGEST_TOOLTIP) });
    });
    view.on('caret', (rect) => services.send('viewer-caret', { tabId, rect }));
    view.on('select', (list) => services.send('viewer-select', { tabId, list }));
    view.on('picker', (picker) => services.send('viewer-picker', { tabId, picker }));
    view.on('menu', ({ x, y, link, selection, isEditable }) => {
      view.state().then(
        ({ canGoBack, canGoForward }) => {
          const menu = { tabId, x, y, link, selection, isEditable, canGoBack, canGoForward };
          services.send('viewer-menu', menu);
        },
        () => {},
      );
    });
    view.on('copy', (text) => this.receiveCopy(text, view));
    this.place();
  }

  private async receiveCopy(text: string, view: View): Promise<void> {
    const { id: tabId, copying, services } = this;
    this.copying = undefined;
    if (!text.trim()) return;
    if (copying !== 'citation') return services.send('viewer-clipboard', { tabId, text });
    const meta = (await services.readMetadata(view)) ?? { url: this.shownUrl };
    services.send('viewer-copy', { tabId, text, meta });
  }

  private leaveIfRefused(url: string): void {
    if (this.services.mayOpen(this.id, url)) return;
    this.view?.leavePage();
    // A reload that comes before the page has gone must not bring it back.
    this.shownUrl = '';
  }

  private async reportState(): Promise<void> {
    const state = await this.view?.state();
    if (!state || !isWebAddress(state.url)) return;
    // The page that is still shown has another address and title.
    const awaited = this.loadingUrl && { url: this.loadingUrl, title: '' };
    const report = { tabId: this.id, ...state, ...awaited, error: this.error };
    if (JSON.stringify(report) !== this.lastState) this.sendState(report);
  }

  private sendState(state: ViewerState): void {
    this.lastState = JSON.stringify(state);
    this.services.send('viewer-state', state);
  }

  private logPlacement(placement: string): void {
    const text = `${placement} ${JSON.stringify(this.bounds)}`;
    if (text !== this.lastPlacement) log.info('[wv]', this.id, text);
    this.lastPlacement = text;
  }
}

function clipboardCommand(event: ViewerInput) {
  if (event.type !== 'keydown') return undefined;
  const { key, altKey, ctrlKey, metaKey, shiftKey } = event;
  if (!(ctrlKey || metaKey) || altKey || shiftKey) return undefined;
  return ({ c: 'copy', x: 'cut', v: 'paste' } as const)[key.toLowerCase()];
}

function hostOf(url: string): string {
  return URL.canParse(url) ? new URL(url).host : '';
}
