import { randomBytes } from 'node:crypto';
import { EventEmitter } from 'node:events';
import type { MessageChannel, Messages } from '@contract/channels';
import type { Protocol } from 'devtools-protocol';
import type { Connection } from './connection';
import type { ApplicationMenu } from './standardMenus';
import type { Target } from './targets';
import { unlessGone } from './unlessGone';

export interface Size {
  width: number;
  height: number;
}

export interface Rectangle extends Size {
  x: number;
  y: number;
}

export interface Display {
  /** The part that windows may use, without task bars and docks. */
  workArea: Rectangle;
  scaleFactor: number;
}

interface WindowEvents {
  /** Another page, or the same one again, has taken the last one's place. */
  navigated: [];
  /** The page's first lines are read; it is about to show itself. */
  ready: [];
  loaded: [];
  /** The page's process has ended; the reason is the browser's word for it. */
  gone: [details: { reason: string; exitCode: number }];
  unresponsive: [];
  /** The mouse's side buttons and the keyboard's browser keys. */
  'app-command': [command: Messages['app-command']];
  /** A request that waits for the guard's word. */
  request: [paused: Protocol.Fetch.RequestPausedEvent];
  closed: [];
}

/** The name of the script world in which the frame script draws its menu and dialogs. */
const FRAME_WORLD = 'quillmeridian-frame';

const RESPONSE_LIMIT_MS = 10_000;
/** As the protocol counts them. */
const CONTROL = 2;
const META = 4;

/** One window of the application, as the host sees it. */
export class AppWindow extends EventEmitter<WindowEvents> {
  /** By these the server tells this window's page, and the frame script in it, from others. */
  readonly pageKey = randomBytes(32).toString('hex');
  readonly frameKey = randomBytes(32).toString('hex');
  /** Tells the page's calls over the pipe from those of a document inside it. */
  readonly pipeKey = randomBytes(32).toString('hex');

  /** What its page has sent ahead, by the names that its writes use. */
  readonly pictures = new Map<string, string>();

  readonly targetId: string;
  /** The page's process has ended, and no new page has been loaded since. */
  isCrashed = false;

  constructor(
    private target: Target,
    readonly menus: ApplicationMenu[] = [],
    public isMain = false,
  ) {
    super();
    const { connection, sessionId } = target;
    this.targetId = target.targetId;
    connection.on(
      'Page.frameNavigated',
      ({ frame }) => !frame.parentId && this.emit('navigated'),
      sessionId,
    );
    connection.on('Page.domContentEventFired', () => this.emit('ready'), sessionId);
    connection.on('Page.loadEventFired', () => this.emit('loaded'), sessionId);
    connection.on('Fetch.requestPaused', (paused) => this.emit('request', paused), sessionId);
    connection.on('Target.targetCrashed', ({ targetId, status, errorCode }) => {
      if (targetId !== this.targetId) return;
      this.isCrashed = true;
      this.emit('gone', { reason: status, exitCode: errorCode });
    });
    this.on('ready', () => {
      this.isCrashed = false;
    });
    connection.on('Target.detachedFromTarget', (detached) => {
      if (detached.sessionId === sessionId) this.emit('closed');
    });
    const watch = setInterval(() => this.watchResponse(), RESPONSE_LIMIT_MS).unref();
    this.once('closed', () => clearInterval(watch));
  }

  /** Puts the bridge and frame scripts in place, for this and every later page of the window. */
  async prepare(bridgeScript: string, frameScript: string): Promise<void> {
    await Promise.all([
      this.command('Page.enable'),
      this.runAtStart(bridgeScript),
      this.runAtStart(frameScript, FRAME_WORLD),
    ]);
  }

  /** Without asking the page to save; `saveAndReload` does. */
  async reload(): Promise<void> {
    await this.command('Page.reload');
  }

