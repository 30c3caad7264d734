/*
 * Turns a character study into clues and answers for a crossword at one age level. Small builders
 * each draw raw pairs from one part of the study; the main function joins them, reduces the words
 * to puzzle letters, drops repeats and unfit lengths, and caps the list. The order of the builders
 * matters, because it decides which clue a word gets and which pairs are cut. Several builders
 * check lengths themselves, so that unfit words do not use up the limited places.
 */
import { CHARACTER_STUDIES } from '../characters/characterStudies';
import { type CharacterStudy, nameAlone } from '../characters/characterStudy';
import { CROSSWORD_TERM_CLUES } from '../characters/crosswordTermClues';
import type { AgeLevel, DifficultyLevel } from '../characters/difficultyLevels';
import { PEOPLE_CLUES } from '../characters/peopleClues';
import { shortWords, studyForAge } from '../characters/youngest';
import { hasPuzzleLength, puzzleLetters } from './puzzleLetters';

export interface CrosswordClue {
  /** With the number of letters. */
  clue: string;
  /**
   * As `puzzleLetters` gives it. Repeats are judged by this form, not by the word in the study.
   */
  answer: string;
  rawClue: string;
}

/**
 * Limits raw pairs, before repeats and unfit words are dropped.
 */
const MOST_CANDIDATES = 15;
/**
 * Limits the finished clues, after those checks.
 */
const MOST_TERMS = 12;
const MOST_KEY_POINT_WORDS = 5;
const BLANK = '_____';

interface LevelClues {
  name: string;
  /** For the two people of one lesson, whose names are one answer. */
  names: string;
  /**
   * `are` is the verb that fits the name, "is" or "are", for wordings in which the name is the
   * subject.
   */
  title(name: string, are: string): string;
  place(name: string): string;
}

const LEVEL_CLUES: Record<AgeLevel, LevelClues> = {
  preschool: {
    name: "This week's Bible friend",
    names: "This week's Bible friends",
    title: (name) => `This lesson's name for ${name}`,
    place: (name) => `A place in ${name}'s story`,
  },
  elementary: {
    name: "This week's Bible character",
    names: "This week's Bible characters",
    title: (name) => `${name}'s special title`,
    place: () => 'Where part of the story happened',
  },
  preteen: {
    name: 'The main person in this lesson',
    names: 'The main people in this lesson',
    title: (name, are) => `${name} ${are} known as this`,
    place: () => 'Important location in this account',
  },
  teen: {
    name: "The subject of this week's study",
    names: "The subjects of this week's study",
    title: (name) => `Descriptive title for ${name}`,
    place: () => 'Geographical setting in this narrative',
  },
  adult: {
    name: 'The biblical figure examined this week',
    names: 'The biblical figures examined this week',
    title: (name) => `Epithet associated with ${name}`,
    place: () => 'Significant locale in this passage',
  },
};

const isPair = (name: string) => name.includes(' & ');

/**
 * Chosen by position, so that several people without a clue of their own do not all get the same
 * wording.
 */
const RELATED_CLUES = [
  "Another figure in this week's account",
  'A second person tied to this lesson',
  'One more individual in this narrative',
  'Yet another name from this study',
  'An additional figure in this passage',
  'A further person connected to the lesson',
];

/**
 * In capitals, to match what `puzzleLetters` gives. Splitting at any white space also takes care
 * of the line break in the text.
 */
const CROSSWORD_PLACES = new Set(
  `Eden Egypt Canaan Bethel Moriah Sinai Jericho Jerusalem Babylon Nineveh Rome Corinth Ephesus
  Philippi Damascus`
    .toUpperCase()
    .split(/\s+/),
);

/** "Mary" finds the study of "Mary (Mother of Jesus)". */
const nameKey = (name: string) => nameAlone(name).toLowerCase();

/** They stand in the order of their worth, and the first with an answer keeps it. */
export function buildCrosswordClues(
  wholeStudy: CharacterStudy,
  level: DifficultyLevel,
): CrosswordClue[] {
  const study = studyForAge(wholeStudy, level.id);
  const canRead = level.id !== 'preschool';
  // Preschoolers get short words of the week, and sentences from the key points are left to those
  // who can read.
  const first: Entry[] = [
    nameClue(study, level),
    ...titleClue(study, level),
    ...(canRead ? [] : shortWords(study.week).map(([word, clue]): Entry => [clue, word])),
    ...relatedClues(study, level),
    ...placeClues(study, level),
    ...termClues(study, level),
    ...(canRead ? keyPointClues(study.outline.keyPoints, level.maxWordLength) : []),
  ];
  // The verse clue is added after the cut, so a long list cannot push it out at this step. With 20
  // pairs in `first`, 15 stay, the verse makes 16 and `room` is 0. With 9, the verse makes 10 and
  // up to 5 original words fit.
  const candidates = [...first.slice(0, MOST_CANDIDATES), ...memoryVerseClue(study, level)];
  const room = Math.max(0, MOST_CANDIDATES - candidates.length);
  candidates.push(...originalWordClues(study, level).slice(0, room));

  const taken = new Set<string>();
  return candidates
    .flatMap(([rawClue, word]) => {
      const answer = puzzleLetters(word);
      const isTaken = taken.has(answer);
      if (isTaken || !rawClue.trim() || !hasPuzzleLength(answer, level.maxWordLength)) return [];
      // Marked only after the checks, so a pair with a blank clue leaves its answer free for a
      // later pair.
      taken.add(answer);
      return [{ rawClue, answer, clue: `${rawClue} (${answer.length} letters)` }];
    })
    .slice(0, MOST_TERMS);
}

