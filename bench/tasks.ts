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
  const categories = ['disabled-by-default-devtools.timeline', 'blink.user_timing'];
  await browser?.startTracing(page, { categories });
  await page.evaluate(script);
  const events: TraceEvent[] = JSON.parse(String(await browser?.stopTracing())).traceEvents;
  const shown = events.find(({ name }) => name === 'shown');
  if (!shown) throw new Error('the trace does not say where to begin');
  return events
    .filter(({ name, pid, tid }) => name === 'RunTask' && pid === shown.pid && tid === shown.tid)
    .filter(({ ts }) => ts > shown.ts)
    .sort((a, b) => a.ts - b.ts);
}
