/**
 * While an answer is checked, one character stands for each of its references: it ends no sentence,
 * looks like no name, and a pattern can ask for it.
 */
import { books } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { type Citation, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { findPassages, findSaidPassages } from '@core/search/passages';
import { ordinalNumber, SPELLED_ORDINAL } from '@core/search/spellNumbers';
import { cutAtSpans, endOf, textOf } from '@core/text/spans';
import type { Bible } from '../../content/followBible';

const FIRST = 0xe000;
/** For patterns: that character, and several of them. */
export const REFERENCE = '[\ue000-\uf8ff]';
export const REFERENCES = String.raw`${REFERENCE}(?:(?:[\s,;&–-]|and)*${REFERENCE})*`;
/** What may follow: "(KJV)" */
export const VERSION = String.raw`(?:,?\s*\(?[A-Z]{2,9}\)?)?`;

const HAS_TEXT = new RegExp(String.raw`\p{L}|${REFERENCE}`, 'u');
export const hasText = (text: string) => HAS_TEXT.test(text);

/** In a table, a cell with a clause of its own has its own reference. */
const OTHER_CELL = /(?<=\|)(?:[^|\n\p{L}]*\p{L}+(?!\p{L})){3}[^|\n]*(?=\|)/gu;
const EACH = new RegExp(REFERENCE, 'g');
export const withoutOthersReferences = (row: string) =>
  row.replace(OTHER_CELL, (cell) => cell.replace(EACH, ''));

const VERSES = String.raw`\d+(?:(?:[-–]| to )\d+)?(?:(?:,? and|,| &) \d+(?:[-–]\d+)?(?![\d:]))*`;
/** "Its fourth verse", "the psalm's opening verse" */
const COUNTED = String.raw`(?:[Tt]he|[Ii]ts|[Pp]salm[’']s) (?<count>${SPELLED_ORDINAL}|\d+(?:st|nd|rd|th)|opening) verse\b`;
/** "The next verse", "the verse before" */
const BESIDE = String.raw`[Tt]he (?:next|following|previous|preceding) verse\b|[Tt]he verse (?:after|before)\b`;
/**
 * "Verse 16 of John 3", "Romans chapter 6, verse 4" and then "chapter 8", "v. 5", "verses 5 and 7", "and 8:1"
 * or "- 8:1": forms in which a text has no links. Worship begins at 9:30.
 */
const SPELLED_OUT = new RegExp(
  `(${[
    String.raw`\b(?:${COUNTED.replace('?<count>', '?:')}|${BESIDE})`,
    String.raw`\b[Vv]erses? \d+(?:[-–]\d+)? (?:of|in) (?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+ \d+(?!:)`,
    String.raw`(?:\b(?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+,? chapter|\b[Cc]hapter) \d+(?:,? (?:and )?verses? ${VERSES}|(?! of))\b`,
    String.raw`\bvv?\.\s?\d+(?:[-–]\d+)?`,
    // What a man writes on a verse isn't the verse, and a song has its own.
    String.raw`(?<!\b(?:[Oo]n|[Ss]ing) )\b[Vv]erses? ${VERSES}`,
    // “Neither cold nor hot” (3:15)
    String.raw`(?<=["”][.,]? \()\d+:\d+(?:[-–]\d+)?(?=\))`,
    String.raw`(?:(?<=\d (?:and|&) |\((?:ch\. )?)\d+:(?!(?:00|15|30|45)\b)\d+(?:[-–]\d+)?|(?<=(?:^|\n)[^\p{L}\n]*)\d+:\d+(?:[-–]\d+)?(?=[*_)]*(?:\s*[—–:“"(]|\s-\s)))`,
  ].join('|')})`,
  'u',
);
const IS_COUNTED = new RegExp(`^${COUNTED}`, 'u');
const IS_BESIDE = new RegExp(`^(?:${BESIDE})`, 'u');
/** "To the Corinthians" may be either letter. */
const withoutNumber = (book: string) => book.replace(/^\d /, '');
const BOOK = new RegExp(
  String.raw`\b(?:${books.map(({ name }) => withoutNumber(name)).join('|')})\b`,
  'g',
);
/** Their verses are none of the Bible. */
const SONG = /\b(?:song|hymn|carol|poem|lyrics)\b/i;

export function createHiddenReferences(bible: Bible, question: string) {
  const isSong = SONG.test(question);
  /** "In Philippians Paul writes" */
  const booksNamed = new Set<string>();
  const hidden: { refs: Citation[]; text: string; likely: Citation[] }[] = [];
  const at = (character: string) => hidden[character.charCodeAt(0) - FIRST];

  /** Of those that may be meant by "v. 4", `likely` are the ones that surely are. */
  function hide(text: string, refs: Citation[], likely = refs): string {
    if (refs.length === 0) return text;
    hidden.push({ refs, text, likely });
    return String.fromCharCode(FIRST + hidden.length - 1);
  }

  function hideUsual(text: string): string {
    const written = findScriptureRefs(text, bible)
      // "We read in Genesis 22:", and a list below it
      .filter((ref) => !textOf(text, ref).includes('\n'))
      .map((ref) => ({ ...ref, refs: [ref] }));
    // "The twenty-third Psalm"
    const said = findSaidPassages(text)
      .filter((it) => written.every((ref) => endOf(ref) <= it.index || endOf(it) <= ref.index))
      .map(({ passages, ...span }) => ({
        ...span,
        refs: passages.flatMap((it) => findScriptureRefs(formatScriptureRef(it), bible)),
      }));
    return cutAtSpans(
      text,
      [...written, ...said].sort((a, b) => a.index - b.index),
    )
      .map((piece) => (typeof piece === 'string' ? piece : hide(textOf(text, piece), piece.refs)))
      .join('');
  }

  /** The verse right after or before the one that was named last. */
  function besideLast(text: string): Citation[] {
    const { book, chapter, verse, commaVerse, rangeEnd } = hidden.at(-1)?.refs.at(-1) ?? {};
    if (!verse) return [];
    const isAfter = /next|following|after/.test(text);
    const number = isAfter ? Number(rangeEnd ?? commaVerse ?? verse) + 1 : Number(verse) - 1;
    return findScriptureRefs(`${book} ${chapter}:${number}`, bible);
  }

  /** After "Compare Philippians 4:19" a "v. 4" may be of any chapter that was named. */
  const chaptersMeant = () => [
    ...books
      .filter(({ name, chapters }) => chapters === 1 && booksNamed.has(name))
      .map(({ name }) => `${name} 1`),
    ...hidden.flatMap(({ refs }) => refs).map((it) => `${it.book} ${it.chapter}`),
  ];
  const booksMeant = () => [
    ...books
      .filter(({ name }) => booksNamed.has(withoutNumber(name)))
      .map(({ name }) => `${name} `),
    ...hidden.flatMap(({ refs }) => refs).map(({ book }) => `${book} `),
  ];

  function hideSpelledOut(text: string): string {
    if (isSong && /\bverse/i.test(text)) return text;
    if (IS_BESIDE.test(text)) return hide(text, besideLast(text));
    const count = IS_COUNTED.exec(text)?.groups?.count;
    const usual = (count ? `verse ${ordinalNumber(count) || 1}` : text)
      .replace(/^[Vv]erses? (\S+) (?:of|in) (.+)/, '$2:$1')
      .replace(/,? ?\b[Cc]hapter /, ' ')
      .replace(/\D*\b[Vv](?:v?\.|erses?)\s*/, ':')
      .replace(/,? and|&/g, ',')
      .replace(' to ', '-')
      .trim();
    const hasBook = /\p{L}/u.test(usual);
    const places = hasBook ? [''] : usual.startsWith(':') ? chaptersMeant() : booksMeant();
    const found = [...new Set(places)].map((place) => findScriptureRefs(place + usual, bible));
    const named = hidden.flatMap(({ refs }) => refs);
    // Where two chapters were named, "v. 4" may be of either.
    const isOne = new Set(named.map((it) => `${it.book} ${it.chapter}`)).size === 1;
    const last = isOne ? named[0] : undefined;
    const isMeant = ([ref]: Citation[]) =>
      ref?.book === last?.book && (!usual.startsWith(':') || ref?.chapter === last?.chapter);
    // "In chapter 3" names no book.
    if (hasBook && found.flat().length === 0 && /^\p{Lu}\S* chapter/u.test(text))
      return text.replace(/chapter.*/, hideSpelledOut);
    return hide(text, found.flat(), hasBook ? found.flat() : (found.find(isMeant) ?? []));
  }

  function hidePlain(text: string): string {
    for (const [name] of text.matchAll(BOOK)) booksNamed.add(name);
    return hideUsual(text);
  }

  function refsIn(text: string): Citation[] {
    return [...text.matchAll(EACH)].flatMap(([character]) => at(character)?.refs ?? []);
  }

  return {
    hide: (text: string) =>
      text
        // The text's own would be shown as references.
        .replace(EACH, '')
        .split(SPELLED_OUT)
        .map((part, index) => (index % 2 ? hideSpelledOut(part) : hidePlain(part)))
        .join(''),
    show: (text: string) => text.replace(EACH, (character) => at(character)?.text ?? ''),
    /** With "Romans 8:28" for its "verse 28". */
    writeOut: (text: string) =>
      text.replace(EACH, (character) => {
        const { text: written = '', refs = [] } = at(character) ?? {};
        return findPassages(written).length > 0 ? written : refs.map(formatScriptureRef).join('; ');
      }),
    refsIn,
    /** Of each reference the verse that is meant: one of those that are `known`, if it may be. */
    likelyRefsIn: (text: string, known: readonly string[] = []) =>
      [...text.matchAll(EACH)].flatMap(([character]) => {
        const { refs = [], likely = [] } = at(character) ?? {};
        const meant = refs.filter((ref) => known.includes(formatScriptureRef(ref)));
        return meant.length > 0 ? meant : likely;
      }),
  };
}
