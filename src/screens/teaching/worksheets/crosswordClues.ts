import { CHARACTER_STUDIES } from '../characters/characterStudies';
import { type CharacterStudy, nameAlone } from '../characters/characterStudy';
import { CROSSWORD_TERM_CLUES } from '../characters/crosswordTermClues';
import type { AgeLevel, DifficultyLevel } from '../characters/difficultyLevels';
import { shortWords, studyForAge } from '../characters/youngest';
import { hasPuzzleLength, puzzleLetters } from './puzzleLetters';

export interface CrosswordClue {
  /** With the number of letters. */
  clue: string;
  answer: string;
  rawClue: string;
}

const MOST_CANDIDATES = 15;
const MOST_TERMS = 12;
const MOST_KEY_POINT_WORDS = 5;
const BLANK = '_____';

type ClueFor = (study: CharacterStudy) => string;

const LEVEL_CLUES: Record<AgeLevel, Record<'name' | 'title' | 'place', ClueFor>> = {
  preschool: {
    name: () => "This week's Bible friend",
    title: ({ name }) => `This lesson's name for ${name}`,
    place: ({ name }) => `A place in ${name}'s story`,
  },
  elementary: {
    name: () => "This week's Bible character",
    title: ({ name }) => `${name}'s special title`,
    place: () => 'Where part of the story happened',
  },
  preteen: {
    name: () => 'The main person in this lesson',
    title: ({ name }) => `${name} is known as this`,
    place: () => 'Important location in this account',
  },
  teen: {
    name: () => "The subject of this week's study",
    title: ({ name }) => `Descriptive title for ${name}`,
    place: () => 'Geographical setting in this narrative',
  },
  adult: {
    name: () => 'The biblical figure examined this week',
    title: ({ name }) => `Epithet associated with ${name}`,
    place: () => 'Significant locale in this passage',
  },
};

const RELATED_CLUES = [
  "Another figure in this week's account",
  'A second person tied to this lesson',
  'One more individual in this narrative',
  'Yet another name from this study',
  'An additional figure in this passage',
  'A further person connected to the lesson',
];

const CROSSWORD_PLACES = new Set(
  `Eden Egypt Canaan Bethel Moriah Sinai Jericho Jerusalem Babylon Nineveh Rome Corinth Ephesus
  Philippi Damascus`
    .toUpperCase()
    .split(/\s+/),
);

/** "Mary" finds the study of "Mary (Mother of Jesus)". */
const nameKey = (name: string) => nameAlone(name).toLowerCase();

/** The candidates stand in the order of their worth, and the first with an answer keeps it. */
export function buildCrosswordClues(
  wholeStudy: CharacterStudy,
  level: DifficultyLevel,
): CrosswordClue[] {
  const study = studyForAge(wholeStudy, level.id);
  const { keywords, memoryVerse } = study;
  const { maxWordLength } = level;
  const clues = LEVEL_CLUES[level.id];
  const candidates: CrosswordClue[] = [];
  const add = (rawClue: string, text: string) => {
    const answer = puzzleLetters(text);
    candidates.push({ rawClue, answer, clue: `${rawClue} (${answer.length} letters)` });
  };
  const addIfRoom = (rawClue: string, text: string) => {
    if (candidates.length < MOST_CANDIDATES) add(rawClue, text);
  };
  const fits = (text: string) => hasPuzzleLength(puzzleLetters(text), maxWordLength);

  add(clues.name(study), study.name);

  const titleWord = study.title.split(' ').findLast(({ length }) => length > 3) ?? '';
  // James is "The Servant of the Lord", and not "Lord".
  const title = study.title.replace(titleWord, BLANK);
  if (puzzleLetters(titleWord).length >= 3) add(`${clues.title(study)}: ${title}`, titleWord);

  if (level.id === 'preschool') {
    for (const [word, clue] of shortWords(study.week)) addIfRoom(clue, word);
  }

  const titles = new Map(CHARACTER_STUDIES.map((other) => [nameKey(other.name), other.title]));
  for (const [at, related] of study.relatedCharacters.entries()) {
    const general = RELATED_CLUES[at % RELATED_CLUES.length] ?? '';
    if (fits(related)) addIfRoom(titles.get(nameKey(related)) ?? general, related);
  }

  for (const keyword of keywords) {
    const isPlace = CROSSWORD_PLACES.has(puzzleLetters(keyword));
    if (isPlace && fits(keyword)) addIfRoom(clues.place(study), keyword);
  }
  for (const keyword of keywords) {
    const term = CROSSWORD_TERM_CLUES[puzzleLetters(keyword).toLowerCase()];
    if (term) addIfRoom(term[level.id], keyword);
  }

  // Those who can't read yet have short words of their own.
  const sentences = level.id === 'preschool' ? [] : study.outline.keyPoints;
  for (const [sentence, word] of keyPointClues(sentences, maxWordLength)) {
    addIfRoom(sentence, word);
  }

  const [book = ''] = memoryVerse.ref.match(/^\d? ?[A-Za-z]+/) ?? [];
  if (hasPuzzleLength(book.replace(' ', ''), maxWordLength)) {
    add("Book of the Bible for this week's memory verse", book);
  }

  if (level.id === 'teen' || level.id === 'adult') {
    const terms = [
      ...study.hebrewTerms.map((term) => ({ ...term, language: 'Hebrew' })),
      ...study.greekTerms.map((term) => ({ ...term, language: 'Greek' })),
    ];
    for (const { language, transliteration, meaning } of terms) {
      if (transliteration && transliteration.length <= maxWordLength) {
        addIfRoom(`${language}: "${meaning}"`, transliteration);
      }
    }
  }

  const taken = new Set<string>();
  const terms = candidates.filter(({ rawClue, answer }) => {
    if (!rawClue.trim() || !hasPuzzleLength(answer, maxWordLength)) return false;
    if (taken.has(answer)) return false;
    taken.add(answer);
    return true;
  });
  return terms.slice(0, MOST_TERMS);
}

/** Sentences of the lesson with a name left out, each used once. */
function keyPointClues(keyPoints: string[], maxWordLength: number): [clue: string, word: string][] {
  const words = new Set(keyPoints.flatMap((point) => point.match(/\b[A-Z][a-z]+\b/g) ?? []));
  const used = new Set<string>();
  return [...words]
    .filter((word) => hasPuzzleLength(word, maxWordLength))
    .slice(0, MOST_KEY_POINT_WORDS)
    .flatMap((word) => {
      const point = keyPoints.find((text) => text.includes(word));
      if (!point || used.has(point)) return [];
      const sentence = point
        .replace(word, BLANK)
        .replace(/\([^)]*\)/g, '')
        .trim();
      const hasLength = sentence.length >= 11 && sentence.length <= 70;
      if (!hasLength || sentence.split(BLANK).length !== 2) return [];
      used.add(point);
      return [[sentence, word]];
    });
}
