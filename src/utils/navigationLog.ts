/*
 * Writes one line for each logged navigation to the console, a rolling log in local storage and
 * the host. Callers may leave two notes beforehand: a reason, which is handed out once, and a
 * tapped link, which is added to the details of lines written soon after. Both live in module
 * variables and expire by the clock.
 */
import { reportRendererMessage } from './errorReports';
import { printPreviousLines, type RollingLog, writeLine } from './rollingLog';

/** Why the workspace went home, failed to open a link, signed out or started again. */
const navigationLog: RollingLog = { title: 'HomeNav', key: 'qm_homenav_log', keep: 30 };

const REASON_LIFETIME = 5000;
const TAPPED_LINK_LIFETIME = 4000;

type Text = string | null | undefined;

interface NavReason {
  reason: string;
  detail: string;
  at: number;
}

let navReason: NavReason | null = null;
let tappedLink = { link: '', at: 0 };

export function logHomeNav(reason: Text, from: Text, detail: Text): string {
  const shown = [
    `reason=${printable(reason, 160)}`,
    `from=${printable(from, 160)}`,
    `detail=${printable(withTappedLink(detail ?? ''), 300)}`,
  ];
  const line = `[HomeNav] ${shown.join(' ')}`;
  writeLine(navigationLog, line);
  reportRendererMessage('HomeNav', line);
  return line;
}

export function printPreviousHomeNavLog(): string[] {
  return printPreviousLines(navigationLog);
}

/** Remembers why the next return to the home dashboard will happen. */
export function markNavReason(reason: string, detail = ''): void {
  navReason = { reason, detail, at: Date.now() };
}

export function takeNavReason(): NavReason | null {
  // The note is cleared even when it is too old to be returned. One of 4999 ms is still given, one
  // of 5000 ms is not.
  const taken = navReason;
  navReason = null;
  return taken && Date.now() - taken.at < REASON_LIFETIME ? taken : null;
}

export function markTappedLink(link: Text): void {
  // An absent link is stored as an empty text, which reads as no link.
  tappedLink = { link: link ?? '', at: Date.now() };
}

export function recentTappedLink(ms = TAPPED_LINK_LIFETIME): string | null {
  return tappedLink.link && Date.now() - tappedLink.at < ms ? tappedLink.link : null;
}

function withTappedLink(detail: string): string {
  const link = recentTappedLink();
  // The character before `link=` must not be a letter, digit or underscore, so `tapped-link=`
  // counts as well and isn't added twice.
  if (!link || /(^|\W)link=/.test(detail)) return detail;
  return `${detail} tapped-link=${link}`.trimStart();
}

function printable(text: Text, length: number): string {
  // Whitespace is collapsed before the cut, so a line break can't split a log line and the limit
  // counts what is shown.
  return text ? text.replace(/\s+/g, ' ').slice(0, length) : '-';
}
