import type { UpdateCheckResult } from '@contract/updates';
import { useState } from 'react';
import { failedTo } from '@/utils/errorReports';

/** Without a reason when the host did not reply. */
const NO_REPLY: UpdateCheckResult = { ok: false, reason: '' };

/**
 * Looks for a newer version, and says what comes of it until its download has ended. `describe` gives the
 * text for the result of the check.
 */
export function useUpdateCheck(
  describe: (result: UpdateCheckResult) => string,
  onNews = (_news: string) => {},
) {
  const [isChecking, setChecking] = useState(false);
  const [news, setNews] = useState('');

  function show(text: string): void {
    setNews(text);
    onNews(text);
  }

  async function check(): Promise<void> {
    const host = globalThis.quillmeridianHost;
    if (isChecking || !host) return;
    setChecking(true);
    setNews('');
    const result = await host.invoke('update-check').catch(failedTo('look for updates', NO_REPLY));
    setChecking(false);
    show(describe(result));
    if (!result.ok || !result.available) return;
    const isReady = await host
      .invoke('update-downloaded')
      .catch(failedTo('wait for the update', false));
    show(
      isReady
        ? `Version ${result.remote} is ready. Restart to use it`
        : `Version ${result.remote} could not be downloaded`,
    );
  }

  return { isChecking, news, check };
}
