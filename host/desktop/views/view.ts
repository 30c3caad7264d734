import { EventEmitter, once } from 'node:events';
import type {
  ViewerDialog,
  ViewerInput,
  ViewerPicker,
  ViewerRect,
  ViewerSelect,
} from '@contract/webViewer';
import { isWebAddress } from '@core/text/addressToUrl';
import type { Protocol } from 'devtools-protocol';
import type { Size } from '../appWindow';
import type { Connection } from '../connection';
import type { Target } from '../targets';
import { unlessGone } from '../unlessGone';
import type { PageReport } from './inPage/reports';
import { screenFor } from './screens';
import { sendInput } from './viewInput';

interface ViewPicture extends Size {
  bytes: Buffer;
}

interface PageState {
  url: string;
  title: string;
  loading: boolean;
  waiting: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
}

/** Run at the start of every outside page. */
export interface ViewScripts {
  /** `inPage/`, built: apart from the page's own code. */
  apart: string;
  /** `siteCalls.ts`, built: beside it. */
  beside: string;
}

interface ViewEvents {
  picture: [ViewPicture];
  /** The address, the title, the history, or whether it is loading. */
  changed: [];
  /** Shows another page, whose address may be none that `mayOpen` was asked about. */
  navigated: [url: string];
  loaded: [];
  failed: [url: string];
  /** What was to be the next page is a file to download. */
  file: [];
  crashed: [];
  'new-window': [url: string];
  /** null when the dialog is gone. */
  dialog: [Omit<ViewerDialog, 'isRepeated'> | null];
  'choose-files': [mode: 'file' | 'files', choose: (paths: string[]) => void];
  cursor: [cursor: string, tooltip: string];
  caret: [ViewerRect | null];
  menu: [Extract<PageReport, { type: 'menu' }> & { x: number; y: number }];
  select: [ViewerSelect | null];
  picker: [ViewerPicker];
  copy: [text: string];
}

interface Frame {
  sessionId: string;
  contextId: number;
  /** Its place in the view, as far as that is known. */
  x: number;
  y: number;
}

/** The name of the script world in which `inPage/` runs. */
const WORLD = 'quillmeridian-view';
const METADATA_WORLD = 'quillmeridian-metadata';
const QUALITY = 90;
const MOST_RESTARTS = 20;

/** Asked before every page, and each step of a redirect. */
export interface ViewRules {
  mayOpen(url: string): boolean;
  /** For the frames of a page. */
  mayEmbed(url: string): boolean;
  /** The address to be asked for in place of this one. */
  redirect(url: string): string;
}

/** One outside page in the headless browser. */
export class View extends EventEmitter<ViewEvents> {
  isCrashed = false;
  isLoading = false;
  /** Since the last page began to load, nothing has come of it. */
  private isWaiting = false;
  private size?: Size & { scale: number };
  private windowId = 0;
  private isShown = false;
  /** Of the screencast, since the view has this size. */
  private restarts = 0;
  private carets = new Map<Frame, ViewerRect>();
  /** Whose text field had the focus last. */
  private typingIn?: Frame;
  private openList?: Frame;
  private openPicker?: Frame;
  /** What is typed next waits for it. */
  private pasting?: Promise<void>;
  /** The browser's own error stands in the page's place. After a redirect it may have any address. */
  private isUnreachable = false;
  /** What the site answered with an error when it was asked for last. */
  private failedUrls = new Set<string>();
  /** Where the mouse was pressed last. */
  private pressed = { x: 0, y: 0 };

  constructor(
    private target: Target,
    private scripts: ViewScripts,
    private rules: ViewRules,
  ) {
    super();
  }

  /** Before its first page. */
  async prepare(): Promise<void> {
    this.watchLoading();
    this.watchCrashes();
    this.watchNewWindows();
    this.watchDialogs();
    this.onProtocol('Page.screencastFrame', (frame) => {
      this.post('Page.screencastFrameAck', { sessionId: frame.sessionId });
      // The workbench says itself what has failed.
      if (this.isShown && !this.isUnreachable)
        this.receivePicture(Buffer.from(frame.data, 'base64'), frame.metadata);
    });
    this.prepareFrames(this.target.sessionId);
    const [{ windowId }] = await Promise.all([
      this.command('Browser.getWindowForTarget', {}),
      this.command('Page.setInterceptFileChooserDialog', { enabled: true }),
      this.command('Runtime.runIfWaitingForDebugger'),
    ]);
    this.windowId = windowId;
  }

