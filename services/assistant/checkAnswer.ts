/**
 * Language models invent. What an answer gives as the words of a source is looked up in that source;
 * words that are not there lose their quotation marks and the source's number, and a note says so.
 * An answer is checked by paragraphs, for a quotation and its source seldom stand further apart.
 */
import type { AssistantSource } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import { createAnswerCleaner } from './cleanAnswer';

const NOT_FOUND = '(not found in this source)';
const NO_VERSE = '(no such verse)';

/** What an answer may set as words of others. */
const QUOTATIONS = [
  // From an earlier paragraph.
  /^(?<words>[^"“”„«»]*[^\s"“”„«»])["”»](?!\p{L})/gu,
  // Up to its end, or that of the paragraph.
  /(?:[“„«]|(?<!\S)["”»]|["”»](?![\s.,;:!?)\]]|$))(?<words>[^"“”„«»]*)(?:["“”„«»]|$)/g,
  /(?<![\p{L}\p{N}])[‘'](?<words>(?:[^‘’'"“”]|(?<=\p{L})[’'](?=\p{L}))+)[’'](?!\p{L})/gu,
  /(?<=\b(?:says?|said|writes?|wrote|states?|stated|adds?|added|declares?|declared|puts? it|words):\s)(?<words>[A-Z][^"“”„«»[\n]+)(?=\[\d)/g,
  /(?<=\b(?:[Ii]n (?:the|his|her|their)(?: own)? words(?: of [^,[\n]{2,40})?|puts? it),\s)(?<words>[^"“”„«»[\n]+)(?=\[\d)/g,
  /(?<!\*)\*(?<words>[^*\s]+ [^*]+)\*(?!\*)(?=[\s.,;:)]*\[\d)/g,
  // A few words in bold are a heading or a term.
  /\*\*(?<words>[^*\s]+(?: [^*\s]+){5,})\*\*(?=[\s.,;:)]*\[\d)/g,
];
/** Other marks that a reader takes for quotation marks. */
const OTHER_MARKS: [RegExp, string][] = [
  [/^\s*```\w*/gm, ''],
  [/&(?:quot|[lr]dquo|bdquo|[lr]aquo|#34|#x22);/gi, '"'],
  [/&(?:apos|[lr]squo|sbquo|#39|#x27);/gi, "'"],
  [/[‹❮❝〝‟「『《〈]/g, '“'],
  [/[›❯❞〞〟」』》〉]/g, '”'],
  [/＂|``|''/g, '"'],
  [/`([^`\n]+)`/g, '“$1”'],
  [/[‚‛]([^‚‛‘’\n]+)[‘’]/g, '‘$1’'],
  [/(?<!\*)\*{3}([^*\n]+)\*{3}(?!\*)/g, '*$1*'],
  [/(?<![\p{L}\p{N}_])_([^_\n]+)_(?![\p{L}\p{N}_])/gu, '*$1*'],
];
const MARKS = String.raw`(?:\s*\[\d+\])+`;
const SENTENCE_END = String.raw`(?<!\b(?:[A-Z]|Mrs?|Dr|St|Rev|Bro|Eld|Prof))[.!?]\s+\p{Lu}`;
const IN_PARENTHESES = String.raw`\([^()]*\)`;
/** Up to the end of the sentence or the next quotation. */
const SAME_SENTENCE = String.raw`(?:${IN_PARENTHESES}|(?!${IN_PARENTHESES}|["“”„«»]|${SENTENCE_END}|\n(?!>))[\s\S])*?`;
const MARKS_AFTER = new RegExp(`^(${SAME_SENTENCE})(${MARKS})`, 'u');
const MARKS_BEFORE = new RegExp(`(?<!["”»][.,;:]?)(${MARKS})(${SAME_SENTENCE})$`, 'u');
/** Fewer, without a source, are a term: the word “grace”. */
const FEWEST_QUOTED = 3;
/** Beside a quotation that stands by itself: its author, book and year. */
const LONGEST_ORIGIN = 15;
const OMISSION = /…|\.{3,}|\[[^\]]*\]/;
/** "[Ann Ames, On Mercy, 1850]" */
const WRITTEN_OUT = /\s*\[([^[\],]+(?:,[^[\],]+){2,})\]/g;

export function createAnswerChecker(sources: readonly AssistantSource[], bible: Bible) {
  const cleaner = createAnswerCleaner(sources.length);
  let held = '';

  function takeParagraphs(): string {
    const end = held.lastIndexOf('\n\n') + 1;
    const whole = held.slice(0, end);
    held = held.slice(end);
    return checkAnswer(whole, sources, bible);
  }

  return {
    add(piece: string): string {
      held += cleaner.add(piece);
      return takeParagraphs();
    },
    end(): string {
      const last = held + cleaner.end();
      held = '';
      return checkAnswer(last, sources, bible);
    },
  };
}

function checkAnswer(written: string, sources: readonly AssistantSource[], bible: Bible): string {
  const check = (paragraph: string) => {
    const plain = OTHER_MARKS.reduce((rest, [mark, usual]) => rest.replace(mark, usual), paragraph);
    const text = checkReferences(nameSources(plain, sources), bible);
    const isSaid = createLookUp(sources, versesNamed(text, bible));
    const checked = QUOTATIONS.reduce(
      (rest, form) => checkQuotations(rest, form, isSaid),
      checkQuotedParagraph(text, isSaid),
    );
    return checked.includes(NOT_FOUND) ? asProse(checked) : checked;
  };
  return written
    .split(/(\n\s*\n)/)
    .map((part, at) => (at % 2 ? part : check(part)))
    .join('');
}

/** A source written out gets its number; one that the answer does not have goes. */
function nameSources(text: string, sources: readonly AssistantSource[]): string {
  return text.replace(WRITTEN_OUT, (_, parts: string) => {
    const words = plainWords(parts);
    const named = sources.find(({ title }) => title && words.includes(plainWords(title)));
    return named ? ` [${named.n}]` : '';
  });
}

function checkReferences(written: string, { verseExists }: Bible): string {
  // Nobody has looked up an address either; without its beginning it is no link.
  const text = written.replace(/\bhttps?:\/\//gi, '');
  const rejected: Span[] = [];
  findScriptureRefs(text, { verseExists, rejected });
  return rejected
    .filter((span) => /(?:\d|\b[ivxlc]+)\s?[:.]\s?\d/.test(textOf(text, span)))
    .sort((a, b) => b.index - a.index)
    .reduce((checked, span) => {
      const after = checked.slice(endOf(span)).replace(new RegExp(`^${MARKS}`), '');
      return `${checked.slice(0, endOf(span))} ${NO_VERSE}${after}`;
    }, text);
}

/**
 * Whether the sources with these numbers have the words; without numbers, those of the writers
 * whom the sentence names, or else any.
 */
type LookUp = (words: string, numbers: readonly number[], sentence?: string) => boolean;

function checkQuotations(text: string, form: RegExp, isSaid: LookUp): string {
  let checked = '';
  let rest = text;
  for (;;) {
    form.lastIndex = 0;
    const found = form.exec(rest);
    if (!found) return checked + rest;
    const words = found.groups?.words ?? '';
    const before = checked + rest.slice(0, found.index);
    const after = rest.slice(found.index + found[0].length);
    // With the last letter, for it may end the sentence.
    const marksAfter = MARKS_AFTER.exec(words.slice(-1) + after);
    const marksBefore = marksAfter ? null : MARKS_BEFORE.exec(before);
    const numbers = numbersIn(marksAfter?.[2] ?? marksBefore?.[1] ?? '');
    const isTerm = numbers.length === 0 && words.split(/\s+/).length < FEWEST_QUOTED;
    if (isTerm || isSaid(words, numbers, sentenceAround(before, words, after))) {
      checked = before + found[0];
      rest = after;
      continue;
    }
    const kept = marksBefore ? before.replace(MARKS_BEFORE, '$2') : before;
    checked = `${kept}${withoutMarks(words)} ${NOT_FOUND}`;
    rest = marksAfter
      ? (words.slice(-1) + after).replace(MARKS_AFTER, '$1').slice(words ? 1 : 0)
      : after;
  }
}

function sentenceAround(before: string, words: string, after: string): string {
  const end = new RegExp(SENTENCE_END, 'gu');
  const start = [...before.matchAll(end)].at(-1)?.index ?? 0;
  const rest = /[.!?]$/.test(words) ? '' : (after.split(end)[0] ?? '');
  // Another quotation has a speaker of its own.
  const [beside = ''] = rest.split(/["“”„«»]/);
  return `${before
    .slice(start)
    .split(/["“”„«»]/)
    .at(-1)} ${beside}`;
}

/** A paragraph that is set as a quotation needs no quotation marks to be one. */
function checkQuotedParagraph(text: string, isSaid: LookUp): string {
  const plain = asProse(text);
  if (plain === text) return text;
  if (/["“„«‘]/.test(plain)) {
    const beside = plain.replace(/["“„«‘][^"”»]*["”»’]/g, '');
    return beside.split(/\s+/).length > LONGEST_ORIGIN ? plain : text;
  }
  const [words = ''] = withoutMarks(plain).split(/\s+[—–-]+\s*(?=[*A-Z\d][^—–]*$)/);
  return isSaid(words, numbersIn(plain)) ? text : `${withoutMarks(plain)} ${NOT_FOUND}`;
}

const asProse = (text: string) => text.replace(/^\s*> ?/gm, '');

function createLookUp(sources: readonly AssistantSource[], verses: string): LookUp {
  const texts = sources.map(({ n, text, title, sectionTitle = '', author = '' }) => ({
    n,
    texts: [text, title, sectionTitle, author].map(plainWords),
  }));
  const named = plainWords(verses);
  /** The books of the writers whom a sentence names. Each of them may quote the Bible. */
  const numbersNamed = (sentence: string) => {
    const said = new Set(sentence.match(/[\p{L}\p{M}]+/gu));
    const isByNamed = ({ author = '' }: AssistantSource) =>
      said.has(/([\p{L}\p{M}]+)\s*(?:\(.*)?$/u.exec(author)?.[1] ?? '');
    const isAnyNamed = sources.some(isByNamed);
    const claimed = sources.filter((each) => each.kind === 'verse' || isByNamed(each));
    return isAnyNamed ? claimed.map(({ n }) => n) : [];
  };
  return (words, marked, sentence = '') => {
    const numbers = marked.length > 0 ? marked : numbersNamed(sentence);
    const parts = words
      .split(OMISSION)
      .map(plainWords)
      .filter((part) => part.trim());
    // Single words from here and there make any sentence.
    if (parts.length > 1 && parts.some((part) => part.trim().split(' ').length < FEWEST_QUOTED))
      return false;
    const claimed = texts.filter(({ n }) => numbers.length === 0 || numbers.includes(n));
    return [named, ...claimed.flatMap((source) => source.texts)].some((text) =>
      hasAll(text, parts),
    );
  };
}

function hasAll(text: string, parts: readonly string[]): boolean {
  let from = 0;
  return parts.every((part) => {
    const at = text.indexOf(part, from);
    from = at + part.length - 1;
    return at >= 0;
  });
}

function versesNamed(text: string, { verseExists, readVerse }: Bible): string {
  const refs = findScriptureRefs(text, { verseExists });
  return refs
    .flatMap(({ book, chapter, verse, rangeEnd }) => {
      const count = Math.min(Number(rangeEnd ?? verse) - Number(verse), 20) + 1;
      const numbers = verse ? Array.from({ length: count }, (_, at) => Number(verse) + at) : [];
      return numbers.map((number) => readVerse(book, Number(chapter), number));
    })
    .join(' ');
}

const numbersIn = (marks: string) => [...marks.matchAll(/\[(\d+)\]/g)].map(([, n]) => Number(n));
const withoutMarks = (text: string) => text.replace(new RegExp(MARKS, 'g'), '');

/** The words alone, each between spaces: editions differ in all else. */
function plainWords(text: string): string {
  const words = text
    .normalize('NFKD')
    .replace(/[\p{M}'’‘\u00ad‐‑-]/gu, '')
    .toLowerCase()
    .match(/[\p{L}\p{N}]+/gu);
  return ` ${words?.join(' ') ?? ''} `;
}
