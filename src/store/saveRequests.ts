import { isAccountLocal } from './account/localAccount';
import { isPageOutdated } from './account/pageOwner';
import { kvStore } from './kvStore';
import { isMainWindow } from './platform';
import { saveAll, saveBeforeAccountChange, startSaves, unsavedRecords } from './saveAll';
import { countWaiting, uploadAll } from './sync/uploadAll';

/** The host waits for ten seconds. */
const UPLOAD_MS = 5000;

/** Has the page save when the host asks, and when it is closed or reloaded unasked. */
export function installSaveRequests(): void {
  const host = globalThis.quillmeridianHost;
  host?.on('save-request', async ({ id, reason }) => {
    const saved = await (reason === 'account-change' ? saveBeforeAccountChange() : saveAndUpload());
    host.send('save-done', { id, unsaved: saved ? null : unsavedRecords() });
  });
  // The host dismisses the browser's prompt, waits for the saves, and then closes or reloads. With
  // the last window it asks the user first, where the disk has refused something.
  window.addEventListener('beforeunload', (event) => {
    const isUnsaved = startSaves().length > 0 || !(isPageOutdated() || kvStore.isOnDisk());
    if (isUnsaved || (host && leavesWorkBehind())) event.preventDefault();
  });
  window.addEventListener('pagehide', startSaves);
}

/** What was written last must not wait on this device until the program is opened again. */
async function saveAndUpload(): Promise<boolean> {
  const saved = await saveAll();
  if (!saved || !leavesWorkBehind()) return saved;
  await uploadAll(UPLOAD_MS);
  return saveAll();
}

function leavesWorkBehind(): boolean {
  return !isAccountLocal() && isMainWindow() && !isPageOutdated() && countWaiting() > 0;
}
