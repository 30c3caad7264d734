/*
 * Measures how well an outside page is shown through the workbench's canvas, and sets that against
 * the same page in a browser by itself. A local site serves a long page; the bench follows a link
 * to it, counts the pictures while scrolling and times single turns of the wheel. This part runs
 * in the page after the connection is closed, and its result waits in a global promise for the
 * next connection. The browser alone then gets the same size, scrolling time and number of turns,
 * so that the two can be compared.
 */
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Size } from '@host/desktop/appWindow';
import { COMMON_SWITCHES, startBrowser } from '@host/desktop/browser';
import { findBrowser } from '@host/desktop/findBrowser';
import type { Page } from 'playwright-core';
import { startSites } from '../e2e/sites';
import { type Figure, figure, median } from './figures';
import { processorUse } from './processor';
import { machineIsQuiet } from './waits';
import { inspect, newFolder, openWorkbench, track } from './workbench';

/**
 * Enough that the scrolling does not reach the end: 20 pixels every 16 ms come to about 3,750 in
 * three seconds.
 */
const LINES = 3000;
const SCROLL_MS = 3000;
const WHEEL_TURNS = 20;
const HOVER_MS = 300;
/** The scrolling and the turns, on a quiet machine. */
const MEASURING_MS = 12_000;

const text = 'In the beginning God created the heaven and the earth. '.repeat(3);
/**
 * The background must not be white, because `followLink` takes a white corner for a page that is
 * not there yet.
 */
const longPage = `<title>Long</title><body style="background: #fc6">${`<p>${text}</p>`.repeat(LINES)}`;

/** An outside page in its tab, through the host, its browser and the canvas. */
export async function benchWebViewer(): Promise<Figure[]> {
  const sites = await startSites({ 'long.test': { '/': longPage } });
  const profile = newFolder();
  let page = await openWorkbench(profile, { QM_TEST_MODE: '1', ...sites.environment });
  // Has to come before the link is followed, which waits on the `pictures` that this puts into the
  // page.
  await watchPictures(page);

  const first = await followLink(page);
  const size = await page.evaluate(canvasSize);
  await machineIsQuiet();
  // Returns at once, as the function only stores its promise and does not wait for it.
  await page.evaluate(measureSoon, { scrollMs: SCROLL_MS, turns: WHEEL_TURNS });
  // An inspected page sends its inspector a copy of every picture.
  await page.context().browser()?.close();
  // One second of delay, three of scrolling and 20 pauses of 200 ms make 8 seconds, which leaves 4
  // for the pictures that the turns wait for.
  await sleep(MEASURING_MS);
  page = await inspect(profile);
  const { framesASecond, waits } = await page.evaluate(() => measured);

  const alone = await benchBrowserAlone(sites.port, size);

  const browser = join(profile, 'web-viewer', 'browser');
  // Must be taken before the event below hides the outside page; the last figure is taken after
  // it, when the list is built.
  const idle = await processorUse(browser);
  await page.evaluate(() => {
    dispatchEvent(new CustomEvent('qm-navigate', { detail: { module: 'BIBLE' } }));
  });
  return [
    figure('an outside page, from the click', first, 'ms', 1500),
    figure('pictures while scrolling it', framesASecond, 'a second'),
    figure('of those its browser alone makes', (framesASecond / alone.rate) * 100, '%'),
    figure('from the wheel to the picture', median(waits), 'ms'),
    figure('more than in its browser alone', median(waits) - alone.wait, 'ms'),
    figure('its browser at rest', idle, '% of a core'),
    figure('its browser while it is hidden', await processorUse(browser), '% of a core'),
  ];
}

declare const pictures: {
  count: number;
  /** Waits for a picture whose top left corner has such a colour. */
  next(isWanted?: (color: string) => boolean): Promise<void>;
};

declare const measured: Promise<{ framesASecond: number; waits: number[] }>;

/** From the click on a link that the mouse has just reached, to the page's first picture. */
async function followLink(page: Page): Promise<number> {
  await page.evaluate(() => {
    const link = document.createElement('a');
    Object.assign(link, {
      id: 'outside',
      href: 'http://long.test/',
      textContent: 'An outside page',
    });
    link.style.cssText = 'position: fixed; inset: 0 auto auto 0; z-index: 9999; background: white';
    // The link lies above everything else, so it takes itself away once it is clicked.
    link.addEventListener('click', () => link.remove());
    document.body.append(link);
  });
  // Not awaited here, since it waits for a click that is only made further down.
  const opened = page.evaluate(async () => {
    const click = new Promise<number>((resolve) => {
      // Capturing on the window notes the time before the link's own listener runs.
      addEventListener('click', () => resolve(performance.now()), { capture: true, once: true });
    });
    const clickedAt = await click;
    await pictures.next((color) => color !== 'rgb(255, 255, 255)');
    return performance.now() - clickedAt;
  });
  await page.hover('#outside');
  await sleep(HOVER_MS);
  await page.click('#outside');
  return opened;
}

