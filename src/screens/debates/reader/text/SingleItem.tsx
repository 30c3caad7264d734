// biome-ignore-all lint/suspicious/noArrayIndexKey: what a text holds never moves, and may repeat.
import type { DebateContentItem } from '@contract/debates';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import styles from './text.module.css';

interface Props {
  item: DebateContentItem;
  idx: number;
  isGlowing: boolean;
}

/** What no one speaks: a heading, a table, a chart, a note or a printed proposition. */
export function SingleItem({ item, idx, isGlowing }: Props) {
  // Called as a function and not drawn as a component, so that an empty result can be seen here
  // and no empty frame with a paragraph index is left in the page.
  const drawn = draw(item);
  if (!drawn) return null;
  return (
    <div className={styles.single} data-debate-para={idx} data-glowing={isGlowing ? '' : undefined}>
      {drawn}
    </div>
  );
}

function draw(item: DebateContentItem) {
  // A proposition has no type and is told by its number and affirmative. It must be tested before
  // the next line, because its text may be an object, which that line turns away.
  if (!item.type && item.number && item.affirmative) return <Proposition {...item} />;
  // React can't draw a plain object as a child, so an item with such text is left out whatever its
  // type.
  if (item.text && typeof item.text !== 'string') return null;
  switch (item.type) {
    case 'heading':
      return <h3>{item.text}</h3>;
    case 'subheading':
      return <h4>{item.text}</h4>;
    case 'chart':
      return <Chart {...item} />;
    case 'note':
      return (
        <aside className={styles.note}>
          <i>
            <Text>{item.text ?? item.editorialNote}</Text>
          </i>
          {item.page && <small> p. {item.page}</small>}
        </aside>
      );
    case 'table':
      return <Table {...item} />;
    default:
      return null;
  }
}

/**
 * Sets notes and chart entries as scripture-linked text in the surrounding font, under the
 * "old-print" scheme.
 */
function Text({ children }: { children?: string }) {
  return <ScriptureText text={children} style={{ fontFamily: 'inherit' }} scheme="old-print" />;
}

/**
 * Text that came as an object is shown as JSON, since React would throw on the object itself.
 */
function Proposition({ number, text, affirmative, negative }: DebateContentItem) {
  return (
    <div className={styles.note}>
      <h4>Proposition {number}</h4>
      <p>{typeof text === 'object' ? JSON.stringify(text) : text}</p>
      <p>✓ Affirmative: {affirmative}</p>
      <p>✗ Negative: {negative}</p>
    </div>
  );
}

/**
 * Only columns that are objects have a heading and items to list, so columns given as bare strings
 * are passed over. Without columns the figure holds just its caption.
 */
function Chart({ title, page, columns = [] }: DebateContentItem) {
  return (
    <figure className={styles.chart}>
      <figcaption>
        {title}
        {page && <small> p. {page}</small>}
      </figcaption>
      {columns
        .filter((column) => typeof column === 'object')
        .map(({ heading, items }, index) => (
          <div key={index}>
            <h4>{heading}</h4>
            <ol>
              {items.map((entry, at) => (
                <li key={at}>
                  <Text>{entry}</Text>
                </li>
              ))}
            </ol>
          </div>
        ))}
    </figure>
  );
}

/**
 * Columns may be strings or objects with a heading, and both are brought down to a list of
 * strings. A row is either an array of cells or an object, which becomes two cells: its text and
 * its pages, the latter blank when absent.
 */
function Table({ caption, columns = [], rows = [] }: DebateContentItem) {
  const headings = columns.map((column) => (typeof column === 'string' ? column : column.heading));
  return (
    <table className={styles.table} data-testid="debate-table">
      {caption && <caption>{caption}</caption>}
      {headings.length > 0 && (
        <thead>
          <tr>
            {headings.map((heading, index) => (
              <th key={index}>{heading}</th>
            ))}
          </tr>
        </thead>
      )}
      <tbody>
        {rows.map((row, index) => (
          <tr key={index}>
            {(Array.isArray(row) ? row : [row.text, row.pages ?? '']).map((cell, at) => {
              // The second cell of an object row is labelled "Pages" when its column has no
              // heading. A cell with neither gets no data-label at all, because undefined drops
              // the attribute.
              const ofPages = !Array.isArray(row) && at === 1 ? 'Pages' : undefined;
              return (
                <td key={at} data-label={columnLabel(headings, at) || ofPages}>
                  {cell}
                </td>
              );
            })}
          </tr>
        ))}
      </tbody>
    </table>
  );
}

/** The heading, to stand before a cell where the table has no room for columns. */
function columnLabel(headings: string[], index: number): string {
  // Cuts spaces, full stops and colons from the end, so "Page. :" becomes "Page". A column beyond
  // the headings gives an empty string, which lets the caller fall back.
  return (headings[index] ?? '').replace(/[\s.:]+$/, '');
}
