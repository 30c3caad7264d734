import { emit } from '@contract/events';
import { failedSaves } from '@/utils/autosave';
import { failedTo } from '@/utils/errorReports';
import { randomLetters } from '@/utils/ids';
import { isPageOutdated, outdatePage } from './account/pageOwner';
import { kvStore } from './kvStore';

/** Afterwards the page no longer counts as holding the account's data. */
export async function saveBeforeAccountChange(): Promise<boolean> {
  await saveAll();
  emit('qm-account-leaving');
  // The screens have closed, and may have begun further saves as they did.
  const saved = await saveAll();
  // A session that has ended cannot wait for the user, so the words go with their account's data.
  if (!saved) kvStore.setItems(Object.entries(unsavedRecords()));
  outdatePage();
  return saved;
}

export async function saveAll(): Promise<boolean> {
  const results = await Promise.all(
    startSaves().map((saving) => saving.catch(failedTo('save', false))),
  );
  return !results.includes(false) && kvStore.settle().length === 0;
}

/** What the editors hold, and what the host has refused, as a backup has it. */
export function unsavedRecords(): Record<string, string> {
  const refused = kvStore.settle().filter((entry): entry is [string, string] => entry[1] !== null);
  const failed = failedSaves();
  if (failed.length === 0) return Object.fromEntries(refused);
  const stamp = `${Date.now().toString(36)}-${randomLetters(4)}`;
  const key = `qm_set_aside:unsaved:${stamp}`;
  return { ...Object.fromEntries(refused), [key]: JSON.stringify(failed) };
}

/** Gives the saves that did not end at once. */
export function startSaves(): Promise<unknown>[] {
  const saves: Promise<unknown>[] = [];
  // What an outdated page holds belongs to an account that has left.
  if (isPageOutdated()) return saves;
  emit('qm-save-request', { waitFor: (saving) => void saves.push(saving) });
  return saves;
}