/** The same page in a browser by itself: what this machine can give at this moment. */
async function benchBrowserAlone(
  port: number,
  size: Size,
): Promise<{ rate: number; wait: number }> {
  const { process: program, connection } = startBrowser(findBrowser(), [
    ...COMMON_SWITCHES,
    '--headless',
    '--no-startup-window',
    `--user-data-dir=${newFolder()}`,
    `--host-resolver-rules=MAP long.test:80 127.0.0.1:${port}`,
  ]);
  // If the bench fails before the `kill` below, `stopAll` can still end this browser.
  track(program);
  const target = { url: 'http://long.test/', newWindow: true, ...size };
  const { targetId } = await connection.send('Target.createTarget', target);
  const attach = { targetId, flatten: true };
  const { sessionId } = await connection.send('Target.attachToTarget', attach);
  let count = 0;
  let onPicture = () => {};
  connection.on(
    'Page.screencastFrame',
    (frame) => {
      // This `sessionId` is the frame's own number, not the session attached above. The browser
      // holds back further frames until earlier ones are acknowledged.
      const ack = { sessionId: frame.sessionId };
      connection.send('Page.screencastFrameAck', ack, sessionId).catch(() => {});
      count += 1;
      onPicture();
    },
    sessionId,
  );
  // One pixel of the page is one of the picture, so both ways draw equally large pictures.
  const metrics = { ...size, deviceScaleFactor: 1, mobile: false };
  await connection.send('Emulation.setDeviceMetricsOverride', metrics, sessionId);
  await connection.send('Page.startScreencast', { format: 'jpeg', quality: 90 }, sessionId);
  const turn = (deltaY: number) => {
    const wheel = { type: 'mouseWheel', x: 300, y: 300, deltaX: 0, deltaY } as const;
    return connection.send('Input.dispatchMouseEvent', wheel, sessionId);
  };
  await sleep(1000);
  await machineIsQuiet();

  const startedAt = performance.now();
  const before = count;
  // The replies are not awaited, so the pace comes from the pause alone and not from how fast the
  // browser answers.
  while (performance.now() - startedAt < SCROLL_MS) {
    turn(20).catch(() => {});
    await sleep(16);
  }
  // Divides by the time that really passed, which may exceed the limit a little: 183 pictures in
  // 3.05 seconds are 60 a second.
  const rate = (count - before) / ((performance.now() - startedAt) / 1000);
  const waits: number[] = [];
  for (let i = 0; i < WHEEL_TURNS; i += 1) {
    await sleep(200);
    const turnedAt = performance.now();
    // The callback is in place before the wheel turns, so that even a very quick picture is
    // noticed.
    const drawn = new Promise<void>((resolve) => {
      onPicture = resolve;
    });
    // Down and up by turns, which keeps the page near its place and gives each turn something to
    // move.
    turn(i % 2 ? -100 : 100).catch(() => {});
    await drawn;
    waits.push(performance.now() - turnedAt);
  }
  program.kill();
  return { rate, wait: median(waits) };
}

/**
 * Runs in the page. These are the pixels that the canvas holds, not its size in the layout, and
 * both are 0 if there is no canvas.
 */
function canvasSize(): Size {
  const { width = 0, height = 0 } =
    document.querySelector<HTMLCanvasElement>('[data-testid=wv-page] canvas') ?? {};
  return { width, height };
}

/** Counts what is drawn into the canvas of an outside page. */
async function watchPictures(page: Page): Promise<void> {
  await page.evaluate(() => {
    const { putImageData } = CanvasRenderingContext2D.prototype;
    let listeners: ((color: string) => void)[] = [];
    const watch = {
      count: 0,
      next: (isWanted = (_: string) => true) =>
        new Promise<void>((resolve) => {
          // A listener that does not want the colour puts itself back on the list and waits for
          // the next picture.
          const listener = (color: string) => {
            if (isWanted(color)) resolve();
            else listeners.push(listener);
          };
          listeners.push(listener);
        }),
    };
    CanvasRenderingContext2D.prototype.putImageData = function (...args: unknown[]) {
      // Draws first, so that the colour read below belongs to the new picture.
      putImageData.apply(this, args as never);
      watch.count += 1;
      // The list is swapped before the listeners run; one that puts itself back lands in the new
      // list and is not called twice for the same picture.
      const waiting = listeners;
      listeners = [];
      // Reading pixels back from a canvas is slow, so while nobody waits, as during the scrolling,
      // a picture is only counted.
      if (waiting.length === 0) return;
      const [red, green, blue] = this.getImageData(2, 2, 1, 1).data;
      for (const listener of waiting) listener(`rgb(${red}, ${green}, ${blue})`);
    };
    Object.assign(globalThis, { pictures: watch });
  });
}

/** Begins when the inspector has gone. */
function measureSoon({ scrollMs, turns }: { scrollMs: number; turns: number }): void {
  const canvas = document.querySelector('[data-testid=wv-page] canvas');
  // A function sent into the page cannot reach this module's imports, so it needs a `sleep` of its
  // own.
  const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

  function turnWheel(deltaY: number): void {
    const options = { deltaY, clientX: 300, clientY: 300, bubbles: true, cancelable: true };
    canvas?.dispatchEvent(new WheelEvent('wheel', options));
  }

  async function measure(): Promise<typeof measured> {
    // Gives the bench time to close its connection before anything is counted.
    await sleep(1000);
    const startedAt = performance.now();
    const before = pictures.count;
    while (performance.now() - startedAt < scrollMs) {
      // One turn for each frame of the workbench's page, where the browser alone gets one about
      // every 16 ms.
      turnWheel(20);
      await new Promise(requestAnimationFrame);
    }
    const framesASecond = (pictures.count - before) / ((performance.now() - startedAt) / 1000);

    const waits: number[] = [];
    for (let turn = 0; turn < turns; turn += 1) {
      await sleep(200);
      const turnedAt = performance.now();
      // Asked for before the turn, or a picture drawn at once would be missed and the next one
      // timed.
      const drawn = pictures.next();
      turnWheel(turn % 2 ? -100 : 100);
      await drawn;
      waits.push(performance.now() - turnedAt);
    }
    return { framesASecond, waits };
  }

  // Stores the promise of a measurement already under way, so whoever reads `measured` later waits
  // for whatever is left of it.
  Object.assign(globalThis, { measured: measure() });
}
