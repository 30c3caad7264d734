import type { UpdateCheckResult } from '@contract/updates';

/** Without a reason when the host did not reply; only the desktop application has one. */
export async function checkForUpdate(): Promise<UpdateCheckResult> {
  const nothing: UpdateCheckResult = { ok: false, reason: '' };
  return (await globalThis.quillmeridianHost?.invoke('update-check').catch(() => null)) ?? nothing;
}
