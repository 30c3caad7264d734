/*
 * Checks the timing of tab taps and the watch for long tasks, by the lines they write. Timers and
 * frames are faked, and a small observer class stands in for the browser's. Each test imports the
 * module itself, after the reset, because the current phase and the running watch are kept in
 * module variables.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  localStorage.clear();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('a tab tap is timed to its highlight and to the drawing of its screen', async () => {
  const { measureTabTap } = await import('./performanceLog');
  const tap = measureTabTap('BIBLE TEXTS');
  vi.advanceTimersByTime(12);
  tap.highlighted();
  vi.advanceTimersByTime(100);
  tap.done();
  // `done` only asks for a frame; the line is written in the second one.
  expect(console.log).not.toHaveBeenCalled();
  vi.advanceTimersToNextFrame();
  vi.advanceTimersToNextFrame();
  const [line] = vi.mocked(console.log).mock.lastCall ?? [];
  // The 112 ms that passed by hand, plus up to two frames, hence a range for `mounted`.
  expect(line).toMatch(/^\[Perf\] tab-tap BIBLE_TEXTS highlight=12 mounted=1[1-5]\d$/);
});

test('long tasks are logged from 50 ms on, with the phase they fall in', async () => {
  const tasks = stubPerformanceObserver(['longtask']);
  const { printPreviousPerfLog, setPerfPhase, watchLongTasks } = await import('./performanceLog');
  expect(watchLongTasks()).toBe(true);
  expect(watchLongTasks()).toBe(false);
  // 49 ms is below the limit and dropped, while 50 ms is just enough.
  tasks.report(49, 50);
  setPerfPhase('searchboot');
  tasks.report(70.6);
  // An empty name sets the phase back to `idle`.
  setPerfPhase('');
  tasks.report(80);
  // Cuts off the timestamp, which ends at the first space.
  expect(printPreviousPerfLog().map((line) => line.slice(line.indexOf(' ') + 1))).toEqual([
    '[Perf] longtask 50 during idle',
    '[Perf] longtask 71 during searchboot',
    '[Perf] longtask 80 during idle',
  ]);
});

test('an engine that knows no long tasks is not watched', async () => {
  stubPerformanceObserver(['mark']);
  const { watchLongTasks } = await import('./performanceLog');
  expect(watchLongTasks()).toBe(false);
  // Reading a property of the absent class throws. `tryTo` turns that into undefined, and so the
  // answer is false.
  vi.stubGlobal('PerformanceObserver', undefined);
  expect(watchLongTasks()).toBe(false);
});

function stubPerformanceObserver(supportedEntryTypes: string[]) {
  let report = (..._durations: number[]) => {};
  class Observer {
    static supportedEntryTypes = supportedEntryTypes;
    constructor(listener: (list: { getEntries: () => { duration: number }[] }) => void) {
      report = (...durations) =>
        listener({ getEntries: () => durations.map((duration) => ({ duration })) });
    }
    observe() {}
  }
  vi.stubGlobal('PerformanceObserver', Observer);
  // Looks up `report` at each call, since the constructor replaces it only once the watch begins.
  return { report: (...durations: number[]) => report(...durations) };
}
