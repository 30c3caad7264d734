/*
 * Checks the written course as data: its order, the size and length of its lists and texts, what
 * children get to read, its Bible references, and its Greek and Hebrew words. Many of the tests
 * hand a check to faults, which runs it over the whole course and gathers messages, so an empty
 * list means success. Handouts and crosswords are built with the worksheet code itself, so those
 * tests judge the finished sheet and not just the record. The spelling test at the end needs
 * installed content and is skipped without it.
 */
import { hasContent } from '@content/checks/hasContent';
import { findBook } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { RejectedSpan } from '@core/bible/references/scriptureRef';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { expect, test } from 'vitest';
import {
  findGreekBook,
  findHebrewBook,
  GREEK_TEXT,
  HEBREW_TEXT,
  loadGreekChapter,
  loadHebrewChapter,
} from '@/scripture/originalChapters';
import { verseExists } from '@/scripture/verseCounts';
import { loadHebrewLexicon } from '@/shared/lexicon/hebrewLexicon';
import { loadWordNames } from '@/shared/lexicon/wordNames';
import { buildCrosswordClues } from '../worksheets/crosswordClues';
import { layoutCrossword } from '../worksheets/crosswordLayout';
import { buildCharacterHandout } from '../worksheets/handout';
import { CHARACTER_STUDIES } from './characterStudies';
import type { CharacterStudy } from './characterStudy';
import { CROSSWORD_TERM_CLUES } from './crosswordTermClues';
import { type AgeLevel, DIFFICULTY_LEVELS } from './difficultyLevels';
import { NOT_FOR_CHILDREN, shortWords } from './youngest';

const LEVELS = Object.keys(DIFFICULTY_LEVELS) as AgeLevel[];

/** What fails in each study, so that one run names every fault. */
function faults(check: (study: CharacterStudy) => unknown[]): string[] {
  // A check returns a list with one entry per fault, and an empty list when the study passes.
  return CHARACTER_STUDIES.flatMap((study) =>
    check(study).map((fault) => `${study.name}: ${fault}`),
  );
}

/**
 * Both limits are allowed lengths themselves.
 */
function outside(texts: string[], shortest: number, longest: number): string[] {
  return texts.filter(({ length }) => length < shortest || length > longest);
}

/**
 * Flattens the outline into one list: the introduction, the key points, then the applications and
 * questions of the five age groups. Keywords and names stay out, since the callers expect full
 * sentences or key points.
 */
function textsOf({ outline }: CharacterStudy): string[] {
  const { introduction, keyPoints, applicationPoints, discussionQuestions } = outline;
  const graded = [applicationPoints, discussionQuestions].flatMap((lists) => Object.values(lists));
  return [introduction, ...keyPoints, ...graded.flat()];
}

test('the course has a year of weeks, the Old Testament before the New, and nobody twice', () => {
  // Comparing with the full list from 1 to 52 catches a gap, a repeated week and a wrong order at
  // once.
  expect(CHARACTER_STUDIES.map(({ week }) => week)).toEqual(
    Array.from({ length: 52 }, (_, index) => index + 1),
  );
  expect(new Set(CHARACTER_STUDIES.map(({ name }) => name)).size).toBe(52);
  // If the last Old Testament study stands directly before the first New Testament one, the two
  // blocks cannot be mixed. A course without any New Testament study fails too, as the expected
  // index would then be -2.
  const firstOfNew = CHARACTER_STUDIES.findIndex(({ testament }) => testament === 'New');
  expect(CHARACTER_STUDIES.findLastIndex(({ testament }) => testament === 'Old')).toBe(
    firstOfNew - 1,
  );
});

test('every study has enough for a class of each age, and no more than its sheets hold', () => {
  const wrong = faults((study) => {
    const { applicationPoints, discussionQuestions, keyPoints } = study.outline;
    // Each row holds a label, the list, and the smallest and largest size allowed.
    const sizes: [string, unknown[], least: number, most: number][] = [
      ...LEVELS.flatMap((level): [string, unknown[], number, number][] => [
        [`applications for ${level}`, applicationPoints[level], 2, 4],
        [`questions for ${level}`, discussionQuestions[level], 2, 4],
      ]),
      ['key scriptures', study.keyScriptures, 1, 8],
      ['key points', keyPoints, 5, 11],
      ['keywords', study.keywords, 6, 11],
      ['related characters', study.relatedCharacters, 1, 7],
      ['search terms', study.librarySearchTerms, 4, 5],
    ];
    return sizes
      .filter(([, { length }, least, most]) => length < least || length > most)
      .map(([name, { length }]) => `${length} ${name}`);
  });
  expect(wrong).toEqual([]);
});

