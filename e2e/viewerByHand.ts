/*
 * Stands in for the Web Viewer's screen: it creates a tab, sends size, input and navigation over
 * the `quillmeridianHost` bridge, and records what comes back. `open` has to come before any
 * reading, because it sets up the recorder in the page's global `received`, from which the
 * pictures and messages are read. The bridge and the recorder live in the page, so everything goes
 * through `page.evaluate`, with arguments that can be serialised. Instances on one page share one
 * recorder, whatever their tab.
 */
import type { HostBridge, MessageChannel, Messages } from '@contract/channels';
import type { ViewerInput } from '@contract/webViewer';
import type { Page } from 'playwright-core';

type ViewerChannel = Extract<MessageChannel, `viewer-${string}`>;

interface Received {
  pictures: number;
  /** The last picture's width. */
  width: number;
  messages: { channel: string; message: unknown }[];
}

/**
 * Declared for the types alone: both names are looked up in the page, when the functions given to
 * `evaluate` run there.
 */
declare const quillmeridianHost: HostBridge;
declare const received: Received;

/**
 * What the recorder listens to. For a channel missing here `all` would stay empty, even if the
 * host sent something.
 */
const CHANNELS: ViewerChannel[] = [
  'viewer-state',
  'viewer-refusal',
  'viewer-new-tab',
  'viewer-copy',
  'viewer-clipboard',
  'viewer-download',
  'viewer-cursor',
  'viewer-caret',
  'viewer-menu',
  'viewer-dialog',
  'viewer-select',
  'viewer-picker',
];
const NO_KEYS = { altKey: false, ctrlKey: false, metaKey: false, shiftKey: false };

/** A Web Viewer tab without its screen: sends what that would, and keeps what the host says. */
export class ViewerByHand {
  constructor(
    private page: Page,
    private tabId = 'by-hand',
  ) {}

  async open(url: string): Promise<void> {
    await this.page.evaluate((channels) => {
      // A later `open` in the same page keeps the recorder and its messages. Listening twice would
      // record each message twice.
      if ('received' in globalThis) return;
      const mine: Received = { pictures: 0, width: 0, messages: [] };
      Object.assign(globalThis, { received: mine });
      for (const channel of channels) {
        quillmeridianHost.on(channel, (message) => mine.messages.push({ channel, message }));
      }
      const takePictures = async () => {
        for (;;) {
          // One frame is asked for at a time, the next only after the last has been decoded. An
          // empty answer ends the loop.
          const frame = await quillmeridianHost.invoke('viewer-frame');
          if (!frame) return;
          mine.pictures += 1;
          mine.width = (await createImageBitmap(new Blob([frame.bytes as BlobPart]))).width;
        }
      };
      // Not awaited, since the loop lasts as long as frames come and `open` would not return.
      takePictures();
    }, CHANNELS);
    const { tabId } = this;
    await this.page.evaluate(
      ([tab, address]) => quillmeridianHost.invoke('viewer-create', { tabId: tab, url: address }),
      [tabId, url] as const,
    );
    await this.show();
  }

  /**
   * The scale multiplies the picture and not the rectangle: 800 wide at scale 2 gives a picture of
   * 1600 pixels.
   */
  show({ visible = true, scale = 1 } = {}): Promise<void> {
    const rect = { x: 0, y: 0, width: 800, height: 600 };
    return this.send('viewer-bounds', { tabId: this.tabId, rect, visible, scale });
  }

  /**
   * The channel names are taken from the bridge's own `send`, but the payload is `unknown`, so a
   * wrong field shows only when a test runs.
   */
  send: HostBridge['send'] extends (channel: infer C, ...payload: never) => void
    ? (channel: C, payload: unknown) => Promise<void>
    : never = (channel, payload) =>
    this.page.evaluate(([to, what]) => quillmeridianHost.send(to, what as never), [
      channel,
      payload,
    ] as const);

  go(dir: 'back' | 'forward' | 'reload', url?: string): Promise<void> {
    return this.send('viewer-go', { tabId: this.tabId, dir, url });
  }

  input(...events: ViewerInput[]): Promise<unknown> {
    return this.page.evaluate((request) => quillmeridianHost.invoke('viewer-input', request), {
      tabId: this.tabId,
      events,
    });
  }

  async click(x: number, y: number, button = 0): Promise<void> {
    // `button` numbers the button and `buttons` tells which are held down: 0 and 1 for the left, 2
    // and 2 for the right. After the release none is held, hence 0.
    const at = { x, y, button, clickCount: 1, ...NO_KEYS };
    await this.input(
      { type: 'mousemove', ...at, buttons: 0 },
      { type: 'mousedown', ...at, buttons: button === 2 ? 2 : 1 },
      { type: 'mouseup', ...at, buttons: 0 },
    );
  }

  async press(key: string, keys: Partial<typeof NO_KEYS> = {}): Promise<void> {
    // A letter has the code of its capital, so "a" gives 65. Enter needs its own case, as its name
    // would give the code of "E".
    const keyCode = key === 'Enter' ? 13 : key.toUpperCase().charCodeAt(0);
    const event = { key, code: '', keyCode, location: 0, repeat: false, ...NO_KEYS, ...keys };
    await this.input({ type: 'keydown', ...event }, { type: 'keyup', ...event });
  }

  pictures(): Promise<number> {
    return this.page.evaluate(() => received.pictures);
  }

  pictureWidth(): Promise<number> {
    return this.page.evaluate(() => received.width);
  }

  /** Everything that has come by the channel, in order. */
  all<C extends ViewerChannel>(channel: C): Promise<Messages[C][]> {
    return this.page.evaluate(
      (wanted) =>
        received.messages
          .filter((it) => it.channel === wanted)
          .map(({ message }) => message) as never,
      channel,
    );
  }

  /**
   * Undefined until the first message has come, so a poll can simply go on asking.
   */
  async last<C extends ViewerChannel>(channel: C): Promise<Messages[C] | undefined> {
    return (await this.all(channel)).at(-1);
  }
}
