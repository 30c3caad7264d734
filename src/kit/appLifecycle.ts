import { isMainWindow, isPhoneApp } from '@/store/platform';
import { logFailure, tryTo } from '@/utils/errorReports';
import { logHomeNav } from '@/utils/navigationLog';
import { parseJSON } from '@/utils/parseJSON';

interface LifecycleRecord {
  phase: 'active' | 'hidden';
  /** The module key of the screen in view, or "home". */
  screen: string;
  /** The screen outside the application that the user was last sent to. */
  ext: string | null;
  extAt: number | null;
  ts: number;
}

/** Why this page had to start again. */
interface Breadcrumb {
  reason: 'resumed-after-reload' | 'webview-killed';
  detail: string;
  screen: string;
}

const KEY = 'qm_lifecycle';
const EXTERNAL_VISIT = 6 * 60 * 60 * 1000;

let isStarted = false;
let isSplashHandled = false;

export function isNativePhoneApp(): boolean {
  return tryTo('ask for the platform', isPhoneApp) ?? false;
}

/** The first call in a page explains its start in the navigation log and begins to keep track. */
export function startLifecycle(screen?: string | null): Breadcrumb | null {
  if (isStarted || !isMainWindow()) return null;
  isStarted = true;

  const breadcrumb = explainStart(readRecord());
  if (breadcrumb) logHomeNav(breadcrumb.reason, 'app', breadcrumb.detail);
  const revealRequested = screen || breadcrumb?.screen || 'home';
  updateRecord({ phase: 'active', ext: null, extAt: null, screen: revealRequested });
  followVisibility();
  return breadcrumb;
}

export function setLifecycleScreen(screen?: string | null): void {
  updateRecord({ screen: screen || 'home' });
}

/** Call it just before the user is sent to a screen outside the application. */
export function markExternalScreen(name: string): void {
  updateRecord({ ext: name.slice(0, 160), extAt: Date.now() });
}

/** Tries once a page. */
export async function hidePhoneSplash(): Promise<boolean> {
  if (isSplashHandled || !isNativePhoneApp()) return false;
  isSplashHandled = true;
  const splash = globalThis.phoneShell?.splash;
  if (!splash) return false;
  try {
    await splash.hide({ fadeOutDuration: 200 });
    return true;
  } catch (error) {
    logFailure('hide the splash screen', error);
    return false;
  }
}

function explainStart(record: Partial<LifecycleRecord>): Breadcrumb | null {
  if (record.phase !== 'hidden') return null;
  const screen = record.screen || 'home';
  if (record.ext && Date.now() - (record.extAt ?? 0) < EXTERNAL_VISIT) {
    const detail = `came back from external ${record.ext} screen=${screen}`;
    return { reason: 'resumed-after-reload', detail, screen };
  }
  const hiddenAt = new Date(record.ts ?? 0).toISOString();
  const detail = `hidden-then-reloaded screen=${screen} hiddenAt=${hiddenAt}`;
  return { reason: 'webview-killed', detail, screen };
}

function followVisibility(): void {
  const recordPhase = () => updateRecord({ phase: document.hidden ? 'hidden' : 'active' });
  document.addEventListener('visibilitychange', recordPhase);
  window.addEventListener('pageshow', () => updateRecord({ phase: 'active' }));
  window.addEventListener('pagehide', ({ persisted }) => {
    // A page that is closed or reloaded was not killed, in view or not: nothing to explain later.
    updateRecord({ phase: persisted ? 'hidden' : 'active' });
    if (!persisted) document.removeEventListener('visibilitychange', recordPhase);
  });
}

function readRecord(): Partial<LifecycleRecord> {
  return parseJSON(tryTo('read the record of the start', () => localStorage.getItem(KEY))) ?? {};
}

/** All windows share the record, so only the main one keeps it. */
function updateRecord(fields: Partial<LifecycleRecord>): void {
  if (!isMainWindow()) return;
  const record = { ...readRecord(), ...fields, ts: Date.now() };
  tryTo('keep the record of the start', () => localStorage.setItem(KEY, JSON.stringify(record)));
}
