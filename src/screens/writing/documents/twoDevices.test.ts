/**
 * Someone who writes at two devices, in two windows on each, while the network comes and goes and
 * programs are killed. Every window runs the real modules, from the open document down to the store
 * and the sync, against a host in memory and the real account service. The seed decides each step.
 */
import { AsyncLocalStorage } from 'node:async_hooks';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { AccountRequest } from '@contract/account';
import type { StoreWrite } from '@contract/storeFiles';
import { openDatabase } from '@services/account/database';
import { createRoutes } from '@services/account/routes';
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import { createFakeHost } from '@/store/fakeHost';
import type { WritingSession } from './writingSession';

/**
 * Each seed becomes a test of its own, so setting the variable to a single number runs just that
 * sequence.
 */
const SEEDS = (process.env.QM_WRITING_SEEDS ?? '1,2,3,4').split(',').map(Number);
const STEPS = Number(process.env.QM_WRITING_STEPS ?? 200);
const EMAIL = 'anna@example.org';
const WRITE_MS = 50;
/** How long a sentence must have stood before a kill may no longer take it. */
const STOOD_MS = 1000 + WRITE_MS;

type Modules = Awaited<ReturnType<typeof loadModules>>;
type Globals = Record<string, unknown>;

/**
 * A pending call of a window's setTimeout. It waits in the page's set until pass reaches its time,
 * because no real clock drives these timers.
 */
interface Timer {
  at: number;
  run(): void;
}

/**
 * One window with its own modules, globals and timers. Once isDead is set, its calls to the host's
 * store and to the network throw.
 */
interface Page {
  device: Device;
  session: WritingSession;
  timers: Set<Timer>;
  isDead: boolean;
  /** In the window's own world. */
  run<T>(work: (modules: Modules) => T): T;
}

interface Device {
  host: ReturnType<typeof createFakeHost>;
  isOnline: boolean;
  pages: Page[];
  openPage(): Promise<void>;
  kill(): void;
}

/**
 * The imports are dynamic so that they happen after vi.resetModules and inside a window's context.
 * Static imports would give all windows one shared set of module state.
 */
async function loadModules() {
  return {
    ...(await import('./writingSession')),
    ...(await import('@/shared/documents/writing/appendToWriting')),
    ...(await import('@/shared/documents/writing/document')),
    ...(await import('@/shared/documents/writing/entries')),
    ...(await import('@/shared/documents/writing/openDocument')),
    ...(await import('@/store/sync/syncKv')),
  };
}

/** What the code of each window takes for its own, also after it has waited for something. */
const running = new AsyncLocalStorage<Globals>();
const REAL = globalThis as unknown as Globals;
const OWN = `window document localStorage quillmeridianHost fetch setTimeout clearTimeout`.split(
  ' ',
);
// Each of these globals becomes a getter that looks up the window now running. Code outside any
// window still gets the real value, and an assignment replaces that real value, not a window's
// own.
for (const name of OWN) {
  let real = REAL[name];
  Object.defineProperty(globalThis, name, {
    configurable: true,
    get: () => (running.getStore() ?? { [name]: real })[name],
    set(value) {
      real = value;
    },
  });
}

// Windows that are killed in the middle of a save complain.
vi.spyOn(console, 'error').mockImplementation(() => {});
// Only Date is faked. setImmediate must stay real, since oneTurn waits on it, and setTimeout is
// already replaced per window by the getters above.
vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2026, 0, 3, 20) });

/**
 * Two windows share one real window and document here, so listeners go to a separate EventTarget
 * for each. Otherwise a pointerdown dispatched in one window would also reach the listeners of the
 * others.
 */
function withOwnEvents(shared: object): object {
  const events = new EventTarget();
  return new Proxy(shared, {
    get(target, key) {
      if (String(key).endsWith('Event') || String(key).endsWith('EventListener'))
        return Reflect.get(events, key)?.bind(events) ?? Reflect.get(target, key);
      const value = Reflect.get(target, key);
      // Methods of the document are bound to the real object, because DOM methods refuse a proxy
      // as their receiver.
      return typeof value === 'function' && shared === REAL.document ? value.bind(shared) : value;
    },
  });
}