  /** A failure to load is an event. */
  navigate(url: string): void {
    this.post('Page.navigate', { url });
  }

  async load(url: string): Promise<void> {
    const loaded = Promise.race([once(this, 'loaded'), once(this, 'file')]);
    this.navigate(url);
    await loaded;
  }

  reload(): void {
    this.post('Page.reload');
  }

  stop(): void {
    this.post('Page.stopLoading');
  }

  /** Leaves the page for an empty one, and takes it out of the history. */
  leavePage(): void {
    this.post('Page.stopLoading');
    this.post('Runtime.evaluate', { expression: "location.replace('about:blank')" });
  }

  /** The address that a step would show. */
  async historyEntry(step: -1 | 1): Promise<Protocol.Page.NavigationEntry | undefined> {
    const { entries, currentIndex } = await this.command('Page.getNavigationHistory');
    const entry = entries[currentIndex + step];
    return entry && isWebAddress(entry.url) ? entry : undefined;
  }

  goTo({ id }: Protocol.Page.NavigationEntry): void {
    this.post('Page.navigateToHistoryEntry', { entryId: id });
  }

  /** False where an error stands in the page's place: its words are no title, and no source. */
  hasPage(url: string): boolean {
    return !this.isUnreachable && isWebAddress(url) && !this.failedUrls.has(withoutHash(url));
  }

  async state(): Promise<PageState> {
    const { entries, currentIndex } = await this.command('Page.getNavigationHistory');
    const { url = '', title = '' } = entries[currentIndex] ?? {};
    const isWebPage = (index: number) => isWebAddress(entries[index]?.url ?? '');
    return {
      url,
      title: this.hasPage(url) ? title : '',
      loading: this.isLoading,
      waiting: this.isWaiting,
      canGoBack: isWebPage(currentIndex - 1),
      canGoForward: isWebPage(currentIndex + 1),
    };
  }

  /** Sends pictures of this size from now on; `scale` is the screen's pixels for each of the page's. */
  show(size: Size & { scale: number }): void {
    const { width, height, scale } = size;
    const last = this.size;
    const hasChanged = last?.width !== width || last.height !== height || last.scale !== scale;
    if (this.isShown && !hasChanged) return;
    if (!this.isShown) this.setWindow({ windowState: 'normal' });
    if (last?.scale !== scale) {
      // The browser measures the way in pixels of the screen that the window is on.
      this.setWindow(screenFor(1));
      this.setWindow(screenFor(scale));
    }
    if (hasChanged) {
      this.post('Emulation.setDeviceMetricsOverride', {
        width,
        height,
        deviceScaleFactor: scale,
        mobile: false,
      });
    }
    this.size = size;
    this.isShown = true;
    this.restarts = 0;
    this.startScreencast();
  }

  /** Keeps the page alive, but sends no pictures. */
  freeze(): void {
    if (!this.isShown) return;
    this.isShown = false;
    this.post('Page.stopScreencast');
  }

  /** The page runs on as in a tab behind another. */
  hide(): void {
    this.freeze();
    this.setWindow({ windowState: 'minimized' });
  }

  input(event: ViewerInput): void {
    if (event.type === 'mousedown') this.pressed = { x: event.x, y: event.y };
    const send = () => unlessGone(sendInput(this.command, event));
    if (event.type === 'paste') {
      const pasted = this.paste(event.text, event.html).finally(() => {
        if (this.pasting === pasted) this.pasting = undefined;
      });
      this.pasting = pasted;
    } else if (this.pasting) this.pasting.then(send);
    else send();
  }

  /** Runs one of the browser's editing commands where the focus is. */
  edit(command: 'copy' | 'cut'): void {
    this.post('Input.dispatchKeyEvent', { type: 'rawKeyDown', commands: [command] });
  }

  replyToDialog(accept: boolean, promptText?: string): void {
    this.post('Page.handleJavaScriptDialog', { accept, promptText });
  }

