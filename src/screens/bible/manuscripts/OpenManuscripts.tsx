import { onDemand } from '@/kit/onDemand';
import { ManuscriptBadge, type VerseProps } from './ManuscriptBadge';
import styles from './Manuscripts.module.css';
import { useManuscripts } from './ManuscriptsProvider';

const ManuscriptsPanel = onDemand(() => import('./ManuscriptsPanel'));

/** The evidence of a verse that shows it. */
export function OpenManuscripts({ verse: { num } }: VerseProps) {
  return useManuscripts()?.open.has(num) && <ManuscriptsPanel verse={num} />;
}

/** For a verse whose number has no badge beside it: the badge stands in the panel's place. */
export function ManuscriptsLine({ verse }: VerseProps) {
  const manuscripts = useManuscripts();
  if (manuscripts?.open.has(verse.num)) return <OpenManuscripts verse={verse} />;
  const isDisputed = (manuscripts?.readingsOf(verse.num)?.r.length ?? 0) > 1;
  return (
    isDisputed && (
      <div className={styles.line}>
        <ManuscriptBadge verse={verse} />
      </div>
    )
  );
}
