/**
 * While an answer is checked, one character stands for each of its references: it ends no sentence,
 * looks like no name, and a pattern can ask for it.
 */
import { books, ONE_CHAPTER_BOOKS } from '@core/bible/books';
import { NUMBERED_BOOK } from '@core/bible/references/bookNames';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { type Citation, formatScriptureRef } from '@core/bible/references/scriptureRef';
import {
  findPassages,
  findSaidPassages,
  type Passage,
  passagesOf,
  readBookName,
} from '@core/search/passages';
import {
  numberSpelled,
  ordinalNumber,
  SPELLED_NUMBER,
  SPELLED_ORDINAL,
} from '@core/search/spellNumbers';
import { plainWords } from '@core/text/plainWords';
import { cutAtSpans, endOf, type Span, spanOf, textOf } from '@core/text/spans';
import type { Bible } from '../../../content/followBible';
import { NO_VERSE } from '../finding';

const FIRST = 0xe000;
/** For patterns: that character, and several of them. */
export const REFERENCE = '[\ue000-\uf8ff]';
export const REFERENCES = String.raw`${REFERENCE}(?:(?:[\s,;&–-]|and)*${REFERENCE})*`;
/** What may follow: "(KJV)" */
export const VERSION = String.raw`(?:,?\s*\(?[A-Z]{2,9}\)?)?`;

const HAS_TEXT = new RegExp(String.raw`\p{L}|${REFERENCE}`, 'u');
export const hasText = (text: string) => HAS_TEXT.test(text);

const EACH = new RegExp(REFERENCE, 'g');

const NUMBER = String.raw`(?:\d+|${SPELLED_NUMBER})`;
const VERSES = String.raw`${NUMBER}(?:(?:[-–]| to )${NUMBER})?(?:(?:,? and|,| &) ${NUMBER}(?:[-–]\d+)?(?![\d:]))*`;
/** "Read the verse three times" */
const NO_COUNT = String.raw`(?:(?=\p{L}+ \d)|(?<!\b(?:[Aa]n?|[Ee]ach|[Ee]very|[Hh]er|[Hh]is|[Ii]ts|[Mm]y|[Oo]ne|[Oo]ur|[Tt]h(?:at|e|eir|ese|is|ose)|[Yy]our)(?: \p{L}+)? ))`;
/** "Its fourth verse", "the psalm's opening verse" */
const COUNTED = String.raw`(?:[Tt]he|[Ii]ts|[Pp]salm[’']s) (?<count>${SPELLED_ORDINAL}|\d+(?:st|nd|rd|th)|opening) verse\b`;
/** "The next verse", "the verse before" */
const BESIDE = String.raw`[Tt]he (?:next|following|previous|preceding) verse\b|[Tt]he verse (?:after|before)\b`;
/** Of a line, or of a cell */
const AT_START = String.raw`(?<=^[^\p{L}\p{N}]*)`;
/** "(8:1)", "In 8:1", "- 8:1", "13 Forbearing one another", "¹³ Forbearing one another", but not "1) Forbear" */
const NUMBERS = String.raw`(?:(?<=\b(?:and|but) )(?=\d+:\d+,?\s["“])|(?<=[.;!?]\s+)(?=\d+:\d+(?:\s[–—-]\s|:\s))|(?<=\d (?:and|&) |\((?:ch\. )?|\b(?:[Ii]n|[Ll]ook at|[Oo]f|[Rr]ead|[Ss]ee|cf\.) )|${AT_START})\d+:\d+(?:[-–]\d+(?::\d+)?)?(?!:?\d)|${AT_START}(?:(?!${NUMBERED_BOOK}(?!\p{L}))(?:\d{1,3}(?=[*_]*(?::|\s[–—-])?\s+["“]?\p{L})|(?<=\()\d{1,3}(?=\)[*_]*\s+["“]?\p{L})))|(?<!\S)[⁰¹²³⁴-⁹]+(?=\s*["“]?\p{L})`;
/** "First letter of the apostle John", "Lamentations of Jeremiah": they end in another book's name. */
const LONG_NAME = String.raw`(?:(?:[1-3]|I{1,3}|[Ff]irst|[Ss]econd|[Tt]hird) (?:[Ee]pistle|[Ll]etter|[Bb]ook) (?:of|to)(?: the)?(?: [Aa]postle)?|(?:Revelation|Lamentations) of) \p{Lu}\p{Ll}+`;
/**
 * "Romans chapter 6, verse 4" and then "chapter eight", "v. 5", "verses 5 and 7", "and 8:1"
 * or "- 8:1": forms in which a text has no links.
 */