  chooseOption(index: number | null): void {
    const frame = this.openList;
    this.openList = undefined;
    if (frame) unlessGone(this.callInPage(frame, 'chooseOption', index));
  }

  pick(value: string): void {
    if (this.openPicker) unlessGone(this.callInPage(this.openPicker, 'pick', value));
  }

  /** Runs the script in the page, in a world that the page's own code can't reach. */
  async runApart(script: string): Promise<unknown> {
    const { targetId, sessionId } = this.target;
    const frame = await this.enterWorld(targetId, sessionId, METADATA_WORLD);
    return this.evaluate(frame, script);
  }

  async snapshot(width: number, quality: number): Promise<string | null> {
    const size = this.size;
    if (!size) return null;
    const clip = { x: 0, y: 0, width: size.width, height: size.height, scale: width / size.width };
    const { data } = await this.command('Page.captureScreenshot', {
      format: 'jpeg',
      quality,
      clip,
    });
    return data || null;
  }

  close(): void {
    this.removeAllListeners();
    const { connection, targetId } = this.target;
    // A page that asks whether to leave is not asked.
    this.onProtocol('Page.javascriptDialogOpening', () => this.replyToDialog(true));
    this.replyToDialog(false);
    unlessGone(connection.send('Target.closeTarget', { targetId }));
  }

  private watchLoading(): void {
    const { connection, targetId } = this.target;
    const isMain = ({ frameId }: { frameId: string }) => frameId === targetId;
    this.onProtocol('Page.frameStartedLoading', (frame) => isMain(frame) && this.setLoading(true));
    this.onProtocol('Page.frameStoppedLoading', (frame) => isMain(frame) && this.setLoading(false));
    this.onProtocol('Page.loadEventFired', () => this.emit('loaded'));
    this.onProtocol(
      'Page.navigatedWithinDocument',
      (frame) => isMain(frame) && this.emit('changed'),
    );
    this.onProtocol('Page.frameNavigated', ({ frame }) => {
      if (!frame.parentId) this.receivePage(frame);
    });
    connection.on('Target.targetInfoChanged', ({ targetInfo }) => {
      if (targetInfo.targetId === targetId) this.emit('changed');
    });
    connection.on('Browser.downloadWillBegin', (file) => isMain(file) && this.emit('file'));
  }

  private receivePage({ url, unreachableUrl }: Protocol.Page.Frame): void {
    this.emit('caret', null);
    this.emit('select', null);
    this.isWaiting = false;
    this.isUnreachable = unreachableUrl !== undefined;
    if (unreachableUrl) this.emit('failed', unreachableUrl);
    else this.emit('navigated', url);
    this.emit('changed');
  }

  private watchCrashes(): void {
    const { connection, targetId } = this.target;
    const crash = () => {
      this.isCrashed = true;
      this.emit('crashed');
    };
    connection.on('Target.targetCrashed', (crashed) => crashed.targetId === targetId && crash());
    connection.closed.then(crash);
  }

  private watchNewWindows(): void {
    this.onProtocol('Page.windowOpen', ({ url, userGesture }) => {
      if (userGesture) this.emit('new-window', url);
    });
    this.onProtocol('Page.frameRequestedNavigation', ({ url, disposition }) => {
      if (disposition === 'newTab' || disposition === 'newWindow') this.emit('new-window', url);
    });
  }

  private watchDialogs(): void {
    this.onProtocol('Page.javascriptDialogOpening', (dialog) => {
      const { url, message, defaultPrompt = '' } = dialog;
      const kind = dialog.type === 'beforeunload' ? 'leave' : dialog.type;
      this.emit('dialog', { kind, host: hostOf(url), message, defaultText: defaultPrompt });
    });
    this.onProtocol('Page.javascriptDialogClosed', () => this.emit('dialog', null));
    this.onProtocol('Page.fileChooserOpened', ({ mode, backendNodeId }) => {
      this.emit('choose-files', mode === 'selectMultiple' ? 'files' : 'file', (files) =>
        this.post('DOM.setFileInputFiles', { files, backendNodeId }),
      );
    });
  }

