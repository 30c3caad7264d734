export type SyncReason = 'manual' | 'change' | 'poll' | 'resume' | 'login';

/**
 * Why a transfer failed, with what the kind leaves open: a status, a message, a key. What is said of
 * it to the user stands in `store/sync/syncStatus.ts`.
 */
export type TransferProblem =
  | { kind: 'no session' | 'signed out' | 'other account' | 'behind' | 'overtaken' }
  | { kind: 'http'; status: number }
  | { kind: 'network' | 'refused'; message: string }
  | { kind: 'too large'; key: string }
  | { kind: 'notes'; notes: NoteProblem[] };

/** A note that could not be exchanged, by its path at the account. */
export interface NoteProblem {
  path: string;
  kind: 'no note' | 'unwritten' | 'unreadable' | 'too large';
  /** What the disk said. */
  message?: string;
}

/** How one transfer went, with what it had moved by then. `reason` says the problem in words. */
export type Transferred<Counts> = Counts & {
  ok: boolean;
  problem?: TransferProblem;
  reason?: string;
};

export interface NotesSynced {
  push: Transferred<{ pushed: number }>;
  pull: Transferred<{ applied: number; conflicts: number }>;
  /** Notes whose names keep them on this device. */
  leftOut?: string[];
}

export interface KvSynced {
  push: Transferred<{ pushed: number; keys: string[] }>;
  pull: Transferred<{ applied: number; received: string[] }>;
  /** How many keys a first sync queued. */
  seeded?: number;
}

/** A run that did not start, or ended in an error, has only `ok` and `reason`. */
export interface SyncResult {
  ok: boolean;
  /** What started the run, or why it came to nothing. */
  reason: string;
  notes?: NotesSynced;
  kv?: KvSynced;
  problems?: string[];
  /** The user has chosen a notes folder that does not follow the account. */
  folderNotSynced?: true;
}