test('the texts have the length that the cards and worksheets give them', () => {
  // Limits are in characters. Sentences and key points must also be trimmed and end in a full
  // stop, question mark, exclamation mark, closing bracket or double quote. A set smaller than its
  // list means that an entry occurs twice, and the message then shows the whole list.
  const wrong = faults((study) => [
    ...outside([study.name], 3, 24),
    ...outside([study.title], 8, 27),
    ...outside([study.outline.introduction], 69, 139),
    ...outside(study.outline.keyPoints, 14, 65),
    ...outside(study.keywords, 2, 13),
    ...outside(study.librarySearchTerms, 4, 24),
    ...outside(
      [...study.greekTerms, ...study.hebrewTerms].map(({ meaning }) => meaning),
      3,
      27,
    ),
    ...outside([study.memoryVerse.text], 38, 280),
    ...textsOf(study).filter((text) => text !== text.trim() || !/[.?!)"]$/.test(text)),
    ...[study.keywords, study.relatedCharacters, textsOf(study)]
      .filter((list) => new Set(list).size < list.length)
      .map((list) => `twice in ${list}`),
  ]);
  expect(wrong).toEqual([]);
});

test('the youngest find enough short words for their puzzles', () => {
  // The limit is 4, so only words of three or four letters count. Paul's study just passes with
  // "ship", "Saul" and "Luke".
  const longest = DIFFICULTY_LEVELS.preschool.maxWordLength;
  const wrong = faults(({ keywords, relatedCharacters }) => {
    const words = [...keywords, ...relatedCharacters].filter(
      ({ length }) => length >= 3 && length <= longest,
    );
    // The words are wrapped in an outer list so that they make a single fault, even when no word
    // was found.
    return words.length < 3 ? [words] : [];
  });
  expect(wrong).toEqual([]);
});

test('a puzzle asks for one name of a person, not for two in a row', () => {
  // A bracket or a slash in a name marks a second name or an addition, which cannot be filled in
  // as one answer.
  const wrong = faults(({ relatedCharacters }) =>
    relatedCharacters.filter((name) => /[(/]/.test(name)),
  );
  expect(wrong).toEqual([]);
});

test('no clue gives its word away', () => {
  // The clue is put in lower case but the word is not, so the keys of CROSSWORD_TERM_CLUES have to
  // be in lower case for this to find anything. The word may not occur even inside a longer one.
  const telling = Object.entries(CROSSWORD_TERM_CLUES).flatMap(([word, clues]) =>
    Object.values(clues).filter((clue) => clue.toLowerCase().includes(word)),
  );
  expect(telling).toEqual([]);
  // Here a missing clue is a fault as well. The clue is split into whole words, so a short word
  // may still be part of a longer one: "art" would not be given away by "heart".
  const untold = faults(({ week }) =>
    shortWords(week)
      .filter(([word, clue]) => !clue || clue.toLowerCase().split(/\W+/).includes(word))
      .map(([word]) => word),
  );
  expect(untold).toEqual([]);
});

test('every crossword of the youngest has words to cross', () => {
  const level = DIFFICULTY_LEVELS.preschool;
  const wrong = faults((study) => {
    // Counts the words in the finished layout, across and down together, not the clues that went
    // in.
    const { across, down } = layoutCrossword(buildCrosswordClues(study, level), level);
    return across.length + down.length < 3
      ? [[...across, ...down].map(({ answer }) => answer)]
      : [];
  });
  expect(wrong).toEqual([]);
});

/**
 * Stems are matched anywhere and in either case, so "adulter" covers adultery and adulterer alike.
 */
const NOT_FOR_THE_YOUNG =
  /adulter|concubine|harlot|husbands|prostitut|Uriah|gallows|harming|has him killed|kills Sisera/i;
/**
 * The word boundary before "die" lets "soldier" and "obedient" pass while "died" is still caught.
 */
const NOT_FOR_THE_YOUNGEST = /blood|dead|\bdie|kill|slain|slay|stoned|sword|wound/i;

test.each([
  ['preschool', [NOT_FOR_THE_YOUNG, NOT_FOR_THE_YOUNGEST]],
  ['elementary', [NOT_FOR_THE_YOUNG]],
] as const)('a handout for %s says nothing that is not for children', (level, patterns) => {
  // Looks at the handout built for the level, so a study may contain such a point as long as the
  // sheet leaves it out or replaces it.
  const wrong = faults((study) => {
    const sheet = buildCharacterHandout(study, DIFFICULTY_LEVELS[level]);
    const { introduction, keyPoints, applicationPoints, discussionQuestions } = sheet;
    const texts = [introduction, ...keyPoints, ...applicationPoints, ...discussionQuestions];
    return [...texts, sheet.memoryVerse.text].filter((text) =>
      patterns.some((pattern) => pattern.test(text)),
    );
  });
  expect(wrong).toEqual([]);
  // Entries of NOT_FOR_CHILDREN are openings of key points. Each has to fit exactly one point, so
  // rewording a point without its entry fails here and does not pass unnoticed.
  const points = CHARACTER_STUDIES.flatMap(({ outline }) => outline.keyPoints);
  for (const start of NOT_FOR_CHILDREN)
    expect(points.filter((point) => point.startsWith(start))).toHaveLength(1);
});

test('the youngest learn a few words of a verse, in the words of the KJV', () => {
  // Counts the words on the preschool handout, where 2 to 15 are allowed, not those of the study's
  // full memory verse.
  const wrong = faults((study) => {
    const { text } = buildCharacterHandout(study, DIFFICULTY_LEVELS.preschool).memoryVerse;
    const { length } = text.split(' ');
    return length < 2 || length > 15 ? [text] : [];
  });
  expect(wrong).toEqual([]);
});

test('every reference exists', () => {
  const wrong = faults((study) => {
    const { keyScriptures, memoryVerse, outline } = study;
    // Takes the reference from the brackets that end a key point: "Saul keeps the clothes of the
    // killers (Acts 7:58; 22:20)" gives "Acts 7:58; 22:20". A point without one is passed on whole
    // and so turns up as a fault.
    const cited = outline.keyPoints.map((point) => point.match(/\(([^()]+)\)$/)?.[1] ?? point);
    const places = [...keyScriptures, memoryVerse.ref, ...cited];
    return [...places.filter((place) => !passageExists(place)), ...missingPlaces(textsOf(study))];
  });
  expect(wrong).toEqual([]);
});

function missingPlaces(texts: string[]): string[] {
  return texts.flatMap((text) => {
    // findScriptureRefs fills this list through its options; its return value is not used.
    const rejected: RejectedSpan[] = [];
    findScriptureRefs(text, { verseExists, rejected });
    // "As John did." looks like a chapter in Roman numerals.
    return rejected
      .map(({ index, length }) => text.slice(index, index + length))
      .filter((place) => /\d/.test(place));
  });
}

/** "Psalm 51", "Acts 16:31", "John 11:25-26", "Genesis 3:21, 23", "Numbers 13:1-14:38" */
function passageExists(place: string): boolean {
  // "2 Corinthians 11:25" splits into "2 Corinthians", "11" and "25"; "Psalm 51" has no verses.
  // Text that does not fit leaves all three empty.
  const [, name = '', chapter = '', verses = ''] = place.match(/^(.+?) (\d+)(?::(.+))?$/) ?? [];
  const book = name === 'Psalm' ? 'Psalms' : name;
  // The name must equal the one findBook gives back, so an abbreviation that it may understand is
  // still refused.
  if (findBook(book)?.name !== book) return false;
  if (!verses) return verseExists(book, chapter);
  let current = chapter;
  let previous = 0;
  // For "Numbers 13:1-14:38" the parts are "1" and "14:38". The first is read in chapter 13; the
  // second moves on to chapter 14 and starts counting verses afresh.
  return verses.split(/[-,;] ?/).every((part) => {
    // Reversed, the verse comes first, and newChapter is undefined when a part names no chapter.
    const [verse = '', newChapter] = part.split(':').reverse();
    if (newChapter) previous = 0;
    // Verses must rise strictly within a chapter and chapters may not go back, so "21-21" and "23,
    // 21" both fail.
    const isForward = Number(newChapter ?? current) >= Number(current) && Number(verse) > previous;
    current = newChapter ?? current;
    previous = Number(verse);
    return isForward && verseExists(book, current, verse);
  });
}

test('a memory verse has the words of the KJV, and a long one is shortened', () => {
  const textOf = (ref: string) =>
    CHARACTER_STUDIES.find(({ memoryVerse }) => memoryVerse.ref === ref)?.memoryVerse.text;
  expect(textOf('1 John 4:8')).toBe('He that loveth not knoweth not God; for God is love.');
  expect(textOf('John 11:25-26')).toMatch(/^Jesus said unto her, .* Believest thou this\?$/);
  // Words 11 to 18 and those from 46 on are kept, counted from zero. The mark after "serve" gives
  // way to the three dots.
  expect(textOf('Joshua 24:15')).toBe(
    'choose you this day whom ye will serve... but as for me and my house, we will serve the LORD.',
  );
});

// The test needs both lexicons and both original texts, so it runs only where hasContent finds
// them.
test.runIf(
  hasContent(
    '/lexicon/hebrew-lexicon-master.json',
    '/data/lexicon-greek.json',
    HEBREW_TEXT.path,
    GREEK_TEXT.path,
  ),
)(
  'a Greek or Hebrew word is spelt as in the lexicon, under its number, or as its passage has it',
  async () => {
    const greek = (await loadWordNames('greek')) ?? {};
    const { lexicon: hebrew } = await loadHebrewLexicon();
    // The Greek names are keyed by four digits: "G803" is looked up as "G0803".
    const greekOf = (key: string) => greek[`G${key.slice(1).padStart(4, '0')}`];
    const wrong: string[] = [];
    for (const { name, keyScriptures, greekTerms, hebrewTerms } of CHARACTER_STUDIES) {
      const terms = [
        ...greekTerms.map((term) => ({ ...term, text: term.greek })),
        ...hebrewTerms.map((term) => ({ ...term, text: term.hebrew })),
      ];
      // Each number of a Greek term must share its first four letters with some word of the
      // transliteration. A number without an entry becomes "?", which matches nothing and is
      // reported.
      for (const { transliteration, strongs } of greekTerms)
        for (const key of strongs.split('+'))
          if (!hasStem(transliteration, greekOf(key)?.transliteration ?? '?', 4))
            wrong.push(`${name}: ${transliteration}`);
      const inPassages = await originalWords(keyScriptures);
      for (const { text, strongs } of terms) {
        // The Hebrew lexicon is asked first, then the Greek one. "H1368+H2428" gives two words, in
        // the order of the numbers.
        const names = strongs
          .split('+')
          .map((key) => pointedHebrew(hebrew[key]?.hebrew ?? greekOf(key)?.lemma ?? '?'));
        // A term passes if it equals the lexicon's words joined by spaces. Otherwise every lexicon
        // word must share its first two letters with a word of the term, and every word of the
        // term must occur in the chapters cited, which allows inflected forms.
        const isRight =
          names.join(' ') === text.normalize() ||
          (names.every((word) => hasStem(text, word, 2)) &&
            text.split(' ').every((word) => inPassages.has(word.normalize())));
        if (!isRight) wrong.push(`${name}: ${text}, ${names.join(' ')}`);
      }
    }
    expect(wrong).toEqual([]);
  },
);

async function originalWords(places: string[]): Promise<Set<string>> {
  // Only book and chapter are kept, so "Acts 9:1-22" brings in the words of the whole chapter.
  const chapters = places.map((place) => place.match(/^(.+?) (\d+)/)?.slice(1) ?? []);
  const words = await Promise.all(
    chapters.map(async ([book = '', chapter = '']) => {
      // A book that is not found in one language gives no chapter there and adds no words. Greek
      // chapters are lists of verses themselves, while Hebrew ones hold theirs under verses.
      const greek = findGreekBook(book) && (await loadGreekChapter(book, chapter));
      const hebrew = findHebrewBook(book) && (await loadHebrewChapter(book, chapter));
      return [...(greek ?? []), ...(hebrew?.verses ?? [])].flatMap((verse) => verse.words);
    }),
  );
  return new Set(words.flat().map(({ t }) => pointedHebrew(t)));
}

/** Whether a word of the phrase begins as the lexicon's word does. Accents and points may differ. */
function hasStem(phrase: string, word: string, letters: number): boolean {
  // NFD separates letters from their marks, which are then removed: "sōphronismos" is compared as
  // "sophronismos", and Hebrew vowel points drop out in the same way.
  const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  return plain(phrase)
    .split(' ')
    .some((part) => part.startsWith(plain(word).slice(0, letters)));
}
