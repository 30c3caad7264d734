/*
 * Turns what a sync run gives back into short English for the user. Reasons travel as fixed
 * strings: `reasonOf` makes them from a problem, and `shownReason` puts the user's words in place
 * of some. `syncProblems` gathers what failed, and `syncStatusText` speaks of success only when
 * that list is empty.
 */
import { outOfReach } from '@contract/account';
import type { NoteProblem, SyncResult, TransferProblem } from '@contract/sync';
import { isAccountLocal, KEPT_HERE } from '../account/localAccount';
import { kvStore } from '../kvStore';
import { recordName } from './recordName';

/** The web server before the service replies in its place. */
const OUT_OF_REACH = ['http 502', 'http 503', 'http 504'];
/**
 * The keys must match the raw reasons letter for letter. Two of them, 'http 507' and the one about
 * another account, are spelled by `reasonOf`, so a change of wording there needs the same change
 * here.
 */
const SHOWN_REASONS = new Map([
  ['no session', 'not signed in'],
  ['signed out', 'signed out: sign in again'],
  ['local data belongs to another account', "this device holds another account's data"],
  ['http 507', 'the disk of the account service is full'],
]);

export const TOO_LARGE = 'is larger than your account service takes';
const NOTES_SHOWN = 3;
const PATH_SHOWN = 60;

/** What a problem is called in results and logs. */
export function reasonOf(problem: TransferProblem): string {
  switch (problem.kind) {
    case 'other account':
      return 'local data belongs to another account';
    case 'overtaken':
      return 'another device keeps syncing';
    case 'http':
      return `http ${problem.status}`;
    case 'network':
      return problem.message || 'network error';
    case 'refused':
      return problem.message;
    case 'too large':
      return `"${recordName(problem.key, kvStore.getItem(problem.key))}" ${TOO_LARGE}`;
    case 'notes':
      return firstOf(problem.notes.map(reasonOfNote));
    default:
      return problem.kind;
  }
}

/**
 * Five notes give the first three and "and 2 more"; exactly three give no tail.
 */
function firstOf(notes: string[]): string {
  const more = notes.length - NOTES_SHOWN;
  return [...notes.slice(0, NOTES_SHOWN), ...(more > 0 ? [`and ${more} more`] : [])].join(', ');
}

function reasonOfNote({ path, kind, message = '' }: NoteProblem): string {
  // The disk names the file too, by its whole path.
  const cause = message.replace(/, \w+ '.*/s, '');
  // `cause` ends before the first comma that is followed by a word and a quote: "no such file,
  // open '/a/b.md'" leaves "no such file".
  const what = {
    'no note': 'was skipped: it is no note inside the notes folder',
    unwritten: `could not be written yet (${cause})`,
    unreadable: `could not be read (${cause})`,
    'too large': TOO_LARGE,
  }[kind];
  return `${shownPath(path)} ${what}`;
}

function shownPath(path: string): string {
  // The end of a path tells more than its start, so 70 characters become an ellipsis and the last
  // 60.
  return `"${path.length > PATH_SHOWN ? `…${path.slice(-PATH_SHOWN)}` : path}"`;
}

export function syncProblems(result: SyncResult | null | undefined): string[] {
  if (!result) return [];
  const { ok, reason, notes, kv } = result;
  // Without either part the run failed as a whole and has one reason. As soon as one part is
  // there, the parts are judged instead.
  if (!ok && !notes && !kv) return [shownReason(reason)];
  const parts = {
    'notes upload': notes?.push,
    'notes download': notes?.pull,
    'documents, tags and bookmarks upload': kv?.push,
    'documents, tags and bookmarks download': kv?.pull,
  };
  return Object.entries(parts)
    .filter(([, part]) => !part?.ok)
    .map(([label, part]) => `${label}: ${shownReason(part?.reason)}`);
}

export function syncStatusText(result: SyncResult | null | undefined): {
  ok: boolean;
  text: string;
} {
  const problems = syncProblems(result);
  if (problems.length > 0) return { ok: false, text: `Not synced — ${problems.join('; ')}` };
  // Problems come before this, so a failed run is never hidden behind the text for local accounts.
  if (isAccountLocal()) return { ok: Boolean(result), text: KEPT_HERE };
  if (!result) return { ok: false, text: 'Not synced yet this session' };

  const { notes, kv, folderNotSynced } = result;
  const { leftOut = [] } = notes ?? {};
  const conflicts = notes?.pull.conflicts ? ` (${notes.pull.conflicts} conflict copy saved)` : '';
  const stateOf = (key: string) => {
    const ways = [
      kv?.push.keys.includes(key) && 'sent',
      kv?.pull.received.includes(key) && 'received',
    ];
    return ways.filter(Boolean).join(' and ') || 'up to date';
  };
  const parts = [
    `notes ${notes?.push.pushed ?? 0} up, ${notes?.pull.applied ?? 0} down${conflicts}`,
    `tags ${stateOf('qm_library_tags')}`,
    `bookmarks ${stateOf('qm_library_bookmarks')}`,
    ...(leftOut.length > 0
      ? [`only on this device, until renamed: ${firstOf(leftOut.map(shownPath))}`]
      : []),
    ...(folderNotSynced ? ['the notes folder you chose is not synced'] : []),
  ];
  return { ok: true, text: `Synced — ${parts.join('; ')}` };
}

export function shownReason(reason = ''): string {
  if (OUT_OF_REACH.includes(reason)) return outOfReach();
  // A reason without an entry is shown as it is, and an empty one as 'failed'.
  return SHOWN_REASONS.get(reason) ?? (reason || 'failed');
}
