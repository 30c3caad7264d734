/*
 * Makes, reads and removes the temporary folders that stand in for a user's home.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ignoreErrors } from '@/utils/ignoreErrors';

export function makeProfile(): string {
  return mkdtempSync(join(tmpdir(), 'quillmeridian-'));
}

export function notesFolderOf(profile: string): string {
  return join(profile, 'Documents', 'Quillmeridian', 'Notes');
}

export function removeProfile(folder: string): void {
  // With force, a folder that is already gone is no error; the retries help while a closing
  // process still holds files.
  rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
}

/**
 * A file that can't be read counts as empty text.
 */
export function readIfThere(path: string): string {
  return ignoreErrors(() => readFileSync(path, 'utf8')) ?? '';
}
