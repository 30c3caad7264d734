import { isPlainObject } from '@core/isPlainObject';
import type { NoteFormat } from '../noteText/noteFormat';
import { type StoredValue, storedValue } from '../storedValue';
import { isSyncPath, toSyncPath } from './noteNames';
import { notesFolderPath } from './notesStore';

/** What stood in the editor and is not in the file yet. */
export interface Draft {
  content: string;
  format?: NoteFormat;
  /** Epoch milliseconds. */
  at: number;
  /** The hash of the file that was being edited; older drafts have none. */
  base?: string;
}

/** By the note's full path; a second draft of the note has a line feed and a number after that. */
const drafts: StoredValue<Record<string, unknown>> = storedValue('qm_note_drafts', {
  fallback: {},
});

type Entry = [path: string, draft: Draft];

/** Writes of this window and of others. */
export const onDraftsChanged = drafts.subscribe;

/** The newest first. */
export function readDrafts(path: string): Draft[] {
  return toEntries(drafts.get())
    .flatMap(([of, draft]) => (of === path ? draft : []))
    .sort((a, b) => b.at - a.at);
}

export function draftPaths(): string[] {
  return [...new Set(toEntries(drafts.get()).map(([path]) => path))];
}

/** In place of the one that it goes on from. */
export function writeDraft(path: string, draft: Draft, earlier?: Draft): void {
  change((entries) => [...without(entries, path, earlier), [path, draft]]);
}

export function dropDraft(path: string, draft: Draft): void {
  change((entries) => without(entries, path, draft));
}

/** Gives notes their stored drafts back. False when one of them is not in this notes folder. */
export function bringDraftsBack(stored: unknown): boolean {
  const entries = isPlainObject(stored) ? toEntries(stored) : [];
  const folder = notesFolderPath();
  if (entries.length === 0 || !entries.every(([path]) => isSyncPath(toSyncPath(path, folder))))
    return false;
  change((others) => [...others, ...entries]);
  return true;
}

export function moveDrafts(from: string, to: string): void {
  change((entries) => entries.map(([path, draft]) => [path === from ? to : path, draft]));
}

function without(entries: Entry[], path: string, draft?: Draft): Entry[] {
  const isIt = ([of, { at, content }]: Entry) =>
    of === path && at === draft?.at && content === draft.content;
  return entries.filter((entry) => !isIt(entry));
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
