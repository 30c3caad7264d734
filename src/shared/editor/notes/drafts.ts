import { isPlainObject } from '@core/isPlainObject';
import type { NoteFormat } from '@/store/noteText/noteFormat';
import { type StoredValue, storedValue } from '@/store/storedValue';

/** What stood in the editor and is not in the file yet. */
export interface Draft {
  content: string;
  format?: NoteFormat;
  /** Epoch milliseconds. */
  at: number;
  /** The hash of the file that was being edited; older drafts have none. */
  base?: string;
  /** The editor that wrote it: a note may be open in two tabs or windows. */
  editor?: string;
}

/** By the note's full path; a second editor's draft has a line feed and a number after that. */
const drafts: StoredValue<Record<string, unknown>> = storedValue('qm_note_drafts', {
  fallback: {},
});

type Entry = [path: string, draft: Draft];
/** With `at`, a later draft of that editor is not meant. */
type Which = Partial<Pick<Draft, 'editor' | 'at'>>;

/** The newest first. */
export function readDrafts(path: string): Draft[] {
  return toEntries(drafts.get())
    .flatMap(([of, draft]) => (of === path ? draft : []))
    .sort((a, b) => b.at - a.at);
}

export function draftPaths(): string[] {
  return [...new Set(toEntries(drafts.get()).map(([path]) => path))];
}

/** In place of the same editor's draft of the note, and of the one that it goes on from. */
export function writeDraft(path: string, draft: Draft, takenOver?: Draft): void {
  change((entries) => {
    const others = without(entries, path, { editor: draft.editor });
    return [...(takenOver ? without(others, path, takenOver) : others), [path, draft]];
  });
}

export function dropDraft(path: string, which: Which): void {
  change((entries) => without(entries, path, which));
}

export function moveDrafts(from: string, to: string): void {
  change((entries) => entries.map(([path, draft]) => [path === from ? to : path, draft]));
}

function without(entries: Entry[], path: string, { editor, at }: Which): Entry[] {
  const isMeant = (draft: Draft) => draft.editor === editor && (!at || draft.at === at);
  return entries.filter(([of, draft]) => of !== path || !isMeant(draft));
}

function change(revise: (entries: Entry[]) => Entry[]): void {
  drafts.update((stored) => {
    const revised: Record<string, Draft> = {};
    for (const [at, [path, draft]] of revise(toEntries(stored)).entries())
      revised[path in revised ? `${path}\n${at}` : path] = draft;
    return revised;
  });
}

function toEntries(stored: Record<string, unknown>): Entry[] {
  return Object.entries(stored)
    .filter(([, draft]) => isPlainObject(draft) && typeof draft.content === 'string')
    .map(([key, draft]) => [key.replace(/\n\d+$/, ''), draft as Draft]);
}
