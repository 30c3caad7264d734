/*
 * Shows a list as one large button that opens it, with the number of its verses and, once some are
 * mastered, a bar for them. The progress of all lists is passed in, and the id picks out what
 * belongs to this one. The delete button stands beside the large one, since HTML does not allow a
 * button inside another.
 */
import { plural } from '@core/text/plural';
import { Chip, LinearProgress, Tooltip } from '@mui/material';
import { DeleteButton } from '@/kit/DeleteButton';
import { Emoji } from '@/kit/Emoji';
import { type MemoryList, versesIn } from '@/store/memoryLists';
import styles from './MemoryListCard.module.css';
import { countMasteredVerses, type ProgressByVerse } from './progress';

interface Props {
  list: MemoryList;
  /**
   * Also written to data-list, by which MemorizeScreen finds the card of a list that was just
   * saved.
   */
  listId: string;
  progress: ProgressByVerse;
  onClick(): void;
  onDelete?: () => void;
}

export function MemoryListCard({ list, listId, progress, onClick, onDelete }: Props) {
  const { title, description, icon, category } = list;
  const verseCount = versesIn(list).length;
  // The bar is drawn only above 0: 3 of 12 verses fill it to 25%.
  const mastered = countMasteredVerses(progress, listId, verseCount);
  return (
    <article className={`qm-row ${styles.card}`} data-testid="mem-collection" data-list={listId}>
      <button type="button" onClick={onClick}>
        <span className={styles.icon} aria-hidden>
          <Emoji>{icon}</Emoji>
        </span>
        <b>{title}</b>
        <span>{description}</span>
        <span className={styles.chips}>
          <Chip size="small" variant="outlined" label={category} />
          <Chip size="small" label={plural(verseCount, 'verse')} />
        </span>
        {mastered > 0 && (
          <span className={styles.mastered}>
            <LinearProgress
              aria-hidden
              variant="determinate"
              value={(mastered / verseCount) * 100}
            />
            {mastered}/{verseCount} mastered
          </span>
        )}
      </button>
      {onDelete && (
        <Tooltip title="Delete">
          <DeleteButton aria-label={`Delete ${title}`} onClick={onDelete} />
        </Tooltip>
      )}
    </article>
  );
}
