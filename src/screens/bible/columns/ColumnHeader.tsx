/*
 * Draws the head of one column: a button with the name of its text, a note, the basis of the text
 * and, for all but the first column, a button to close it. The name in the first column opens the
 * version menu, while in the others it opens one that changes just their column. The menu itself
 * belongs to the parent, which gets the clicked button as its anchor.
 */
import { findBook } from '@core/bible/books';
import DropIcon from '@mui/icons-material/ArrowDropDown';
import CloseIcon from '@mui/icons-material/Close';
import type { CSSProperties } from 'react';
import { Notice } from '../body/Notice';
import type { OpenMenu } from '../header/Menus';
import { textBasis } from '../model/textBasis';
import { useReader } from '../reader';
import { columnInfo } from './columnTable';
import type { Column } from './useColumnChapters';
import styles from './VersionColumns.module.css';

interface Props {
  column: Column;
  isFirst: boolean;
  openMenu(menu: OpenMenu): void;
}

export function ColumnHeader({ column: { id, chapter }, isFirst, openMenu }: Props) {
  const { reference, layers, actions } = useReader();
  const { label, name, ink, note } = columnInfo(id, reference.book);
  // Falsy when the layer is off or no basis is known, and then the line is left out.
  const basis = layers.basis && textBasis(id, reference.book);
  const change = isFirst ? 'change with Version above' : 'change this column';

  return (
    <header className={styles.header} style={{ '--ink': ink } as CSSProperties}>
      <div>
        <button
          type="button"
          className={styles.name}
          data-testid="bible-col-version"
          title={`${name}: ${change}`}
          aria-label={`${label} (${name}), ${change}`}
          aria-haspopup
          onClick={({ currentTarget }) =>
            openMenu(
              isFirst
                ? { name: 'version', anchor: currentTarget }
                : { name: 'changeColumn', anchor: currentTarget, column: id },
            )
          }
        >
          {label} <DropIcon fontSize="small" />
        </button>
        {note && <small className={styles.basis}>{note}</small>}
        {basis && <TextBasis basis={basis} book={reference.book} label={label} />}
        {!isFirst && (
          <button
            type="button"
            className={styles.close}
            title="Close this column"
            aria-label="Close this column"
            onClick={() => actions.replaceColumn(id)}
          >
            <CloseIcon fontSize="inherit" />
          </button>
        )}
      </div>
      {chapter.status !== 'loading' && <Notice text={chapter} />}
    </header>
  );
}

/**
 * The name shown, and the word looked for in the basis: "TR" is lit where the basis says
 * "Received".
 */
const GREEK_BASES = [
  ['Critical', 'Critical'],
  ['Byzantine', 'Byzantine'],
  ['TR', 'Received'],
] as const;

/**
 * For a book of the New Testament all three names are shown and those found in the basis are lit,
 * so one basis can light several. For other books the basis stands as it is.
 */
function TextBasis({ basis, book, label }: { basis: string; book: string; label: string }) {
  if (findBook(book)?.testament !== 'NT') return <small className={styles.basis}>{basis}</small>;
  return (
    <small className={styles.greekBasis} title={`The Greek text ${label} translates`}>
      Text basis:{' '}
      <span>
        {GREEK_BASES.map(([name, word]) => (
          <span key={name} data-lit={basis.includes(word) || undefined}>
            {name}
          </span>
        ))}
      </span>
    </small>
  );
}