  async run(expression: string): Promise<unknown> {
    const options = { expression, userGesture: true, returnByValue: true };
    const { result, exceptionDetails } = await this.command('Runtime.evaluate', options);
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description);
    return result.value;
  }

  /** Runs the script at the start of every page that the window shows from now on. */
  async runAtStart(source: string, worldName?: string): Promise<void> {
    await this.command('Page.addScriptToEvaluateOnNewDocument', { source, worldName });
  }

  async setBackground(color: Protocol.DOM.RGBA): Promise<void> {
    await this.command('Emulation.setDefaultBackgroundColorOverride', { color });
  }

  send<C extends MessageChannel>(channel: C, message: Messages[C]): void {
    this.dispatch('quillmeridian-host', { channel, message });
  }

  /** Dispatches an event to the bridge, if the page is still there. */
  dispatch(type: string, detail: unknown): void {
    unlessGone(this.run(dispatching(type, detail)));
  }

  /** Takes the place of a main window that has closed, with this and every later page. */
  becomeMain(): void {
    this.isMain = true;
    const script = dispatching('quillmeridian-host', { channel: 'main-window' });
    unlessGone(this.runAtStart(script));
    unlessGone(this.run(script));
  }

  /** Asks the frame script in the window, and waits as long as the user takes. */
  async callFrame<T>(call: string, ...args: unknown[]): Promise<T> {
    const { executionContextId } = await this.command('Page.createIsolatedWorld', {
      frameId: this.targetId,
      worldName: FRAME_WORLD,
    });
    const { result, exceptionDetails } = await this.command('Runtime.evaluate', {
      contextId: executionContextId,
      expression: `quillmeridianFrame.${call}(...${JSON.stringify(args)})`,
      awaitPromise: true,
      returnByValue: true,
    });
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description);
    return result.value;
  }

  async bounds(): Promise<Rectangle> {
    const { bounds } = await this.command('Browser.getWindowForTarget', {});
    const { left = 0, top = 0, width = 0, height = 0 } = bounds;
    return { x: left, y: top, width, height };
  }

  async setBounds({ x, y, width, height }: Rectangle): Promise<void> {
    await this.updateBounds({ left: x, top: y, width, height });
  }

  async setState(windowState: Protocol.Browser.WindowState): Promise<void> {
    await this.updateBounds({ windowState });
  }

  async state(): Promise<Protocol.Browser.WindowState> {
    const { bounds } = await this.command('Browser.getWindowForTarget', {});
    return bounds.windowState ?? 'normal';
  }

  /** The display that holds most of the window. */
  async display(): Promise<Display> {
    return (await this.run(`({
      workArea: {
        x: screen.availLeft, y: screen.availTop,
        width: screen.availWidth, height: screen.availHeight,
      },
      scaleFactor: devicePixelRatio,
    })`)) as Display;
  }

  async focus(): Promise<void> {
    await this.command('Page.bringToFront');
  }

  /** Without asking the page to save; `saveAndClose` does. */
  async close(): Promise<void> {
    await this.target.connection.send('Target.closeTarget', { targetId: this.targetId });
  }

  /** Runs one of the browser's editing commands on the focused field. */
  async edit(command: string): Promise<void> {
    // The page has its own undo, and takes it for these keys.
    const key = { undo: 'z', redo: 'y' }[command];
    const modifiers = !key ? 0 : process.platform === 'darwin' ? META : CONTROL;
    const commands = [command];
    await this.command('Input.dispatchKeyEvent', { type: 'rawKeyDown', key, modifiers, commands });
  }

  command: Connection['send'] = (method, params) =>
    this.target.connection.send(method, params, this.target.sessionId);

  /** Listens to the DevTools protocol's events of this window. */
  onProtocol: Connection['on'] = (event, listener) =>
    this.target.connection.on(event, listener, this.target.sessionId);

  private async updateBounds(bounds: Protocol.Browser.Bounds): Promise<void> {
    const { windowId } = await this.command('Browser.getWindowForTarget', {});
    await this.command('Browser.setWindowBounds', { windowId, bounds });
  }

  private async watchResponse(): Promise<void> {
    const late = setTimeout(() => this.emit('unresponsive'), RESPONSE_LIMIT_MS);
    await this.command('Runtime.evaluate', { expression: '0' }).catch(() => {});
    clearTimeout(late);
  }
}

function dispatching(type: string, detail: unknown): string {
  return `dispatchEvent(new CustomEvent('${type}', { detail: ${JSON.stringify(detail)} }))`;
}
