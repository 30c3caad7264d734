/** Finding drawn paragraphs. Always inside one view: two readers carry the same ids. */
import { firstEndingBelow } from '@/utils/firstEndingBelow';

export function elementIn(view: Element, id: string): HTMLElement | null {
  return view.querySelector(`[id="${id}"]`);
}

export function paragraphElement(view: Element, section: number, paragraph: number) {
  return elementIn(view, `qm-para-${section}-${paragraph}`);
}

export function paragraphElements(view: Element, section: number): HTMLElement[] {
  return [...view.querySelectorAll<HTMLElement>(`[id^="qm-para-${section}-"]`)];
}

export function paragraphIndexOf(element: Element): number {
  return Number(element.id.slice(element.id.lastIndexOf('-') + 1));
}

/** Those in the text, then those in its footnotes, for which their numbers stand. */
export function searchMarks(parent: Element): HTMLElement[] {
  const marks = [...parent.querySelectorAll<HTMLElement>('mark[data-search-hit=""]')];
  const numberOf = (mark: HTMLElement) => mark.closest<HTMLElement>('.fn-marker');
  return [...marks.filter((mark) => !numberOf(mark)), ...marks.flatMap((it) => numberOf(it) ?? [])];
}

/** A hidden tab would have to be laid out to be measured. */
export function isOnView(view: Element): boolean {
  return !view.closest('[aria-hidden=true]') && view.clientHeight > 0;
}

/** A long section has only its beginning so far. */
export function isStillDrawing(view: Element): boolean {
  return view.querySelector('[data-drawing]') !== null;
}

function blockGroups(view: Element): Element[] {
  return [...(view.querySelector('[data-block-group]')?.parentElement?.children ?? [])];
}

/** Paragraphs, headings and tables. */
export function blockElements(view: Element): Element[] {
  return blockGroups(view).flatMap((group) => [...group.children]);
}

/** The blocks around a height in the window. To measure those far from it would lay them out. */
export function blocksNear(view: Element, y: number): Element[] {
  const group = firstEndingBelow(blockGroups(view), y);
  return [...(group?.children ?? []), ...(group?.nextElementSibling?.children ?? [])];
}

export function firstParagraphBelow(view: Element, section: number, y: number) {
  const paragraphs = blocksNear(view, y).filter(({ id }) => id.startsWith(`qm-para-${section}-`));
  return firstEndingBelow(paragraphs, y);
}

/** The first paragraph of which more than a sliver shows. */
export function topParagraphIndex(view: Element | null, section: number): number {
  if (!view) return 0;
  const top = view.getBoundingClientRect().top;
  const element = firstParagraphBelow(view, section, top + 4);
  return element ? paragraphIndexOf(element) : 0;
}

/** The element that carries a paragraph's text, or else the nearest that is drawn. */
export function nearestParagraphElement(view: Element, section: number, paragraph: number) {
  const drawn = paragraphElements(view, section);
  const at = (index: number) => drawn.find((it) => paragraphIndexOf(it) === index);
  return (
    at(paragraph) ??
    drawn.find((it) => it.dataset.qmMerged?.includes(`,${paragraph},`)) ??
    at(paragraph + 1) ??
    at(paragraph + 2) ??
    drawn.findLast((it) => paragraphIndexOf(it) < paragraph)
  );
}
