/*
 * Tells, for a verse that one column lacks, how each column stands to it. A row hands over the
 * verse number and the button clicked; the popover hangs from that button and stays open until the
 * parent clears this value. Each line joins the column's loading state, a look into its verses and
 * the basis of its text. The button to the manuscripts appears only where there is a function to
 * show them.
 */
import { marks } from '@contract/marks';
import { findBook } from '@core/bible/books';
import { OMITTED_VERSE } from '@core/bible/text';
import Button from '@mui/material/Button';
import Popover from '@mui/material/Popover';
import { refHeading } from '@/scripture/verseRef';
import { useShowEvidence } from '../manuscripts/ManuscriptsProvider';
import { textBasis } from '../model/textBasis';
import { useReader } from '../reader';
import { columnInfo } from './columnTable';
import { isInDoubleBrackets } from './doubleBrackets';
import type { ColumnVerse } from './readColumn';
import type { Column } from './useColumnChapters';
import styles from './VersionColumns.module.css';

export interface MissingVerse {
  anchor: HTMLElement;
  num: number;
}

const PAPER = {
  className: styles.popover,
  [marks.overlay]: 'bible-menu',
  [marks.noAutolink]: '1',
};

interface Props {
  /**
   * Undefined while the popover is closed.
   */
  missing?: MissingVerse;
  columns: readonly Column[];
  onClose(): void;
}

/** Which of the columns have a verse that one of them lacks. */
export function MissingVersePopover({ missing, columns, onClose }: Props) {
  const { book, chapter } = useReader().reference;
  const showEvidence = useShowEvidence();
  if (!missing) return null;
  const { anchor, num } = missing;
  const language = findBook(book)?.testament === 'NT' ? 'Greek' : 'Hebrew';
  return (
    <Popover
      open
      anchorEl={anchor}
      onClose={onClose}
      anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
      slotProps={{ paper: PAPER }}
    >
      <h4>{refHeading({ book, chapter, verse: num })}</h4>
      <ul>
        {columns.map(({ id, chapter: { status, verses } }) => {
          // The double brackets are asked about before the status, so WH gets that answer even
          // while its chapter is loading.
          const { label, ink } = columnInfo(id);
          return (
            <li key={id}>
              <b style={{ color: ink }}>{label}</b>{' '}
              {id === 'WH' && isInDoubleBrackets({ book, chapter }, num) ? (
                <span data-omits-it="">prints it in double brackets, as a later addition</span>
              ) : (
                <Finding status={status} hasIt={hasVerse(verses.get(num))} />
              )}{' '}
              {textBasis(id, book)}
            </li>
          );
        })}
      </ul>
      <p>
        A verse usually drops out because the versions translate different {language} texts, but
        verse numbering can also differ.
      </p>
      {showEvidence && (
        <Button
          size="small"
          onClick={() => {
            onClose();
            showEvidence(num);
          }}
        >
          Show the manuscript evidence
        </Button>
      )}
    </Popover>
  );
}

/** A version may omit a verse and still have a line in its place. */
function hasVerse(verse?: ColumnVerse): boolean {
  // The verse can also be undefined because its chapter is not loaded, so the answer counts only
  // for a column that is ready.
  return verse !== undefined && !verse.text.startsWith(OMITTED_VERSE);
}

/**
 * The status comes first, or a column that is still loading would seem to omit the verse.
 */
function Finding({ status, hasIt }: { status: Column['chapter']['status']; hasIt: boolean }) {
  if (status === 'loading') return 'is loading';
  if (status !== 'ready') return 'is not at hand';
  return hasIt ? <span data-has-it="">has it</span> : <span data-omits-it="">omits it</span>;
}
