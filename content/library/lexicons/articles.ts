import { plainLemma } from '@core/books/lexiconText';
import { type Paragraph, plainText, type Run, type Section } from '../book';

export interface Article {
  /** As the book prints it. */
  headword: string;
  /** "G26" */
  strongs: string[];
  /** The dictionary forms by which it is found, that of the headword first. */
  lemmas: string[];
  /** The headword stands in the first one. */
  paragraphs: Paragraph[];
}

/** In the order of the books; Hebrew follows Greek. */
const LETTERS = 'αβγδεϝζηθικλμνξοπϟρστυφχψωאבגדהוזחטיכלמנסעפצקרשת';
/** In characters: a section opens at once, and a letter has a handful of them. */
const LONGEST_SECTION = 40_000;

export function letterOf({ lemmas: [lemma = ''] }: Article): string {
  return /\p{L}/u.exec(plainLemma(lemma))?.[0] ?? '';
}

/** By letter; within one, they stay as they are. */
export function inLetterOrder(articles: Article[]): Article[] {
  const place = new Map(articles.map((article) => [article, LETTERS.indexOf(letterOf(article))]));
  return articles.toSorted((a, b) => (place.get(a) ?? 0) - (place.get(b) ?? 0));
}

/** Of articles in the order of their letters. */
export function letterSections(articles: Article[]): Section[] {
  const byLetter = new Map<string, Article[]>();
  for (const article of articles) {
    const letter = letterOf(article);
    const ofLetter = byLetter.get(letter) ?? [];
    byLetter.set(letter, ofLetter);
    ofLetter.push(article);
  }
  return [...byLetter].flatMap(([letter, ofLetter]) => {
    const groups = inGroups(ofLetter);
    return groups.map((group) => ({
      title: groups.length > 1 ? rangeTitle(letter, group) : letter.toUpperCase(),
      blocks: group.flatMap(({ paragraphs }) => paragraphs),
    }));
  });
}

function rangeTitle(letter: string, group: Article[]): string {
  const [first, last] = [group[0], group.at(-1)].map((article) => article?.lemmas[0]);
  return `${letter.toUpperCase()}: ${first} – ${last}`;
}

function inGroups(articles: Article[]): Article[][] {
  const groups: Article[][] = [];
  let length = LONGEST_SECTION;
  for (const article of articles) {
    if (length >= LONGEST_SECTION) {
      groups.push([]);
      length = 0;
    }
    groups.at(-1)?.push(article);
    length += lengthOf(article);
  }
  return groups;
}

function lengthOf({ paragraphs }: Article): number {
  return paragraphs.reduce((sum, { text }) => sum + plainText(text).length, 0);
}

/** Brackets whose sign the source could not show, and codes of its database. */
const DEBRIS = / ?(?:\((?:see )?\s*\)|\[\s*\]|\{0-\d\}|\{[Ee]ditor note[^}]*\})/g;

/** One blank between words, and none at the ends. */
export function paragraphOf(runs: Run[], page?: string): Paragraph {
  const tidy: Run[] = [];
  for (const run of runs) {
    const follows = tidy.at(-1)?.text.endsWith(' ') === false;
    const words = run.text
      .replace(DEBRIS, '')
      .replace(/ (?=, )/g, '')
      .replace(/(?<=\b[A-Z][a-z]{1,3})_(?=\d)/g, ' ')
      .replace(/\s+/g, ' ');
    const text = follows ? words : words.trimStart();
    if (text) tidy.push({ ...run, text });
  }
  const last = tidy.at(-1);
  if (last) last.text = last.text.trimEnd();
  return { type: 'p', text: tidy, ...(page && { page }) };
}