type Entry = [clue: string, word: string];

function nameClue({ name }: CharacterStudy, level: DifficultyLevel): Entry {
  const clues = LEVEL_CLUES[level.id];
  return [isPair(name) ? `${clues.names}, both names in a row` : clues.name, name];
}

function titleClue(study: CharacterStudy, level: DifficultyLevel): Entry[] {
  // The last word of more than three letters becomes the answer: "The Servant of the Lord" gives
  // "Lord", and the clue shows "The Servant of the _____". A title without such a word gives no
  // clue.
  const word = study.title.split(' ').findLast(({ length }) => length > 3) ?? '';
  if (puzzleLetters(word).length < 3) return [];
  // James is "The Servant of the Lord", and not "Lord".
  const title = study.title.replace(word, BLANK);
  const clue = LEVEL_CLUES[level.id].title(
    nameAlone(study.name),
    isPair(study.name) ? 'are' : 'is',
  );
  return [[`${clue}: ${title}`, word]];
}

function relatedClues({ relatedCharacters }: CharacterStudy, level: DifficultyLevel): Entry[] {
  // Should two studies share a name key, the later title stands.
  const titles = new Map(CHARACTER_STUDIES.map(({ name, title }) => [nameKey(name), title]));
  return relatedCharacters
    .map((name, at): Entry => {
      // The position is the one before filtering, and it wraps around: with six wordings, the
      // seventh person gets the first again.
      const general = RELATED_CLUES[at % RELATED_CLUES.length] ?? '';
      return [titles.get(nameKey(name)) ?? PEOPLE_CLUES[nameKey(name)] ?? general, name];
    })
    .filter(([, name]) => hasPuzzleLength(puzzleLetters(name), level.maxWordLength));
}

function placeClues(study: CharacterStudy, level: DifficultyLevel): Entry[] {
  const clue = LEVEL_CLUES[level.id].place(nameAlone(study.name));
  return study.keywords
    .filter((keyword) => {
      const letters = puzzleLetters(keyword);
      return CROSSWORD_PLACES.has(letters) && hasPuzzleLength(letters, level.maxWordLength);
    })
    .map((place) => [clue, place]);
}

function termClues({ keywords }: CharacterStudy, level: DifficultyLevel): Entry[] {
  return keywords.flatMap((keyword): Entry[] => {
    // The table is looked up in lower case. Length is not checked here but in
    // `buildCrosswordClues`.
    const term = CROSSWORD_TERM_CLUES[puzzleLetters(keyword).toLowerCase()];
    return term ? [[term[level.id], keyword]] : [];
  });
}

function memoryVerseClue({ memoryVerse }: CharacterStudy, level: DifficultyLevel): Entry[] {
  // Takes an optional digit and the first run of letters: "1 Corinthians 13:4" gives "1
  // Corinthians". The space is taken out before the length is checked.
  const [book = ''] = memoryVerse.ref.match(/^\d? ?[A-Za-z]+/) ?? [];
  if (!hasPuzzleLength(book.replace(' ', ''), level.maxWordLength)) return [];
  return [["Book of the Bible for this week's memory verse", book]];
}

function originalWordClues(study: CharacterStudy, level: DifficultyLevel): Entry[] {
  if (level.id !== 'teen' && level.id !== 'adult') return [];
  // Hebrew stands before Greek, so Greek terms are the first to go when room is short.
  const terms = [
    ...study.hebrewTerms.map((term) => ({ ...term, language: 'Hebrew' })),
    ...study.greekTerms.map((term) => ({ ...term, language: 'Greek' })),
  ];
  return terms
    .filter(({ transliteration: word }) => word && word.length <= level.maxWordLength)
    .map(({ language, transliteration, meaning }) => [
      `${language}: "${meaning}"`,
      transliteration,
    ]);
}

/** Sentences of the lesson with a name left out, each used once. */
function keyPointClues(keyPoints: string[], maxWordLength: number): Entry[] {
  // A capital followed by small letters is taken for a name, which includes the first word of a
  // sentence. The set keeps each word once, in order of appearance.
  const words = new Set(keyPoints.flatMap((point) => point.match(/\b[A-Z][a-z]+\b/g) ?? []));
  const used = new Set<string>();
  return [...words]
    .filter((word) => hasPuzzleLength(word, maxWordLength))
    .slice(0, MOST_KEY_POINT_WORDS)
    .flatMap((word) => {
      // Only the first point with the word is tried. If another word has used it already, this one
      // is dropped.
      const point = keyPoints.find((text) => text.includes(word));
      if (!point || used.has(point)) return [];
      const sentence = point
        .replace(word, BLANK)
        .replace(/\([^)]*\)/g, '')
        .trim();
      const hasLength = sentence.length >= 11 && sentence.length <= 70;
      // Exactly one gap gives two parts. In "Abram (Abraham) left Ur" the gap for "Abraham"
      // disappears with the brackets, which leaves one part and no clue.
      if (!hasLength || sentence.split(BLANK).length !== 2) return [];
      used.add(point);
      return [[sentence, word]];
    });
}
