import type { UpdateCheckResult } from '@contract/updates';
import { failedTo } from '@/utils/errorReports';

/** Without a reason when the host did not reply; only the desktop application has one. */
export async function checkForUpdate(): Promise<UpdateCheckResult> {
  const nothing: UpdateCheckResult = { ok: false, reason: '' };
  return (
    (await globalThis.quillmeridianHost
      ?.invoke('update-check')
      .catch(failedTo('look for updates', null))) ?? nothing
  );
}