  /** Also for the frames of other sites, which are targets of their own. */
  private prepareFrames(sessionId: string): void {
    this.onProtocol(
      'Target.attachedToTarget',
      (attached) => this.prepareFrames(attached.sessionId),
      sessionId,
    );
    this.onProtocol(
      'Page.frameNavigated',
      ({ frame }) => unlessGone(this.listen(frame.id, sessionId)),
      sessionId,
    );
    this.checkRequests(sessionId);
    this.post('Page.enable', undefined, sessionId);
    const { apart, beside } = this.scripts;
    const addScript = 'Page.addScriptToEvaluateOnNewDocument';
    this.post(addScript, { source: apart, worldName: WORLD }, sessionId);
    this.post(addScript, { source: beside }, sessionId);
    const autoAttach = { autoAttach: true, waitForDebuggerOnStart: true, flatten: true };
    this.post('Target.setAutoAttach', { ...autoAttach, filter: [{ type: 'iframe' }] }, sessionId);
    this.post('Runtime.runIfWaitingForDebugger', undefined, sessionId);
  }

  /** Lets through what the rules allow, and notes what the site answers for the page itself. */
  private checkRequests(sessionId: string): void {
    this.onProtocol(
      'Fetch.requestPaused',
      ({ requestId, request, frameId, responseStatusCode }) => {
        const { url } = request;
        const isPage = frameId === this.target.targetId;
        if (isPage && responseStatusCode) this.noteStatus(url, responseStatusCode);
        const isAllowed = isPage ? this.rules.mayOpen(url) : this.rules.mayEmbed(url);
        const location = responseStatusCode ? url : this.rules.redirect(url);
        if (!isAllowed) {
          this.post('Fetch.failRequest', { requestId, errorReason: 'Aborted' }, sessionId);
        } else if (location === url) {
          this.post('Fetch.continueRequest', { requestId }, sessionId);
        } else {
          const responseHeaders = [{ name: 'Location', value: location }];
          const response = { requestId, responseCode: 307, responseHeaders };
          this.post('Fetch.fulfillRequest', response, sessionId);
        }
      },
      sessionId,
    );
    const cancel = { response: 'CancelAuth' } as const;
    this.onProtocol(
      'Fetch.authRequired',
      ({ requestId }) =>
        this.post(
          'Fetch.continueWithAuth',
          { requestId, authChallengeResponse: cancel },
          sessionId,
        ),
      sessionId,
    );
    const patterns: Protocol.Fetch.RequestPattern[] = [
      { urlPattern: '*', resourceType: 'Document' },
      { urlPattern: '*', resourceType: 'Document', requestStage: 'Response' },
    ];
    this.post('Fetch.enable', { patterns, handleAuthRequests: true }, sessionId);
  }

  private noteStatus(url: string, status: number): void {
    if (status >= 400) this.failedUrls.add(withoutHash(url));
    else this.failedUrls.delete(withoutHash(url));
  }

  /** Hears what a frame reports, until it shows another page. */
  private async listen(frameId: string, sessionId: string): Promise<void> {
    const frame = await this.enterWorld(frameId, sessionId, WORLD);
    try {
      for (;;) {
        const reports = await this.callInPage(frame, 'nextReports');
        for (const report of reports as PageReport[]) this.receive(report, frame);
      }
    } finally {
      this.setCaret(frame, null);
      if (this.typingIn === frame) this.typingIn = undefined;
    }
  }

  private receive(report: PageReport, frame: Frame): void {
    const inView = (rect: ViewerRect) => ({ ...rect, x: rect.x + frame.x, y: rect.y + frame.y });
    if (report.type === 'press') {
      frame.x = this.pressed.x - report.x;
      frame.y = this.pressed.y - report.y;
    }
    if (report.type === 'cursor') this.emit('cursor', report.cursor, report.tooltip);
    if (report.type === 'caret') this.setCaret(frame, report.rect && inView(report.rect));
    if (report.type === 'menu') this.emit('menu', { ...report, ...this.pressed });
    if (report.type === 'copy') this.emit('copy', report.text);
    if (report.type === 'title') this.emit('changed');
    if (report.type === 'picker') {
      this.openPicker = frame;
      this.emit('picker', { ...report.picker, rect: inView(report.picker.rect) });
    }
    if (report.type === 'select') {
      this.openList = report.list ? frame : undefined;
      this.emit('select', report.list && { ...report.list, rect: inView(report.list.rect) });
    }
  }

