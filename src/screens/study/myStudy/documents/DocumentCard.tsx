/*
 * Draws one document of the list as a card: its look, age, word count, a short preview and its
 * tags. A click on the card opens the document, while the delete button lies beside that button
 * and not in it, as buttons cannot be nested.
 */
import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { oneLine } from '@core/text/oneLine';
import { plural } from '@core/text/plural';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import { type CSSProperties, memo } from 'react';
import { bodyText, sermonHead, wordCountOf } from '@/shared/documents/bodyText';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import { MY_STUDY_PREFIX, type MyStudyItem } from '@/store/study/myStudy';
import { clip } from '@/store/study/plainText';
import { categoryLook } from '../categories';
import { useTimeAgo } from '../useTimeAgo';
import styles from './DocumentCard.module.css';

/**
 * Limits both the preview and the sermon line.
 */
const PREVIEW_LENGTH = 140;

/**
 * The search text goes on to EarlierVersions alone and marks nothing in the card.
 */
interface Props {
  item: MyStudyItem;
  /** What was searched for, and only an earlier version has. */
  sought?: string;
  onOpen(item: MyStudyItem): void;
  onDelete(item: MyStudyItem): void;
}

/**
 * memo spares a card from rendering only while its item and both callbacks keep their identity, so
 * the callers must pass stable functions.
 */
export const DocumentCard = memo(({ item, sought, onOpen, onDelete }: Props) => {
  const { title, category, tags, updatedAt } = item;
  // An empty result is filtered out below, which leaves the word count without a stray bullet.
  const changed = useTimeAgo(updatedAt);
  const body = bodyText(item);
  const { label, color, icon } = categoryLook(category);
  const head = sermonHead(item);
  // The cut comes before the Markdown is reduced, so a long body costs no more than a short one
  // and the preview can be shorter than 140 characters. The dots depend on the body: 141
  // characters get them, 140 do not.
  const preview = oneLine(markdownExcerpt(body.slice(0, PREVIEW_LENGTH)));
  return (
    <article className={`qm-row ${styles.card}`} style={{ '--tone': color } as CSSProperties}>
      <button type="button" className={`qm-card ${styles.open}`} onClick={() => onOpen(item)}>
        <span className={styles.head}>
          {icon}
          <strong>{title || 'Untitled'}</strong>
          <span className={styles.badge}>{label}</span>
        </span>
        <small>{[changed, plural(wordCountOf(item), 'word')].filter(Boolean).join(' • ')}</small>
        {head && <small>{clip(head, PREVIEW_LENGTH)}</small>}
        <span className={styles.preview}>
          {preview || 'Empty document'}
          {body.length > PREVIEW_LENGTH && '...'}
        </span>
        {tags.length > 0 && (
          <span className={styles.tags}>
            {tags.map((tag) => (
              <span key={tag}>{tag}</span>
            ))}
          </span>
        )}
      </button>
      <EarlierVersions of={MY_STUDY_PREFIX + item.id} sought={sought} className={styles.versions} />
      <button
        type="button"
        className={`qm-row-tools ${styles.delete}`}
        title="Delete"
        aria-label={`Delete ${title || 'Untitled'}`}
        onClick={() => onDelete(item)}
      >
        <DeleteIcon fontSize="small" />
      </button>
    </article>
  );
});
