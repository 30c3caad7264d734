import { emit } from '@contract/events';
import { failedSaves } from '@/utils/autosave';
import { randomLetters } from '@/utils/ids';
import { isPageOutdated, outdatePage } from './account/pageOwner';
import { kvStore } from './kvStore';

/** Has the page save when the host asks, and when it is closed or reloaded unasked. */
export function installSaveRequests(): void {
  const host = globalThis.quillmeridianHost;
  host?.on('save-request', async ({ id, reason }) => {
    const saved = await (reason === 'account-change' ? saveBeforeAccountChange() : saveAll());
    host.send('save-done', { id, saved });
  });
  // The host dismisses the browser's prompt, waits for the saves, and then closes or reloads.
  window.addEventListener('beforeunload', (event) => {
    if (startSaves().length > 0) event.preventDefault();
  });
  window.addEventListener('pagehide', startSaves);
}

/** Afterwards the page no longer counts as holding the account's data. */
export async function saveBeforeAccountChange(): Promise<boolean> {
  await saveAll();
  emit('qm-account-leaving');
  // The screens have closed, and may have begun further saves as they did.
  const saved = await saveAll();
  // A session that has ended cannot wait for the user, so the words go with their account's data.
  const stamp = `${Date.now().toString(36)}-${randomLetters(4)}`;
  if (!saved) kvStore.setJSON(`qm_set_aside:unsaved:${stamp}`, failedSaves());
  outdatePage();
  return saved;
}

export async function saveAll(): Promise<boolean> {
  const results = await Promise.all(startSaves().map((saving) => saving.catch(() => false)));
  return !results.includes(false);
}

/** Gives the saves that did not end at once. */
function startSaves(): Promise<unknown>[] {
  const saves: Promise<unknown>[] = [];
  // What an outdated page holds belongs to an account that has left.
  if (isPageOutdated()) return saves;
  emit('qm-save-request', { waitFor: (saving) => void saves.push(saving) });
  return saves;
}