  private setCaret(frame: Frame, rect: ViewerRect | null): void {
    if (!rect && !this.carets.has(frame)) return;
    this.carets.delete(frame);
    if (rect) {
      this.carets.set(frame, rect);
      this.typingIn = frame;
    }
    this.emit('caret', [...this.carets.values()].at(-1) ?? null);
  }

  /** The page's own code comes first, as with the browser's own paste. */
  private async paste(text: string, html?: string): Promise<void> {
    const frame = this.typingIn;
    const isTaken = frame && (await this.callInPage(frame, 'paste', text, html).catch(() => false));
    if (!isTaken) await this.command('Input.insertText', { text }).catch(() => {});
  }

  private setLoading(isLoading: boolean): void {
    this.isLoading = isLoading;
    this.isWaiting = isLoading;
    this.emit('changed');
  }

  private setWindow(bounds: Protocol.Browser.Bounds): void {
    this.post('Browser.setWindowBounds', { windowId: this.windowId, bounds });
  }

  private startScreencast(): void {
    const { width = 0, height = 0, scale = 1 } = this.size ?? {};
    // One that runs would go on as it is.
    this.post('Page.stopScreencast');
    this.post('Page.startScreencast', {
      format: 'jpeg',
      quality: QUALITY,
      maxWidth: Math.ceil(width * scale),
      maxHeight: Math.ceil(height * scale),
    });
  }

  private receivePicture(bytes: Buffer, frame: Protocol.Page.ScreencastFrameMetadata): void {
    const { width = 0, height = 0, scale = 1 } = this.size ?? {};
    const missing = width * scale - jpegWidth(bytes);
    // What the browser calls the size is wrong after a change of screens.
    if (Math.abs(missing) < 2) this.emit('picture', { width, height, bytes });
    else this.emit('picture', { width: frame.deviceWidth, height: frame.deviceHeight, bytes });

    // A screencast keeps the resolution of the screen that its window was on when it started.
    if (missing < 2 || this.restarts === MOST_RESTARTS) return;
    this.restarts += 1;
    this.startScreencast();
  }

  private async enterWorld(frameId: string, sessionId: string, worldName: string): Promise<Frame> {
    const world = { frameId, worldName };
    const created = await this.command('Page.createIsolatedWorld', world, sessionId);
    return { sessionId, contextId: created.executionContextId, x: 0, y: 0 };
  }

  private callInPage(frame: Frame, name: string, ...args: unknown[]): Promise<unknown> {
    const list = args.map((arg) => JSON.stringify(arg) ?? 'undefined').join();
    return this.evaluate(frame, `quillmeridianView.${name}(${list})`);
  }

  private async evaluate({ sessionId, contextId }: Frame, expression: string): Promise<unknown> {
    const options = { expression, contextId, awaitPromise: true, returnByValue: true };
    const reply = await this.command('Runtime.evaluate', options, sessionId);
    if (reply.exceptionDetails) throw new Error(reply.exceptionDetails.exception?.description);
    return reply.result.value;
  }

  private command: Connection['send'] = (method, params, sessionId = this.target.sessionId) =>
    this.target.connection.send(method, params, sessionId);

  private post: (...args: Parameters<Connection['send']>) => void = (...args) =>
    unlessGone(this.command(...args));

  private onProtocol: Connection['on'] = (event, listener, sessionId = this.target.sessionId) =>
    this.target.connection.on(event, listener, sessionId);
}

/** Found in its frame header, behind segments that each name their length. */
function jpegWidth(picture: Buffer): number {
  const isFrameHeader = (marker = 0) => marker >= 0xc0 && marker <= 0xc2;
  let at = 2;
  while (at < picture.length - 9 && !isFrameHeader(picture[at + 1])) {
    at += 2 + picture.readUInt16BE(at + 2);
  }
  return at < picture.length - 9 ? picture.readUInt16BE(at + 7) : 0;
}

function withoutHash(url: string): string {
  return url.split('#', 1)[0] ?? '';
}

function hostOf(url: string): string {
  return URL.canParse(url) ? new URL(url).host : '';
}