/**
 * Runs the service's route handlers directly on a database in a temporary folder, without a web
 * server. Both devices share the one account, and close must run at the end to remove the folder.
 */
function makeAccount() {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-writing-'));
  const database = openDatabase(folder);
  const messenger = { usesMail: true, deliver: () => {} };
  const { handlers } = createRoutes(database, { messenger });
  database.prepare('insert into accounts (id, email) values (?, ?)').run('a', EMAIL);
  const caller = { id: 'a', email: EMAIL } as never;
  return {
    async answer(
      address: string,
      { method = 'GET', body = '{}' }: { method?: string; body?: string },
    ) {
      const { pathname, searchParams } = new URL(address);
      // A GET carries its fields in the query, so they arrive as strings. Other methods send them
      // as JSON in the body.
      const fields = method === 'GET' ? Object.fromEntries(searchParams) : JSON.parse(body);
      const reply = await handlers[`${method} ${pathname}` as AccountRequest](fields, caller);
      return Response.json(reply);
    },
    close() {
      database.close();
      rmSync(folder, { recursive: true });
    },
  };
}

/**
 * The host outlives the windows: kill drops the pages, while the stored texts stay for the pages
 * opened afterwards. Going offline affects fetch alone, not the store.
 */
function makeDevice(name: string, account: ReturnType<typeof makeAccount>): Device {
  const host = createFakeHost({
    'qm_auth_session.json': JSON.stringify({ email: EMAIL }),
    'qm_device_name.json': name,
  });
  const device: Device = { host, isOnline: true, pages: [], openPage, kill };

  async function openPage() {
    const { bridge, atStart } = host.connect();
    const timers = new Set<Timer>();
    const storage = new Map([['qm_data_owner', EMAIL]]);
    const page = { isDead: false };
    // Wraps a call so that it throws once the window is dead. The check is made when the call
    // starts, so work the host has already accepted still completes.
    const alive =
      <Args extends unknown[], Result>(call: (...args: Args) => Result) =>
      (...args: Args): Result => {
        if (page.isDead) throw new Error('killed');
        return call(...args);
      };
    const globals: Globals = {
      window: withOwnEvents(REAL.window as object),
      document: withOwnEvents(document),
      localStorage: {
        getItem: (key: string) => storage.get(key) ?? null,
        setItem: (key: string, text: string) => void storage.set(key, text),
        removeItem: (key: string) => void storage.delete(key),
      },
      quillmeridianHost: {
        on: (channel: string, listener: (news: unknown) => void) =>
          bridge.on(channel as 'store-changed', (news) => {
            // News from the host is handled inside the window's own context, or the listener would
            // see the real globals. A dead window hears nothing.
            if (!page.isDead) running.run(globals, () => listener(news));
          }),
        // Besides the store, the sync asks for a token and for the address of the service.
        invoke: async (channel: string, request: StoreWrite) => {
          if (channel !== 'store-write') return 'http://account';
          // A turn passes before and after the write, which lets a kill or another window's work
          // fall on either side of it: before the host has the text, or after it but before the
          // reply arrives.
          await oneTurn();
          const reply = await alive(bridge.invoke)(channel, request);
          await oneTurn();
          return reply;
        },
        invokeSync: alive(bridge.invokeSync),
        send() {},
        storeAtStart: { ...atStart, owner: EMAIL },
        isMainWindow: device.pages.length === 0,
      },
      fetch: alive((address: string, options: object) => {
        if (!device.isOnline) throw new TypeError('Failed to fetch');
        return account.answer(address, options);
      }),
      setTimeout: (run: () => void, delay?: number) => {
        // A call without a delay runs on the next real turn and needs no movement of the clock.
        // With a delay, even 0, it waits in the set until pass picks it.
        if (delay === undefined) return setImmediate(run);
        const timer = { at: Date.now() + delay, run };
        timers.add(timer);
        return timer;
      },
      clearTimeout: (timer: Timer) => timers.delete(timer),
    };
    // Clears the module cache so that the next imports are evaluated afresh. Two of these
    // interleaved could share modules, which is why pages open one at a time.
    vi.resetModules();
    // The import itself runs in the window's context, since modules may read the store or add
    // listeners while they load.
    const modules = await running.run(globals, loadModules);
    const run = <T>(work: (modules: Modules) => T): T => running.run(globals, () => work(modules));
    const session = run((it) => {
      const opened = it.createWritingSession();
      opened.start(null);
      return opened;
    });
    // Extends the existing page object instead of making a new one. The wrapped calls hold a
    // reference to it, and kill must set isDead on that same object.
    device.pages.push(Object.assign(page, { device, run, session, timers }));
  }

  function kill() {
    // Marks the pages before dropping them. Their timers vanish with the list, as pass looks only
    // at pages that a device still holds.
    for (const page of device.pages) page.isDead = true;
    device.pages = [];
  }

  return device;
}

