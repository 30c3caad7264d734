import { emit } from '@contract/events';
import { isMainWindow, isPhoneApp } from '@/store/platform';
import { tryTo } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';

interface CrashGuardRecord {
  /** The page is in use and visible. */
  running: boolean;
  at: number;
}

export interface CrashGuardState {
  crashed: boolean;
  /** The id of the tab to hold back. */
  suspect: string | null;
}

const RECORD_KEY = 'qm_crash_guard';
const SUSPECT_KEY = 'qm_crash_suspect';
const HEARTBEAT_MS = 3000;
const RECENT_MS = 15_000;
const NO_CRASH: CrashGuardState = { crashed: false, suspect: null };

let verdict: CrashGuardState | undefined;
let isBeating = false;
let isNoticeTaken = false;
let isSuspectReleased = false;

/** How the last page ended. All windows share the record, so only the main one keeps and reads it. */
export function crashGuard(): CrashGuardState {
  verdict ??= isMainWindow() && endedOnScreen() ? findSuspect() : NO_CRASH;
  return verdict;
}

export function writeCrashGuard(running: boolean): void {
  const record: CrashGuardRecord = { running, at: Date.now() };
  keep(RECORD_KEY, JSON.stringify(record));
}

/** Names the tab made active last: the one to hold back, should this page crash. */
export function setCrashSuspect(tabId: string): void {
  keep(SUSPECT_KEY, tabId);
}

export function isHeldBack(tabId: string): boolean {
  return !isSuspectReleased && crashGuard().suspect === tabId;
}

/** The user wants the held-back screen after all. */
export function releaseSuspect(): void {
  isSuspectReleased = true;
  emit('qm-suspect-released');
}

export function startCrashHeartbeat(): void {
  if (isBeating || !isMainWindow()) return;
  isBeating = true;
  // The verdict first: this page's own record erases the evidence.
  crashGuard();

  const beat = () => writeCrashGuard(!document.hidden);
  const rest = () => writeCrashGuard(false);
  beat();
  setInterval(() => document.hidden || beat(), HEARTBEAT_MS);
  document.addEventListener('visibilitychange', beat);
  window.addEventListener('resume', beat);
  window.addEventListener('pagehide', rest);
  for (const target of [window, document]) {
    target.addEventListener('pause', rest);
    target.addEventListener('freeze', rest);
  }
  tryTo("follow the application's pauses", () => {
    const app = isPhoneApp() ? globalThis.phoneShell?.app : undefined;
    app?.addListener('appStateChange', ({ isActive }) => (isActive ? beat() : rest()));
    app?.addListener('pause', rest);
    app?.addListener('resume', beat);
  });
}

/** The held-back tab's module key, once a page. */
export function takeCrashNotice(): string | null {
  const suspect = isNoticeTaken ? null : crashGuard().suspect;
  isNoticeTaken = true;
  return suspect ? moduleKeyOf(suspect) : null;
}

export function crashNoticeLabel(id: string, labelOf: (key: string) => string | undefined): string {
  const key = moduleKeyOf(id);
  const spelledOut = key
    .toLowerCase()
    .replace(/_+/g, ' ')
    .replace(/\b\w/g, (letter) => letter.toUpperCase());
  return tryTo('name the last screen', () => labelOf(key)) || spelledOut || 'The last screen';
}

function endedOnScreen(): boolean {
  const text = tryTo('read how the last session ended', () => localStorage.getItem(RECORD_KEY));
  const record = parseJSON(text) as Partial<CrashGuardRecord> | null | undefined;
  if (record?.running !== true) return false;
  // A phone may put the application away without a word, long before it is started again.
  return !isPhoneColdStart() || Date.now() - (record.at ?? 0) < RECENT_MS;
}

function isPhoneColdStart(): boolean {
  if (!isPhoneApp()) return false;
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return Boolean(start?.type) && start?.type !== 'reload';
}

function findSuspect(): CrashGuardState {
  // Only the host's plain "no" clears the tab: the page was taken down with the host.
  const isCleared =
    tryTo('ask how the last session ended', () =>
      globalThis.quillmeridianHost?.invokeSync('renderer-gone'),
    ) === null;
  const suspect = isCleared
    ? null
    : (tryTo('read the last screen', () => localStorage.getItem(SUSPECT_KEY)) ?? null);
  const outcome = suspect ? `holding back ${suspect}` : 'restoring everything';
  console.warn(`[crashGuard] the last session ended while on screen; ${outcome}`);
  return { crashed: true, suspect };
}

function keep(key: string, text: string): void {
  if (isMainWindow()) tryTo('keep the last screen', () => localStorage.setItem(key, text));
}

function moduleKeyOf(tabId: string): string {
  return tabId.replace(/-\d+(-[a-z0-9]+)?$/i, '');
}