const SPELLED_OUT = new RegExp(
  [
    String.raw`\b(?:${COUNTED.replace('?<count>', '?:')}|${BESIDE})`,
    String.raw`(?:\b(?:${LONG_NAME}|(?:(?:[1-3]|I{1,3}|First|Second|Third) )?\p{Lu}\p{Ll}+),? chapter|${NO_COUNT}\b[Cc]hapter) ${NUMBER}(?:,? (?:and )?verses? ${VERSES}|(?! of))\b`,
    String.raw`\b(?:[1-3] )?\p{Lu}\p{Ll}+ \d+ (?:to|through) \d+(?!:?\d)`,
    String.raw`\bvv?\.?\s?\d+(?:[-–]\d+)?(?!\.?\d)`,
    // What a man writes on a verse isn't the verse, and a song has its own.
    String.raw`(?<!\b(?:[Oo]n|[Ss]ing) )${NO_COUNT}\b[Vv]erses? ${VERSES}`,
    NUMBERS,
  ].join('|'),
  'gu',
);
const IS_COUNTED = new RegExp(`^${COUNTED}`, 'u');
const IS_BESIDE = new RegExp(`^(?:${BESIDE})`, 'u');
const EACH_SPELLED = new RegExp(SPELLED_NUMBER, 'g');
/** Worship begins at 9:30. Such a number, or a bare one, must have words of its verse beside it. */
const MAY_BE_TIME = /^\d{1,2}:(?:00|15|30|45)\b/;
const BEGINS_WITH_WORD = /^(?:[*_)]*|[*_]*(?::|\s[–—-]))\s+["“]?\p{L}/u;
const IS_RAISED = /^[⁰¹²³⁴-⁹]/;
/** So many words on end tell which verse a line has; one run alone, such as "of the LORD", may be chance. */
const [RUN, FEWEST_RUNS] = [3, 2];
const BEGINS_WITH_REFERENCE = new RegExp(String.raw`^[^\p{L}\p{Co}]*${REFERENCE}`, 'u');

const withoutNumber = (book: string) => book.replace(/^\d /, '');
const BOOK = new RegExp(
  String.raw`\b(?:(?:[1-3]|I{1,3}|First|Second|Third) )?(?:${books.map(({ name }) => withoutNumber(name)).join('|')}|Psalm)\b`,
  'g',
);
/** "To the Corinthians" may be either letter. */
const booksIn = (text: string): string[] =>
  [...text.matchAll(BOOK)].flatMap(([written]) => {
    const all = books.filter(({ name }) => withoutNumber(name) === written);
    return all.length > 0 ? all.map(({ name }) => name) : (readBookName(written) ?? []);
  });
/** What a line has that only names a place: "**Psalm 67**, KJV" */
const EACH_NAME = new RegExp(String.raw`${BOOK.source}|\b[A-Z]{2,9}\b`, 'g');
const BESIDE_REFERENCE = new RegExp(String.raw`${REFERENCE}[\s,(]*$`, 'u');
const HEADS_LINES = /^\s*(?:#|\*\*[^*]+\*\*\s*$)/;
/** Their verses are none of the Bible. */
const SONG = /\b(?:song|hymn|carol|poem|lyrics)\b/i;

/** "[1] John 11:35" is no letter of John, but a note, and so is "Day 1 John 3:16". Some count a last verse more in 3 John. */
export const withPlainNumbers = (text: string): string =>
  text
    .replace(/\[(\d)\]/g, '($1)')
    .replace(NUMBER_OF_DAY, '·')
    .replace(OTHER_BOOK, (name) => '·'.repeat(name.length))
    .replace(/(?<=\b3 John (?:1:)?)15\b/g, '14');
/** "The Acts of John 1:1", "the Letter of Jeremiah 1:5" */
const OTHER_BOOK =
  /\b(?:(?:Acts|Apocalypse|Ascension|Assumption|Prayer|Testament) of \p{Lu}\p{Ll}+|(?:Letter|Epistle) of Jeremiah)(?= \d)/gu;
const NUMBER_OF_DAY =
  /(?<=\b(?:Card|Day|Lesson|Part|Point|Question|Session|Step|Week) )\d(?= John \d)/g;

/** "Psalm 22:1, Douay-Rheims", "Vulgate, Ps. 22:1" */
const VULGATE = String.raw`(?:Douay|Vulgate|Vulg\b|Vg\b)`;
const VULGATE_BEFORE = new RegExp(String.raw`\b${VULGATE}[-\p{L}]*[,:]? ?\(?$`, 'u');
const VULGATE_AFTER = new RegExp(String.raw`^,? ?\(?(?:in the )?${VULGATE}`, 'u');
const isOfVulgate = (text: string, ref: Citation & Span) =>
  ref.book === 'Psalms' &&
  (VULGATE_BEFORE.test(text.slice(0, ref.index)) || VULGATE_AFTER.test(text.slice(endOf(ref))));

/** Its psalms 9 and 113 are two here, and two of its own are 116 and 147. */
function asCountedHere(ref: Citation): Citation {
  const psalm = Number(ref.chapter);
  const isSame = psalm < 10 || psalm > 146;
  return { ...ref, chapter: `${isSame ? psalm : psalm === 114 ? 116 : psalm + 1}` };
}

/** Of a longer range, such as "Genesis 1-50", nothing is looked for in each chapter. */
const MOST_CHAPTERS = 8;

export function createHiddenReferences(bible: Bible, question: string) {
  const isSong = SONG.test(question);
  /** All that was read so far, and the last of it that heads what follows: "**Haggai**", "Psalm 67" */
  let [above, heading] = ['', ''];
  /** The chapter or the book whose verses stand with their numbers in the lines right above */
  let numbered = '';
  /** The first row of the table that is read: its cells may head their columns. */
  let columns: string[] = [];
  const hidden: { refs: Citation[]; text: string; likely: Citation[] }[] = [];
  const at = (character: string) => hidden[character.charCodeAt(0) - FIRST];

  /** Of those that may be meant by "v. 4", `likely` are the ones that surely are. */
  function hide(text: string, refs: Citation[], likely = refs): string {
    if (refs.length === 0) return text;
    hidden.push({ refs: refs.flatMap(apart), text, likely: likely.flatMap(apart) });
    return String.fromCharCode(FIRST + hidden.length - 1);
  }

  /** "Matthew 5:5, 9" are two places, "5:5, 6" is one, and "Matthew 5-7" has three chapters. */
  function apart(ref: Citation): Citation[] {
    const { verse, commaVerse } = ref;
    if (verse && Number(commaVerse) === Number(verse) + 1) return [ref];
    const passages = passagesOf(ref);
    return passages.length > MOST_CHAPTERS ? [] : passages.map(asCitation);
  }

  function asCitation({ book, chapter, verse, rangeEnd }: Passage): Citation {
    let end = rangeEnd;
    while (end && !bible.verseExists(book, chapter, end)) end -= 1;
    const numbers = { verse: verse ? `${verse}` : null, rangeEnd: end ? `${end}` : null };
    return { book, chapter: `${chapter}`, commaVerse: null, ...numbers };
  }

  function hideUsual(text: string): string {
    const refs = findScriptureRefs(withPlainNumbers(text), { ...bible, listsChapters: true })
      // Of "3 John 3:16", which is none, the end looks like one.
      .filter((ref) => !text.startsWith(` ${NO_VERSE}`, endOf(ref)));
    return cutAtSpans(text, refs)
      .map((piece) =>
        typeof piece === 'string'
          ? piece
          : hide(textOf(text, piece), [isOfVulgate(text, piece) ? asCountedHere(piece) : piece]),
      )
      .join('');
  }

  /** "The twenty-third Psalm", but not "mark one" */
  const findSaid = (text: string) =>
    findSaidPassages(text)
      .filter((it) => /\p{Lu}|psalm/u.test(textOf(text, it)))
      .map(({ passages, ...span }) => ({
        ...span,
        refs: passages.flatMap((it) => findScriptureRefs(formatScriptureRef(it), bible)),
      }));

  /** "The next verse" may follow any that was named, and most often the last, or the first of a passage. */
  function besideNamed(text: string): Citation[] {
    const isAfter = /next|following|after/.test(text);
    return hidden
      .flatMap(({ refs }) => refs.slice(-1))
      .toReversed()
      .flatMap(({ book, chapter, verse, commaVerse, rangeEnd }) => {
        const [first, last] = [Number(verse), Number(rangeEnd ?? commaVerse ?? verse)];
        const within = Array.from({ length: last - first }, (_, at) => last - at);
        const numbers = isAfter ? [last + 1, ...within] : [first - 1];
        return verse
          ? numbers.flatMap((it) => findScriptureRefs(`${book} ${chapter}:${it}`, bible))
          : [];
      });
  }

  /** The chapters, or the books, that a text names. */
  function placesIn(text: string, isChapter: boolean) {
    const named = booksIn(text);
    const refs = refsIn(text);
    return isChapter
      ? {
          named: named.filter((it) => ONE_CHAPTER_BOOKS.has(it)).map((it) => `${it} 1`),
          cited: refs.map((it) => `${it.book} ${it.chapter}`),
        }
      : { named: named.map((it) => `${it} `), cited: refs.map(({ book }) => `${book} `) };
  }

  /** That whose verse has most of a line's words, if any has some on end. */
  function mostAlike<Found extends { refs: Citation[] }>(line: string, found: readonly Found[]) {
    const words = plainWords(line).trim().split(' ');
    const runs = words
      .slice(Math.min(RUN, words.length) - 1)
      .map((_, at) => ` ${words.slice(at, at + RUN).join(' ')} `);
    const sharedWith = ({ refs: [ref] }: Found) => {
      if (!ref?.verse) return 0;
      const [chapter, verse] = [Number(ref.chapter), Number(ref.verse)];
      const verses = bible.readVersions(ref.book, chapter, verse, verse).map(plainWords);
      return runs.filter((run) => verses.some((it) => it.includes(run))).length;
    };
    return found
      .map((it) => ({ ...it, shared: sharedWith(it) }))
      .filter(({ shared }) => shared >= Math.min(FEWEST_RUNS, runs.length))
      .sort((one, other) => other.shared - one.shared)[0];
  }

  function hideSpelledOut(
    text: string,
    before: string,
    after: string,
    line: string,
    column: string,
  ): string {
    if (isSong && /\bverse/i.test(text)) return text;
    if (IS_BESIDE.test(text)) {
      const refs = besideNamed(text);
      return hide(text, refs, refs.slice(0, 1));
    }
    const count = IS_COUNTED.exec(text)?.groups?.count;
    const usual = (count ? `verse ${ordinalNumber(count) || 1}` : text)
      .normalize('NFKC')
      .replace(EACH_SPELLED, (words) => `${numberSpelled(words)}`)
      .replace(/ [Aa]postle\b/, '')
      .replace(/,? ?\b[Cc]hapter /, ' ')
      .replace(/\D*\b[Vv](?:v?\.?|erses?)\s*(?=\d)/, ':')
      .replace(/^\d+$/, ':$&')
      .replace(/,? and|&/g, ',')
      .replace(/ (?:to|through) /, '-')
      .trim();
    const read = (place: string) => findScriptureRefs(place + usual, bible);
    if (/\p{L}/u.test(usual)) {
      const refs = read('');
      // "In chapter 3" names no book.
      return refs.length === 0 && /^\p{Lu}\S* chapter/u.test(text)
        ? text.replace(/chapter.*/, (rest) => hideSpelledOut(rest, before, after, line, column))
        : hide(text, refs);
    }
    const isChapter = usual.startsWith(':');
    const { named, cited } = placesIn(above + before, isChapter);
    const found = [...new Set([...named, ...cited])]
      .map((place) => ({ place, refs: read(place) }))
      .filter(({ refs }) => refs.length > 0);
    const alike = mostAlike(line.replace(text, ' '), found);
    const isBare = /^\d/.test(text) && BEGINS_WITH_WORD.test(after);
    // “Neither cold nor hot” (3:15)
    const isTime = MAY_BE_TIME.test(text) && !/["”][.,]? \($/.test(before);
    if (isBare || IS_RAISED.test(text) || isTime) {
      const verse = alike ?? found.find(({ place }) => place === numbered);
      numbered = verse?.place ?? '';
      return verse ? hide(text, verse.refs) : text;
    }
    const beside = BESIDE_REFERENCE.exec(before)?.[0] ?? '';
    const ofHeading = placesIn(refsIn(column).length > 0 ? column : heading, isChapter);
    const isMeant = [
      placesIn(beside, isChapter).cited,
      placesIn(before, isChapter).cited,
      ofHeading.cited,
      // After "Compare Philippians 4:19" a "v. 4" may be of any chapter that was named.
      [...cited, ...ofHeading.named],
    ]
      .map((places) => new Set(places))
      .find(({ size }) => size === 1);
    const likely =
      alike ?? (found.length === 1 ? found[0] : found.find((it) => isMeant?.has(it.place)));
    return hide(
      text,
      found.flatMap(({ refs }) => refs),
      likely?.refs ?? [],
    );
  }

  /** Of a line or a cell of a table */
  function hideCell(text: string, line: string, column = ''): string {
    const usual = findScriptureRefs(withPlainNumbers(text), bible);
    const spelledOut = [...text.matchAll(SPELLED_OUT)]
      .map((it) => ({ ...spanOf(it), refs: null }))
      // "Matt. v. 3" is in chapter 5.
      .filter((it) => !usual.some((ref) => ref.index < it.index && endOf(ref) >= endOf(it)));
    const hiddenText = cutAtSpans(text, [...findSaid(text), ...spelledOut]).reduce<string>(
      (before, piece) => {
        if (typeof piece === 'string') return before + hideUsual(piece);
        const written = textOf(text, piece);
        return (
          before +
          (piece.refs
            ? hide(written, piece.refs)
            : hideSpelledOut(written, before, text.slice(endOf(piece)), line, column))
        );
      },
      '',
    );
    above += `${hiddenText}\n`;
    if (hasText(text) && !BEGINS_WITH_REFERENCE.test(hiddenText)) numbered = '';
    const isOnlyName = hasText(text) && !/\p{L}/u.test(hiddenText.replace(EACH_NAME, ''));
    if (isOnlyName || HEADS_LINES.test(line)) heading = hiddenText;
    return hiddenText;
  }

  function hideLine(line: string): string {
    const cells = line.split('|');
    const hiddenCells = cells.map((cell, at) => hideCell(cell, line, columns[at]));
    if (cells.length === 1) columns = [];
    else if (columns.length === 0) columns = hiddenCells;
    return hiddenCells.join('|');
  }

  function refsIn(text: string): Citation[] {
    return [...text.matchAll(EACH)].flatMap(([character]) => at(character)?.refs ?? []);
  }

  return {
    hide: (text: string) =>
      text
        // The text's own would be shown as references.
        .replace(EACH, '')
        .split('\n')
        .map(hideLine)
        .join('\n'),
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