/** In which others go on with their work. */
const oneTurn = () => new Promise((resolve) => setImmediate(resolve));

/** Timers run and windows hear of each other, in the order of their time. */
async function pass(devices: Device[], ms: number) {
  const end = Date.now() + ms;
  for (;;) {
    // Messages between windows are handed over before each timer, so a timer acts on what its
    // window has been told by then.
    for (const { host } of devices) host.deliver();
    // What is being written when the time is up may still be under way then.
    const turns = end - Date.now() > WRITE_MS ? 6 : 0;
    for (let turn = 0; turn < turns; turn += 1) await oneTurn();
    // Looks for the earliest due timer anew in each round, because the one just run may have added
    // or cleared others.
    const due = devices
      .flatMap(({ pages }) => pages)
      .flatMap((page) => [...page.timers].map((timer) => ({ page, timer })))
      .filter(({ timer }) => timer.at <= end)
      .sort((a, b) => a.timer.at - b.timer.at)[0];
    if (!due) break;
    // A timer's time may already lie in the past, for instance after a kill or sync that took
    // turns, and the clock must not run backwards.
    vi.setSystemTime(Math.max(Date.now(), due.timer.at));
    due.page.timers.delete(due.timer);
    due.page.run(due.timer.run);
  }
  vi.setSystemTime(end);
}

/**
 * A multiplicative generator whose products stay below 2^53, so plain numbers hold them exactly.
 * Seed 1 starts the step choices at 7919; the first state is 7919 * 48271 = 382258049, and a limit
 * of 4 then yields 1.
 */
function randomNumbers(seed: number) {
  let state = seed;
  return (limit: number) => {
    state = (state * 48271) % 2147483647;
    return state % limit;
  };
}

/**
 * Searches the JSON text, so it finds sentences at any depth of a document or list. The full stop
 * in the pattern keeps numbers whole, and a sentence that occurs twice is returned twice.
 */
const sentencesIn = (value: unknown) => JSON.stringify(value).match(/Sentence \d+\./g) ?? [];

let conflicts = 0;
// Counted over all seeds together. With the four default seeds at least five conflicts must have
// been answered, or the runs would prove little about them.
afterAll(() => expect(conflicts).toBeGreaterThan(SEEDS.length));

test.each(SEEDS)('no sentence is lost, and none strays into another document (seed %i)', write);

/**
 * Random steps run on random windows, then everything is brought online and synced until it
 * settles. Each sentence is logged in written when composed, and the end compares that log with
 * the documents both devices hold.
 */
