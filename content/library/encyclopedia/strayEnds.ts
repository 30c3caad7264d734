/**
 * The electronic text was written paragraph over paragraph: behind the end of one, the end of a
 * longer one before it may still stand, as in "Isaac: Eldest son of Caleb", which is said of Iru.
 */
import { type Block, cutRuns, plainText, runsOf, type Section } from '../book';

/** Fewer letters that two paragraphs end with are a phrase. */
const PHRASE = 32;
const SENTENCE = 60;
/** Nobody wrote so many twice. */
const LONG = 110;
/** In articles: what stands farther off is a quotation that both have. */
const FARTHEST = 100;
/** A reference or the next heading, which was set behind the paragraph afterwards. */
const ADDED = / +(?:See (?:also )?[A-Z][^a-z]+|\(\d+\) [A-Z][\w ]+)\.$/;
/** The electronic text has this for "RV", even where a sentence begins. */
const VERSION = /^the (?:Revised|King James) Version/;

/** The endings of the paragraphs so far, by their last letters. */
type Endings = Map<string, { article: number; text: string }[]>;

export function withoutStrayEnds(sections: Section[]): Section[] {
  const endings: Endings = new Map();
  const asPrinted = sections.toSorted((a, b) => inPrint(a).localeCompare(inPrint(b), 'en'));
  const own = new Map(
    asPrinted.map((section, article) => [
      section,
      section.blocks.flatMap((block) => withOwnWords(block, article, endings)),
    ]),
  );
  return sections.map((section) => ({ ...section, blocks: own.get(section) ?? [] }));
}

/** "Baal-hazor" follows "Baalath-beer". */
const inPrint = ({ title }: Section) => title.replaceAll('-', '');

function withOwnWords(block: Block, article: number, endings: Endings): Block[] {
  if (block.type !== 'p') return [block];
  const text = plainText(block.text).trimEnd();
  const forms = [...new Set([text, text.replace(ADDED, '')])];
  const strays = forms.map((form) => [ownEnd(form, article, endings), form.length] as const);
  for (const form of forms) {
    const key = keyOf(form);
    endings.set(key, [...(endings.get(key) ?? []), { article, text: form }]);
  }
  const stray = strays.find(([start, end]) => start < end);
  if (!stray) return [block];
  const [start, end] = stray;
  const [own] = cutRuns(runsOf(block.text), start);
  const [, added] = cutRuns(runsOf(block.text), end);
  // Some have lost their own last words as well.
  const gap = /\w$/.test(text.slice(0, start)) ? [{ text: ' …' }] : [];
  return start > 0 ? [{ ...block, text: [...own, ...gap, ...added] }] : [];
}

/** Where the paragraph's own words end: several others may have left theirs behind them. */
function ownEnd(text: string, article: number, endings: Endings): number {
  const start = strayStart(text, article, endings);
  return start === undefined ? text.length : ownEnd(text.slice(0, start), article, endings);
}

function strayStart(text: string, article: number, endings: Endings): number | undefined {
  const [source] = (endings.get(keyOf(text)) ?? [])
    .filter((ending) => article - ending.article <= FARTHEST)
    .map((ending) => ({ text: ending.text, shared: sharedAtEnd(text, ending.text) }))
    .sort((a, b) => b.shared - a.shared);
  if (!source || source.shared < PHRASE) return undefined;
  const [before, shared] = cutBeforeLast(text, source.shared);
  const [beforeInSource, sharedInSource] = cutBeforeLast(source.text, source.shared);
  // The first letters may be the same by chance, as in "moreyne." and "requirement".
  const [first = ''] = /^\w+\W*/.exec(shared) ?? [];
  const isChance = /\w$/.test(before) || !sharedInSource.startsWith(first);
  const own = isChance ? before + first : before;
  const [, stop = '', gap = ''] = /(["')\].:?!]*)(\W*)$/.exec(own) ?? [];
  const rest = text.slice(own.length);
  const isCutWord = !isChance && /\w$/.test(beforeInSource);
  const isSentence = source.shared >= SENTENCE && (stop.includes('.') || isCutWord);
  const goesOn = /[.:]/.test(stop) && (!gap || /^[a-z]/.test(rest)) && !VERSION.test(rest);
  const isStray = source.shared >= LONG || isSentence || goesOn;
  return isStray ? own.length - gap.length : undefined;
}

const lettersOf = (text: string) => text.replace(/\W/g, '');

const keyOf = (text: string) => lettersOf(text.slice(-2 * PHRASE)).slice(-PHRASE / 2);

function sharedAtEnd(a: string, b: string): number {
  const [x, y] = [lettersOf(a), lettersOf(b)];
  let count = 0;
  while (count < x.length && x.at(-1 - count) === y.at(-1 - count)) count += 1;
  return count;
}

function cutBeforeLast(text: string, letters: number): [string, string] {
  const at = [...text.matchAll(/\w/g)].at(-letters)?.index ?? 0;
  return [text.slice(0, at), text.slice(at)];
}
