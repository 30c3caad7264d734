import type { SyncResult } from '@contract/sync';

const SHOWN_REASONS = new Map([
  ['no session', 'not signed in'],
  ['signed out', 'signed out: sign in again'],
  ['local data belongs to another account', "this device holds another account's data"],
]);

export function syncProblems(result: SyncResult | null | undefined): string[] {
  if (!result) return [];
  const { ok, reason, notes, kv } = result;
  if (!ok && !notes && !kv) return [shown(reason)];
  const parts = {
    'notes upload': notes?.push,
    'notes download': notes?.pull,
    'tags and bookmarks upload': kv?.push,
    'tags and bookmarks download': kv?.pull,
  };
  return Object.entries(parts)
    .filter(([, part]) => !part?.ok)
    .map(([label, part]) => `${label}: ${shown(part?.reason)}`);
}

export function syncStatusText(result: SyncResult | null | undefined): {
  ok: boolean;
  text: string;
} {
  if (!result) return { ok: false, text: 'Not synced yet this session' };
  const problems = syncProblems(result);
  if (problems.length > 0) return { ok: false, text: `Not synced — ${problems.join('; ')}` };

  const { notes, kv, folderNotSynced } = result;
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
    ...(folderNotSynced ? ['the notes folder you chose is not synced'] : []),
  ];
  return { ok: true, text: `Synced — ${parts.join('; ')}` };
}

function shown(reason = ''): string {
  return SHOWN_REASONS.get(reason) ?? (reason || 'failed');
}
