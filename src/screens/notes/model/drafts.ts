import { isPlainObject } from '@core/isPlainObject';
import * as v from 'valibot';
import type { NoteFormat } from '@/store/noteText/noteFormat';
import { mapOf } from '@/store/schemas';
import { storedValue } from '@/store/storedValue';

/** What stood in the editor and is not in the file yet. */
export interface Draft {
  content: string;
  format?: NoteFormat;
  /** Epoch milliseconds. */
  at: number;
  /** The hash of the file that was being edited; older drafts have none. */
  base?: string;
}

/** By the note's full path. */
const drafts = storedValue<Record<string, unknown>>({
  key: 'qm_note_drafts',
  schema: mapOf(v.unknown()),
  fallback: {},
  label: 'unsaved notes',
});

export function readDraft(path: string): Draft | null {
  const draft = drafts.get()[path];
  return isPlainObject(draft) && typeof draft.content === 'string' ? (draft as never) : null;
}

export function draftPaths(): string[] {
  return Object.keys(drafts.get());
}

export function writeDraft(path: string, draft: Draft): void {
  drafts.update((all) => ({ ...all, [path]: draft }));
}

export function dropDraft(path: string): void {
  if (readDraft(path)) drafts.update(({ [path]: _, ...others }) => others);
}

export function moveDraft(from: string, to: string): void {
  if (!readDraft(from)) return;
  drafts.update(({ [from]: draft, ...others }) => (draft ? { ...others, [to]: draft } : others));
}
