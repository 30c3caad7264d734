import { tryTo } from './errorReports';
import { printPreviousLines, type RollingLog, writeLine } from './rollingLog';

const performanceLog: RollingLog = { title: 'Perf', key: 'qm_perf_log', keep: 40 };

const LONG_TASK = 50;

let phase = 'idle';
let isWatching = false;

/** Times one tap on a tab: until it is highlighted, and until its screen has been drawn. */
export function measureTabTap(name: string): { highlighted: () => void; done: () => void } {
  const start = performance.now();
  const elapsed = () => Math.round(performance.now() - start);
  let highlight: number | '-' = '-';
  return {
    highlighted() {
      highlight = elapsed();
    },
    done() {
      afterNextDrawing(() => {
        const tab = name.replace(/\s+/g, '_');
        write(`tab-tap ${tab} highlight=${highlight} mounted=${elapsed()}`);
      });
    },
  };
}

/** Names what the page is busy with, for the long tasks that fall in it. */
export function setPerfPhase(name?: string | null): void {
  phase = name || 'idle';
}

/** True when the watch began now. */
export function watchLongTasks(): boolean {
  if (isWatching) return false;
  isWatching = tryTo('watch for long tasks', observeLongTasks) ?? false;
  return isWatching;
}

export function printPreviousPerfLog(): string[] {
  return printPreviousLines(performanceLog);
}

function observeLongTasks(): boolean {
  if (PerformanceObserver.supportedEntryTypes?.includes('longtask') === false) return false;
  const observer = new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) {
      if (duration >= LONG_TASK) write(`longtask ${Math.round(duration)} during ${phase}`);
    }
  });
  observer.observe({ entryTypes: ['longtask'] });
  return true;
}

/** The first frame is asked for before the drawing, the second one after it. */
function afterNextDrawing(then: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(then));
}

function write(line: string): void {
  writeLine(performanceLog, `[Perf] ${line}`);
}
