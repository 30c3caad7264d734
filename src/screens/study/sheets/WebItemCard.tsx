import type { WebItem } from '@contract/studySheet';
import { useEffect, useRef, useState } from 'react';
import { whenNear } from '@/utils/whenNear';
import styles from './WebItemCard.module.css';

interface Props {
  item: WebItem;
  /** On the map. */
  compact: boolean;
}

export function WebItemCard({ item, compact }: Props) {
  const { url, title, quote, description, citation, snapshot } = item;
  return (
    <div className={compact ? styles.compact : styles.card} data-testid="web-card">
      <div className={styles.picture}>
        {snapshot ? <PagePicture snapshot={snapshot} /> : 'No picture yet'}
      </div>
      <div className={styles.text}>
        <small>{item.site || hostOf(url)}</small>
        <b>{title || url}</b>
        {quote && <q>{quote}</q>}
        {!compact && !quote && description && <p>{description}</p>}
        {!compact && citation && <cite>{citation}</cite>}
      </div>
    </div>
  );
}

/** Decoded only once the card comes into view. */
function PagePicture({ snapshot }: { snapshot: string }) {
  const picture = useRef<HTMLImageElement>(null);
  const [isNear, setIsNear] = useState(false);
  useEffect(
    () => (picture.current ? whenNear(picture.current, () => setIsNear(true)) : undefined),
    [],
  );
  const source = isNear ? `data:image/jpeg;base64,${snapshot}` : undefined;
  return <img ref={picture} alt="" src={source} draggable={false} />;
}

function hostOf(url: string): string {
  return URL.canParse(url) ? new URL(url).hostname : '';
}
