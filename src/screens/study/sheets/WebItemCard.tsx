/*
 * Draws a web page on a sheet: its picture, title, quotation and citation, in a shorter form on
 * the map. When the card comes near the view it takes a new picture if one is due, and a button
 * does so at once. Both go through refresh, which keeps isLoading. The new data is written to the
 * sheet by refreshWebItem, and reaches the card again as its item.
 */
import { emit } from '@contract/events';
import type { WebItem } from '@contract/studySheet';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { viewerIsInThisWindow } from '@/shared/web/webViewerBridge';
import { hostOf } from '@/utils/hostOf';
import { whenNear } from '@/utils/whenNear';
import { isRefreshDue, refreshWebItem } from './refreshWebItem';
import styles from './WebItemCard.module.css';

interface Props {
  sheetId: string;
  item: WebItem & { id: string };
  /** On the map. */
  compact: boolean;
}

export function WebItemCard({ sheetId, item, compact }: Props) {
  const { id, url, title, quote, description, citation, snapshot, snapshotAt } = item;
  const card = useRef<HTMLDivElement>(null);
  const [isLoading, setIsLoading] = useState(false);
  // Without the viewer in this window, or without an address, there is neither a button nor a
  // refresh by itself.
  const canRefresh = viewerIsInThisWindow() && url !== '';

  function refresh(): Promise<boolean> {
    setIsLoading(true);
    // Cleared on failure too, or the button would stay disabled.
    return refreshWebItem(sheetId, item).finally(() => setIsLoading(false));
  }

  async function refreshNow(): Promise<void> {
    // Only a refresh that the user asked for tells of a failure; the one by itself stays silent.
    if (await refresh()) return;
    emit('qm-link-toast', { message: 'The page did not load, so the card stays as it was.' });
  }

  // Reads the item as it is when the card comes near, so a new picture or title need not start the
  // watch again.
  const refreshIfDue = useEffectEvent(() => {
    if (isRefreshDue(item)) refresh();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another item is another page.
  useEffect(() => {
    // What whenNear returns becomes the clean-up of the effect, for when the card goes or shows
    // another page.
    if (canRefresh && card.current) return whenNear(card.current, () => refreshIfDue());
  }, [id, url, canRefresh]);

  return (
    <div
      ref={card}
      className={compact ? styles.compact : styles.card}
      data-testid="web-card"
      aria-busy={isLoading}
    >
      <div className={styles.picture}>
        {snapshot && <PagePicture snapshot={snapshot} />}
        {!snapshot && (isLoading ? 'Loading the page…' : 'No picture yet')}
      </div>
      <div className={styles.text}>
        <small>{item.site || hostOf(url)}</small>
        <b>{title || url}</b>
        {quote && <q>{quote}</q>}
        {!compact && !quote && description && <p>{description}</p>}
        {!compact && citation && <cite>{citation}</cite>}
        {!compact && canRefresh && (
          <button
            type="button"
            disabled={isLoading}
            onClick={(event) => {
              // Keeps the click from also reaching whatever holds the card.
              event.stopPropagation();
              refreshNow();
            }}
          >
            {isLoading ? 'refreshing…' : `refresh${takenAt(snapshotAt)}`}
          </button>
        )}
      </div>
    </div>
  );
}

/** Decoded only once the card comes into view. */
function PagePicture({ snapshot }: { snapshot: string }) {
  const picture = useRef<HTMLImageElement>(null);
  // Goes to true once and never back, so the picture stays when the card is scrolled away.
  const [isNear, setIsNear] = useState(false);
  useEffect(
    () => (picture.current ? whenNear(picture.current, () => setIsNear(true)) : undefined),
    [],
  );
  // Without a source the image element still stands there to be watched.
  const source = isNear ? `data:image/jpeg;base64,${snapshot}` : undefined;
  return <img ref={picture} alt="" src={source} draggable={false} />;
}

function takenAt(time: string | undefined): string {
  // With no time stored the button reads just "refresh".
  return time ? ` · as of ${new Date(time).toLocaleDateString()}` : '';
}
