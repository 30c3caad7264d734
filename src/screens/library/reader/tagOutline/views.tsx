/*
 * Draws a tag's passages twice over: as a sortable table of quotes and as an indented outline with
 * numbered sources. Neither component keeps its list. Every sort, move, indent or removal hands a
 * new list to the parent's callback, and the change shows once the parent passes that list back as
 * a prop.
 */
import { moveItem } from '@core/moveItem';
import CloseIcon from '@mui/icons-material/Close';
import DragIcon from '@mui/icons-material/DragIndicator';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { Button, IconButton, Tooltip } from '@mui/material';
import { useReordering } from '@/kit/useReordering';
import { writerOfPart } from '@/shared/library/citations/citedAs';
import { numberSources, OUTLINE_BULLETS, type OutlineItem, shiftLevel } from './outline';
import { type OutlineRow, ROW_ORDERS } from './outlineRows';
import styles from './TagOutline.module.css';

interface TableProps {
  rows: OutlineRow[];
  onArrange(rows: OutlineRow[]): void;
  onOpenPassage(row: OutlineRow): void;
}

/**
 * The sort buttons are made from ROW_ORDERS, so an order added there gets its button here. They
 * sort a copy, since sort works in place and would change the parent's rows, and they report
 * through onArrange just as a drag does.
 */
export function PassageTable({ rows, onArrange, onOpenPassage }: TableProps) {
  // The hook knows only the number of rows and reports two indexes; moveItem turns these into the
  // new list.
  const movable = useReordering(rows.length, (from, to) => onArrange(moveItem(rows, from, to)));
  return (
    <>
      <div className={styles.sorting}>
        Sort:
        {Object.entries(ROW_ORDERS).map(([name, compare]) => (
          <Button key={name} size="small" onClick={() => onArrange([...rows].sort(compare))}>
            {name}
          </Button>
        ))}
        <span>Drag rows to arrange</span>
      </div>
      <ol className={styles.list}>
        {rows.map((row, index) => (
          <li key={row.id} className={styles.row} {...movable(index)}>
            <DragIcon fontSize="small" />
            <div className={styles.words}>
              {row.quote || row.snippet}
              <small>{sourceOf(row)}</small>
            </div>
            <Tooltip title="Open this passage">
              <IconButton size="small" onClick={() => onOpenPassage(row)}>
                <OpenIcon fontSize="small" />
              </IconButton>
            </Tooltip>
          </li>
        ))}
      </ol>
    </>
  );
}

/**
 * Empty parts drop out together with their separators. A writer, no title, the year 1859 and the
 * scope "sentence" give "writer · 1859 · sentence"; the scope "paragraph" is the usual case and is
 * not named.
 */
function sourceOf({ quote, authorName, bookTitle, year, scope }: OutlineRow): string {
  // The part in question is the whole quote, hence the range from 0 to its length.
  const writer = writerOfPart(quote, { index: 0, length: quote.length }, authorName);
  return [writer, bookTitle, year, scope !== 'paragraph' && scope].filter(Boolean).join(' · ');
}

interface OutlineProps {
  items: OutlineItem[];
  onChange(items: OutlineItem[]): void;
}

/**
 * Each level indents by 24 pixels, so level 2 stands at 48, and Outdent is disabled at level 0.
 * Remove compares the items themselves and not their texts, so of two items that read alike only
 * the chosen one goes.
 */
export function OutlineList({ items, onChange }: OutlineProps) {
  const movable = useReordering(items.length, (from, to) => onChange(moveItem(items, from, to)));
  // Worked out from the items at each render, so the raised numbers and the list of sources below
  // come from the same call and agree after every change.
  const { sources, numberOf } = numberSources(items);
  return (
    <>
      <ul className={styles.list}>
        {items.map((item, index) => (
          <li key={item.key} className={styles.item} {...movable(index)}>
            <span style={{ marginLeft: 24 * item.level }}>{OUTLINE_BULLETS[item.level]}</span>
            <div className={styles.words}>
              {item.text} <sup>{numberOf(item)}</sup>
            </div>
            <span className={`${styles.itemControls} qm-it`}>
              <IconButton
                aria-label="Outdent"
                disabled={item.level === 0}
                onClick={() => onChange(shiftLevel(items, index, -1))}
              >
                ←
              </IconButton>
              <IconButton aria-label="Indent" onClick={() => onChange(shiftLevel(items, index, 1))}>
                →
              </IconButton>
              <IconButton
                aria-label="Remove"
                onClick={() => onChange(items.filter((other) => other !== item))}
              >
                <CloseIcon fontSize="inherit" />
              </IconButton>
            </span>
          </li>
        ))}
      </ul>
      <div className={styles.sources}>
        {sources.map(({ number, label }) => (
          <div key={number}>
            <sup>{number}</sup> {label}
          </div>
        ))}
      </div>
    </>
  );
}
