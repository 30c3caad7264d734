/*
 * Draws one verse as a row with a cell for each column. What a cell holds hangs on the state of
 * its column: the words, a line that they are loading or could not be loaded, or a button that
 * asks the parent to compare a verse missing there. What belongs to the verse and not to one text,
 * such as the manuscript badge and the button to copy the reference, stands in the first cell
 * alone.
 */
import { emit } from '@contract/events';
import LinkIcon from '@mui/icons-material/Link';
import { type CSSProperties, memo } from 'react';
import { refHeading } from '@/scripture/verseRef';
import { PericopeMark, PericopeNote, pericopeEdge } from '@/shared/words/pericope';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { ManuscriptBadge } from '../manuscripts/ManuscriptBadge';
import { OpenManuscripts } from '../manuscripts/OpenManuscripts';
import { EnglishWordsCell, OriginalWordsCell } from './ColumnWords';
import { columnInfo } from './columnTable';
import { differingWords } from './differences';
import type { MissingVerse } from './MissingVersePopover';
import type { Column } from './useColumnChapters';
import styles from './VersionColumns.module.css';

interface Props {
  num: number;
  book: string;
  chapter: number;
  columns: readonly Column[];
  isSelected: boolean;
  showsDifferences: boolean;
  onCompare(missing: MissingVerse): void;
}

/**
 * The memo spares rows whose props are the same, so `columns` and `onCompare` must keep their
 * identity between renders. When the selection moves from verse 3 to 7, `isSelected` changes for
 * those two rows alone.
 */
export const ParallelColumnsRow = memo(function ParallelColumnsRow(props: Props) {
  const { num, book, chapter, columns, isSelected } = props;
  return (
    <div id={`verse-${num}`} className={styles.verse} data-vrow={num}>
      <div className={styles.row}>
        {columns.map((column, index) => (
          <div
            key={column.id}
            className={styles.cell}
            style={{ '--ink': columnInfo(column.id).ink } as CSSProperties}
            data-verse-box=""
            data-translation={column.id}
            aria-current={isSelected || undefined}
          >
            {column.id === 'GRC' && pericopeEdge(book, chapter, num) === 'start' && (
              <PericopeNote />
            )}
            <p>
              <sup className={styles.number} data-label={columnInfo(column.id).label}>
                {num}
              </sup>
              {index === 0 && <ManuscriptBadge verse={{ num }} />}
              {index === 0 && isSelected && (
                <CopyReference label={refHeading({ book, chapter, verse: num })} />
              )}
              <VerseText {...props} column={column} />
            </p>
          </div>
        ))}
      </div>
      <OpenManuscripts verse={{ num }} />
    </div>
  );
});

function VerseText(props: Props & { column: Column }) {
  const { num, book, chapter, columns, column, showsDifferences, onCompare } = props;
  const { status, verses } = column.chapter;
  const verse = verses.get(num);
  // The status is asked before the verse, as one not yet loaded would otherwise be shown as
  // missing from the text.
  if (status === 'loading') return <i className={styles.absent}>loading…</i>;
  if (status === 'not-available') return <i className={styles.absent}>could not be loaded</i>;
  if (status !== 'ready') return null;
  if (!verse)
    return (
      <button
        type="button"
        className={styles.missing}
        onClick={({ currentTarget }) => onCompare({ anchor: currentTarget, num })}
      >
        Not in {columnInfo(column.id).label} — compare
      </button>
    );

  // The mark goes before the words of the verse where the passage starts and after those of the
  // verse where it ends.
  const edge = column.id === 'GRC' ? pericopeEdge(book, chapter, num) : null;
  // All columns are passed, since what differs in this one depends on the texts beside it.
  const differing = showsDifferences ? differingWords(columns, column, num) : NONE;
  const words = { verse, differing };
  return (
    <span data-qm-reader="1">
      {edge === 'start' && <PericopeMark edge={edge} />}
      {verse.words ? (
        <OriginalWordsCell {...words} words={verse.words} column={column.id} />
      ) : (
        <EnglishWordsCell {...words} />
      )}
      {edge === 'end' && <PericopeMark edge={edge} />}
    </span>
  );
}

/**
 * One empty set shared by all cells. It can be declared below its use because the cells render
 * after the module has run.
 */
const NONE: ReadonlySet<number> = new Set();

function CopyReference({ label }: { label: string }) {
  async function copy(): Promise<void> {
    // Success is silent; only a failure sends a message.
    if (!(await copyToClipboard(label))) emit('qm-link-toast', { message: COPY_FAILED });
  }
  return (
    <button type="button" className={styles.copy} title={`Copy "${label}"`} onClick={copy}>
      <LinkIcon fontSize="inherit" />
    </button>
  );
}
