import type { Page } from 'playwright-core';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  /** Microseconds. */
  dur?: number;
  /** The same without the time in which other programs had the processor. */
  tdur?: number;
}

/** The browser keeps every reply as text for the test client, which nobody else asks for. */
const DECODING_FOR_CLIENT = 'ResponseBodyLoader::DidFinishLoadingBody';

export function longestOf(tasks: TraceEvent[]): number {
  return Math.max(...tasks.map(({ dur = 0 }) => dur)) / 1000;
}

/** For tasks that only compute and draw: a busy machine hardly makes them longer. */
export function longestWorkOf(tasks: TraceEvent[]): number {
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000;
}

/** Every task of the page's thread, drawing included, that begins after the mark "shown". */
export async function tasksDuring(page: Page, script: string): Promise<TraceEvent[]> {
  const browser = page.context().browser();
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing', 'blink'];
  await browser?.startTracing(page, { categories });
  await page.evaluate(script);
  const events: TraceEvent[] = JSON.parse(String(await browser?.stopTracing())).traceEvents;
  const shown = events.find(({ name }) => name === 'shown');
  if (!shown) throw new Error('the trace does not say where to begin');
  const ofPage = events
    .filter(({ pid, tid, ts }) => pid === shown.pid && tid === shown.tid && ts > shown.ts)
    .sort((a, b) => a.ts - b.ts);
  const forClient = ofPage.filter(({ name }) => name === DECODING_FOR_CLIENT);
  return ofPage
    .filter(({ name }) => name === 'RunTask')
    .map((task) => withoutThose(task, forClient));
}

function withoutThose(task: TraceEvent, events: TraceEvent[]): TraceEvent {
  const { ts, dur = 0, tdur = 0 } = task;
  const inside = events.filter((event) => event.ts >= ts && event.ts < ts + dur);
  const sum = (of: 'dur' | 'tdur') => inside.reduce((all, event) => all + (event[of] ?? 0), 0);
  return { ...task, dur: dur - sum('dur'), tdur: tdur - sum('tdur') };
}
