import { scrollQuietly } from '@/kit/userScroll';

/**
 * Finds a reader's verses in its scrolling pane. Hidden tabs and second panes hold the same ids, so
 * every search starts from the pane that asks.
 */

/** A verse that shows no more than this has been read. */
const STILL_READING_PX = 40;

/** The verse at the top of the pane, for verses with ids such as "greek-verse-5". */
export function topVerse(pane: Element | null, prefix: string): number | null {
  const line = (pane?.getBoundingClientRect().top ?? 0) + STILL_READING_PX;
  const isRead = (verse: Element) => verse.getBoundingClientRect().bottom <= line;
  const verse = versesIn(pane, prefix).find((it) => !isRead(it));
  return verse ? numberOf(verse, prefix) : null;
}

/** The verse itself, or the one before the place of a verse that this text leaves out. */
export function nearestVerse(
  pane: Element | null,
  prefix: string,
  wanted: number,
): HTMLElement | null {
  return versesIn(pane, prefix).findLast((verse) => numberOf(verse, prefix) <= wanted) ?? null;
}

function versesIn(pane: Element | null, prefix: string): HTMLElement[] {
  return [...(pane?.querySelectorAll<HTMLElement>(`[id^="${prefix}"]`) ?? [])];
}

function numberOf(verse: Element, prefix: string): number {
  return Number(verse.id.slice(prefix.length));
}

/** Puts the verse so far below the top of the pane. False when the pane has no such verse. */
export function scrollToVerse(pane: Element | null, id: string, distance = 0): boolean {
  const verse = pane?.querySelector(`#${id}`);
  if (!pane || !verse) return false;
  scrollToElement(pane, verse, distance);
  return true;
}

/**
 * What is far from view has no height of its own until it comes near, and then moves what lies below:
 * so the element is held in its place for a few frames.
 */
export function scrollToElement(pane: Element, element: Element, distance = 0): void {
  let framesLeft = HELD_FRAMES;
  function align(): void {
    const top = element.getBoundingClientRect().top - pane.getBoundingClientRect().top;
    scrollQuietly(pane, top - distance);
    framesLeft -= 1;
    if (framesLeft > 0) holds.set(pane, requestAnimationFrame(align));
  }
  cancelAnimationFrame(holds.get(pane) ?? 0);
  align();
}

const HELD_FRAMES = 6;
/** The next frame of each pane that holds a verse. */
const holds = new WeakMap<Element, number>();