async function write(seed: number) {
  const account = makeAccount();
  onTestFinished(account.close);
  const devices = [makeDevice('desk', account), makeDevice('laptop', account)];
  /** By sentence: the document in which it was written, and when. */
  const written = new Map<string, { id: string; at: number }>();
  /** Given up on purpose, or too young when the program was killed. */
  const excused = new Set<string>();
  // Steps and ids draw from separate generators. If they shared one, an extra id taken by the
  // program would shift all later choices of steps.
  const below = randomNumbers(seed * 7919);
  const forIds = randomNumbers(seed);
  vi.spyOn(Math, 'random').mockImplementation(() => forIds(1e9) / 1e9);
  const oneOf = <T>(choices: T[]) => choices[below(choices.length)] as T;
  const excuse = (value: unknown) => {
    for (const sentence of sentencesIn(value)) excused.add(sentence);
  };

  // One after the other: two windows must not get the same modules.
  async function start(device: Device) {
    while (device.pages.length < 2) await device.openPage();
  }

  // Numbers come from the size of the log, which only grows, so no sentence is issued twice.
  // Compose only when the text will really be written, since a logged sentence that is found
  // nowhere counts as lost.
  function compose(id: string): string {
    const sentence = `Sentence ${written.size + 1}.`;
    written.set(sentence, { id, at: Date.now() });
    return sentence;
  }

  function type({ run, session }: Page) {
    const { open } = session.state.get();
    // The dialog stands before the editor.
    if (open.conflictCopy) return;
    const sentence = compose(open.id);
    // Half the time this is 0, the first block, so that windows often collide there. Otherwise,
    // with 3 blocks, it is 0 to 3, and 3 means a new block at the end.
    const position = below(2) && below(open.doc.blocks.length + 1);
    // Without a space it is part of the last sentence, and two of these can't be joined.
    const space = below(4) ? '' : ' ';
    run((it) =>
      session.edit((doc) => {
        const blocks = [...doc.blocks];
        const block = blocks[position];
        if (block) blocks[position] = { ...block, html: block.html + space + sentence };
        else blocks.push(it.newWritingBlock('paragraph', sentence));
        return { ...doc, blocks };
      }),
    );
  }

  function deleteBlock({ run, session }: Page) {
    const { open } = session.state.get();
    const block = oneOf(open.doc.blocks);
    if (open.conflictCopy || open.doc.blocks.length < 4) return;
    // The block is excused before it is removed, as its sentences can't be read from the document
    // afterwards.
    excuse(block);
    run((it) =>
      session.edit((doc) => ({
        ...it.withRemoved(doc, [block.id]),
        blocks: doc.blocks.filter((other) => other !== block),
      })),
    );
  }

  function sendEvidence({ run }: Page) {
    run((it) => {
      // The click that sends it lies outside the editor.
      document.dispatchEvent(new Event('pointerdown'));
      const { id } = it.openLastWriting() ?? { id: '' };
      expect(it.appendToWriting(it.newWritingBlock('evidence', compose(id)))).toBe(true);
    });
  }

  function openAnother({ run, session }: Page) {
    run((it) => {
      // Few documents, so that the windows often meet in one.
      const listed = it.listWritingDocSummaries().slice(0, 3);
      // A new document is made one time in four, or when there is none to open. The check for an
      // empty list must come first, as oneOf has nothing to return from it.
      if (below(4) === 0 || listed.length === 0) session.create();
      else session.open(oneOf(listed).id);
    });
  }

  function renameOrDelete({ device, run, session }: Page) {
    run((it) => {
      const listed = it.listWritingDocs();
      if (listed.length === 0 || session.state.get().open.conflictCopy) return;
      const { id, title } = oneOf(listed);
      // Two times in three it renames. For a deletion, each version this device holds is excused
      // first, including text in open windows that is not yet stored.
      if (below(3)) return session.rename(id, `Title ${below(9)}`, title);
      excuse(versionsOf(id, device));
      session.remove(id);
    });
  }

  /** Also what is on its way from one window to the other. */
  function versionsOf(id: string, { pages, host }: Device) {
    const opened = pages.map(({ session }) => session.state.get().open);
    return [host.texts()[`qm_writing_doc_${id}.json`], opened.filter((open) => open.id === id)];
  }

  // Answers the conflict dialog and excuses what the answer discards. For both, nothing is
  // excused, so each version's sentences must survive. It is drawn twice as often as either of the
  // others.
  function choose({ device, run, session }: Page) {
    const { open } = session.state.get();
    if (!open.conflictCopy) return;
    conflicts += 1;
    const choice = oneOf(['mine', 'theirs', 'both', 'both'] as const);
    if (choice === 'mine') excuse(versionsOf(open.id, device));
    if (choice === 'theirs') excuse(open.doc);
    run(() => session.choose(choice));
  }

  async function sync({ pages }: Device) {
    // The first page is the one opened as main window, and it alone syncs for the device.
    return pages[0]?.run((it) => it.syncKv(new AbortController().signal));
  }

  async function overtakeSync(device: Device, page: Page) {
    // The sync is left running while the page goes on working. It may fail only because its window
    // was killed; any other rejection fails the test.
    const ended = sync(device).catch(({ message }) => expect(message).toBe('killed'));
    for (let times = below(5); times > 0; times -= 1) {
      await oneTurn();
      oneOf([type, sendEvidence, openAnother, choose])(page);
      await pass(devices, below(600));
    }
    if (below(3) === 0) await kill(device);
    await ended;
  }

  async function kill(device: Device) {
    // Sentences written within the last 1050 ms may not have been stored yet and are excused.
    // Older ones must survive the kill.
    const end = Date.now() - STOOD_MS;
    for (const [sentence, { at }] of written) if (at > end) excused.add(sentence);
    device.kill();
    await start(device);
  }

  const steps: [number, (page: Page) => unknown][] = [
    [40, type],
    [3, deleteBlock],
    [8, sendEvidence],
    [10, openAnother],
    [3, renameOrDelete],
    [20, choose],
    [14, ({ device }) => sync(device)],
    [8, (page) => overtakeSync(page.device, page)],
    [6, ({ device }) => Object.assign(device, { isOnline: !device.isOnline })],
    [4, ({ device }) => kill(device)],
  ];
  // Repeats each step by its weight so that an even draw gives the right odds. The weights add up
  // to 116, so typing comes up about 34 times in 100.
  const weighted = steps.flatMap(([weight, step]) => Array<typeof step>(weight).fill(step));

  for (const device of devices) await start(device);
  for (let step = 0; step < STEPS; step += 1) {
    await oneOf(weighted)(oneOf(oneOf(devices).pages));
    await pass(devices, below(1500));
  }

  // Each device gets four turns, one after the other, since a change must go up from one and come
  // down to the other. A sync can raise new conflicts, so dialogs are answered before each one.
  for (const device of [...devices, ...devices, ...devices, ...devices]) {
    device.isOnline = true;
    await pass(devices, 2000);
    device.pages.forEach(choose);
    await pass(devices, 2000);
    await sync(device);
  }

  const [held = [], others] = devices.map(({ pages }) =>
    pages[0]?.run((it) => it.listWritingDocs().sort((a, b) => (a.id < b.id ? -1 : 1))),
  );
  // Both lists were sorted by id beforehand, so the comparison doesn't depend on the order in
  // which each device lists its documents.
  expect(held).toEqual(others);
  const places = held.flatMap(({ id, doc }) =>
    sentencesIn(doc).map((sentence) => ({ sentence, id })),
  );
  const found = new Set(places.map(({ sentence }) => sentence));
  const isLost = (sentence: string) => !found.has(sentence) && !excused.has(sentence);
  // A conflict copy is named after the document of which it is one.
  const isStray = ({ sentence, id }: (typeof places)[0]) =>
    !id.startsWith(written.get(sentence)?.id ?? '?');
  expect([...written.keys()].filter(isLost)).toEqual([]);
  expect(places.filter(isStray)).toEqual([]);
  // Guards against a run that passes because almost everything was excused: with 200 steps, more
  // than 20 sentences must still be there.
  expect(found.size).toBeGreaterThan(STEPS / 10);
}
