export type SyncReason = 'manual' | 'change' | 'poll' | 'resume' | 'login';

/** How one transfer went, with what it had moved by then. */
export type Transferred<Counts> = Counts & { ok: boolean; reason?: string };

export interface NotesSynced {
  push: Transferred<{ pushed: number }>;
  pull: Transferred<{ applied: number; conflicts: number }>;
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
