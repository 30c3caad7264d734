import type { ViewerPicker } from '@contract/webViewer';
import { useEffect, useState } from 'react';
import { onViewer, viewerHost } from '@/shared/web/webViewerBridge';
import styles from './PageView.module.css';

/** The calendar, clock or colours of a field in the outside page: those of a field just like it. */
export function PagePicker({ tabId }: { tabId: string }) {
  const [asked, setAsked] = useState<{ time: number; picker: ViewerPicker }>();
  useEffect(
    () =>
      onViewer('viewer-picker', ({ tabId: id, picker }) => {
        if (id === tabId) setAsked({ time: Date.now(), picker });
      }),
    [tabId],
  );

  if (!asked) return null;
  const { rect, value, ...field } = asked.picker;
  const { x: left, y: top, width, height } = rect;
  return (
    <input
      key={asked.time}
      ref={openPicker}
      className={styles.picker}
      style={{ left, top, width, height }}
      tabIndex={-1}
      aria-hidden
      {...field}
      defaultValue={value}
      onChange={({ target }) =>
        viewerHost()?.send('viewer-picker-reply', { tabId, value: target.value })
      }
    />
  );
}

function openPicker(field: HTMLInputElement | null): void {
  try {
    field?.showPicker();
  } catch {
    // Ignored: too long after the click.
  }
}
