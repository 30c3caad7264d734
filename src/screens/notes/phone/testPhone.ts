/*
 * Puts a `phoneShell` on the global object whose two plugins work from memory: file names in
 * `images`, the recording in `record`. A test drives the page by changing `record` or by calling
 * `send`, which passes an event to the registered handler. The returned spies and collections show
 * what the page asked for.
 */
import { vi } from 'vitest';
import type {
  PageScanPlugin,
  ScanResult,
  SermonTranscript,
  TranscribeEvents,
  TranscribePlugin,
} from './plugins';

/** For tests: makes the page one of a phone with both plugins. */
export function installTestPhone(
  scan: ScanResult,
  record: SermonTranscript = { state: 'stopped' },
) {
  // Scanning and recognising add names here and `deleteImage` removes them, so `imageInfo` reports
  // what a test has left.
  const images = new Set<string>();
  const store = (result: ScanResult) => {
    images.add(result.fileName);
    return result;
  };
  const scanner = {
    scan: vi.fn(async () => store(scan)),
    recognize: vi.fn(async () =>
      store({ path: '/full.jpg', fileName: 'full.jpg', text: 'The whole page', confidence: 1 }),
    ),
    deleteImage: async ({ fileName }) => void images.delete(fileName),
    imageInfo: vi.fn(async ({ fileName }) => ({
      exists: images.has(fileName),
      path: `/${fileName}`,
    })),
  } satisfies PageScanPlugin;

  // Holds one handler for each event name: a second listener replaces the first, and removing
  // either clears the name. `send` does nothing when none is registered.
  const handlers = new Map<string, (event: never) => void>();
  const send = <Name extends keyof TranscribeEvents>(name: Name, event: TranscribeEvents[Name]) =>
    handlers.get(name)?.(event as never);
  // Not installed until `prepare` runs, so the recorder is first in setup and then ready.
  let model = 'missing';
  const recorder = {
    availability: async () => ({
      available: true,
      model,
      microphone: 'granted',
      speech: 'granted',
    }),
    // A copy, so that later changes to `record` reach the page only when it asks again.
    getState: async () => structuredClone(record),
    async prepare() {
      model = 'installed';
    },
    start: vi.fn(async (_: { vocabulary: string[] }) =>
      Object.assign(record, { state: 'recording' }),
    ),
    stop: vi.fn(async () => Object.assign(record, { state: 'stopped' })),
    cancel: vi.fn(async () => {}),
    clear: vi.fn(async () => {}),
    async addListener(name, handler) {
      handlers.set(name, handler);
      return { remove: () => handlers.delete(name) };
    },
  } satisfies TranscribePlugin;

  vi.stubGlobal('phoneShell', {
    isNativePlatform: () => true,
    getPlatform: () => 'ios',
    isPluginAvailable: () => true,
    // Any name other than "PageScan" gets the recorder.
    registerPlugin: (name: string) => (name === 'PageScan' ? scanner : recorder),
    convertFileSrc: (path: string) => `device:${path}`,
  });
  return { scanner, images, recorder, record, send, handlers };
}
