import { on, type PageEvents } from '@contract/events';
import { useEffect, useState } from 'react';
import { Notice } from '@/kit/Notice';

const SHOWN_MS = 4500;

/** What any part of the page says with one event: a reference could not be opened, a PDF is being made. */
export function LinkToast() {
  const [notice, setNotice] = useState<(PageEvents['qm-link-toast'] & { key: number }) | null>(
    null,
  );

  useEffect(
    () =>
      on('qm-link-toast', (detail) => {
        // Another key: the same message again starts its time anew.
        if (detail) setNotice((last) => ({ ...detail, key: (last?.key ?? 0) + 1 }));
      }),
    [],
  );

  if (!notice?.message) return null;
  return (
    <Notice
      key={notice.key}
      message={notice.message}
      action={notice.action}
      isUnasked
      shownMs={notice.ms ?? SHOWN_MS}
      testid="link-toast"
      onClose={() => setNotice(null)}
    />
  );
}
