/**
 * Marks, while the pointer rests on a word, the words of the other columns that translate it or are
 * translated by it. Every word of the columns carries what it is found by:
 *
 * - `data-lk-v`: its verse;
 * - `data-lk-w`, an English word: its letters;
 * - `data-lk-s` and `data-lk-g`, a Greek or Hebrew word: the digits of its Strong's number, and the
 *   stems of its gloss between bars.
 */
import { READER_STOP_WORDS } from '@core/bible/glossWords';
import type { WordLinks } from '@/shared/words/wordLinksFile';
import type { OriginalWord } from './readColumn';

const LINKED = 'qm-lk-on';
const GREEK = 'qm-gk';
/** So much more often another word of the verse has to be the translation, for this one to be none there. */
const FAR_LIKELIER = 10;
const ENDINGS = /(?:ings|ing|ed|es|s)$/;

export function originalLinkProps(verse: number, { s, g }: OriginalWord) {
  return { 'data-lk-v': verse, 'data-lk-s': digitsOf(s), 'data-lk-g': glossStems(g).join('|') };
}

export function englishLinkProps(verse: number, key: string) {
  return { 'data-lk-v': verse, 'data-lk-w': key };
}

/** The word of a column that an event is about. */
export function linkedWordAt(target: EventTarget | null): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>('[data-lk-v]') : null;
}

export function clearLinks(grid: Element): void {
  for (const word of [...grid.getElementsByClassName(LINKED)]) word.classList.remove(LINKED);
}

export function markLinks(grid: Element, word: HTMLElement, links: WordLinks): void {
  clearLinks(grid);
  const isEnglish = word.dataset.lkW !== undefined;
  const wanted = isEnglish ? 'data-lk-s' : 'data-lk-w';
  const linked = wordsBeside(word, grid, wanted).filter((other) => {
    const [english, original] = isEnglish ? [word, other] : [other, word];
    return areLinked(english, original, links);
  });
  for (const other of linked) other.classList.add(LINKED);
  if (!isEnglish || linked.length > 0) word.classList.add(LINKED);
}

/** Those of its verse, within an element around both. */
function wordsBeside(word: HTMLElement, around: Element, mark: string): HTMLElement[] {
  const selector = `[data-lk-v="${word.dataset.lkV}"][${mark}]`;
  return [...around.querySelectorAll<HTMLElement>(selector)];
}

/** Whether one may translate the other, and no word beside either is far likelier to. */
function areLinked(english: HTMLElement, original: HTMLElement, links: WordLinks): boolean {
  const key = english.dataset.lkW ?? '';
  if (isSkipped(key)) return false;
  if (original.dataset.lkG?.split('|').includes(stemOf(key))) return true;
  const count = timesLinked(english, original, links);
  if (!count) return false;
  const originals = wordsBeside(original, columnOf(original), 'data-lk-s');
  // Where it stands twice, the likelier English word may translate the other one.
  const isOnce = originals.filter((it) => it.dataset.lkS === original.dataset.lkS).length === 1;
  const rivals = isOnce ? wordsBeside(english, columnOf(english), 'data-lk-w') : [];
  const most = Math.max(
    ...originals.map((it) => timesLinked(english, it, links)),
    ...rivals.map((it) => timesLinked(it, original, links)),
  );
  return count * FAR_LIKELIER > most;
}

const columnOf = (word: Element): Element => word.closest('[data-translation]') ?? word;

/** How often the one translates the other in the whole Bible. */
function timesLinked(english: HTMLElement, original: HTMLElement, links: WordLinks): number {
  const key = english.dataset.lkW ?? '';
  if (isSkipped(key)) return 0;
  const number = (original.classList.contains(GREEK) ? 'G' : 'H') + original.dataset.lkS;
  const entries = (Object.hasOwn(links, key) ? links[key] : links[stemOf(key)]) ?? [];
  const entry = entries.find((it) => (typeof it === 'string' ? it : it[0]) === number);
  return typeof entry === 'string' ? 1 : (entry?.[1] ?? 0);
}

export function glossStems(gloss: string): string[] {
  const pieces = gloss.toLowerCase().split(/[^a-z]+/);
  return pieces.filter((piece) => !isSkipped(piece)).map(stemOf);
}

/** "blessings" gives "bless", and "love" stays. */
function stemOf(key: string): string {
  return key.length > 4 ? key.replace(ENDINGS, '') : key;
}

function isSkipped(key: string): boolean {
  return key.length < 3 || READER_STOP_WORDS.has(key);
}

function digitsOf(strongs: string): string {
  return String(Number(/\d+/.exec(strongs)?.[0]) || '');
}
