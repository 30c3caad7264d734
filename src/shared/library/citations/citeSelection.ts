import type { CitationSource } from '@/kit/citationSource';
import { closestElement } from '@/utils/closestElement';
import { resolveBook } from '../catalog';
import { attachCitation } from './formatCitation';
import { selectedWriter } from './selectedWriter';

const SHORTEST_CITED = 10;
const SAME_LINE_PX = 4;

/**
 * The selection with its citation; null outside a book's text, and for a few letters. A reader names
 * its book in `data-citation-root`, since two can be open and only one is the current source, and
 * beside that the section that it shows, with its year; an author of their own stands on some paragraphs.
 */
export function citeSelection(current: CitationSource | null, style: string) {
  const selection = getSelection();
  const text = selection?.toString().trim() ?? '';
  const anchor = closestElement(selection?.anchorNode);
  const root = anchor?.closest<HTMLElement>('[data-citation-root]');
  if (!selection || !anchor || !root || text.length < SHORTEST_CITED) return null;

  const named = resolveBook(root.dataset.citationRoot);
  const source: CitationSource | null =
    named && named !== resolveBook(current?.id) ? named : current;
  if (!source) return null;
  const { citationSection: title, citationYear } = root.dataset;
  const selected = selection.getRangeAt(0);
  const paragraphs = [...root.querySelectorAll<HTMLElement>('[data-pn]')].filter((paragraph) =>
    selected.intersectsNode(paragraph),
  );
  const author = selectedWriter(paragraphs.length > 0 ? paragraphs : [root], selected);
  const year = citationYear === undefined ? undefined : Number(citationYear) || null;
  const section = title || author === '' ? { title, author, year } : undefined;
  const { pages } = anchor.closest<HTMLElement>('[data-pages]')?.dataset ?? {};
  const pageRange = pages ?? pageAt(anchor, root);
  return attachCitation(text, source, { chapters: source.chapters, style, pageRange, section });
}

function pageAt(anchor: Element, root: Element): string | undefined {
  const top = anchor.getBoundingClientRect().top + SAME_LINE_PX;
  const markers = [...root.querySelectorAll<HTMLElement>('[data-page]')];
  return markers.findLast((marker) => marker.getBoundingClientRect().top <= top)?.dataset.page;
}
