import { marks } from '@contract/marks';
import { createContext, type MouseEvent, useContext } from 'react';
import styles from './SourceTag.module.css';
import { SOURCES } from './sources';

interface SourceOrder {
  /** The ids of a view's sources, as its bibliography lists them. */
  order: readonly string[];
  /** Opens the source itself; false when it cannot. */
  onOpen?(id: string): boolean;
}

/** Every view with a bibliography gives its own. */
export const SourceOrderContext = createContext<SourceOrder>({ order: [] });

const FLASH_MS = 1600;

/** Says where a statement comes from, with the number that its source has in the bibliography. */
export function SourceTag({ id }: { id: string }) {
  const { order, onOpen } = useContext(SourceOrderContext);
  const source = SOURCES[id];
  if (!source) return null;
  const number = order.indexOf(id) + 1;

  function open(event: MouseEvent<HTMLElement>) {
    event.stopPropagation();
    if (!onOpen?.(id)) flashBibliographyEntry(id, event.currentTarget);
  }

  return (
    <button
      type="button"
      data-testid="ws-source-tag"
      data-source={id}
      className={styles.tag}
      title={number ? `${source.title} — source ${number}` : source.title}
      aria-label={`Source: ${source.title}, ${source.tag}${number || ''}`}
      onClick={open}
    >
      {source.tag}
      {number > 0 && <sup>{number}</sup>}
    </button>
  );
}

/** Shows a source in the bibliography nearest to the element: other tabs have theirs. */
export function flashBibliographyEntry(id: string, near: Element): void {
  const selector = `[data-testid="ws-bib-entry"][data-source="${CSS.escape(id)}"]`;
  let view: Element | null = near;
  while (view && !view.querySelector(selector)) {
    if (view.hasAttribute(marks.tabContainer)) return;
    view = view.parentElement;
  }
  const entry = view?.querySelector<HTMLElement>(selector);
  if (!entry) return;
  entry.scrollIntoView({ block: 'center' });
  entry.dataset.flash = '1';
  setTimeout(() => delete entry.dataset.flash, FLASH_MS);
}
