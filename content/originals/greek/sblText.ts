import type { InterlinearWord } from '@contract/interlinear';
import type { MorphFeats } from '@contract/morphology';
import { getBookById } from '@core/bible/books';
import { writeGreekCode } from '@core/bible/greekCodes';
import { type Bible, putVerse, type VerseRef, verseAt } from '../../formats/bible';
import type { Folder } from '../../step';
import { featuresOf } from './features';
import type { TreeWord } from './trees';

/** A word of the one table from which all files of this step are made. */
export interface GreekWord extends InterlinearWord {
  /** Its verse in the numbers of the Greek editions, two digits each: "040316" for John 3:16. */
  verse: string;
  feats: MorphFeats;
  /** What English has for it in this verse, "[The] book", with words that Greek does without. */
  inContext?: string;
  /** The same word in the syntax trees. */
  tree?: TreeWord;
}

const BOOKS_BEFORE_MATTHEW = 39;

const PARTS_OF_SPEECH: Record<string, string> = {
  'A-': 'A',
  'C-': 'CONJ',
  'D-': 'ADV',
  'I-': 'INJ',
  'N-': 'N',
  'P-': 'PREP',
  RA: 'ART',
  RD: 'P',
  RI: 'P',
  RP: 'P',
  RR: 'R',
  'V-': 'V',
  'X-': 'PRT',
};

/** Verses that are numbered otherwise in English, as book, chapter and verse in two digits each. */
const RENUMBERED: Record<string, string> = {
  '081313': '081314',
  '250115': '250114',
  '271218': '271301',
};
/** Verses whose last sentence stands in the next one in English. */
const DIVIDED = ['051940', '081312', '090219'];

/** The words of the Greek text, as yet without Strong's numbers and glosses. */
export function readSblText(source: Folder): GreekWord[] {
  const names = source.list().filter((name) => name.endsWith('-morphgnt.txt'));
  const lines = names.flatMap((name) => source.text(name).trim().split('\n'));
  return lines.map((line) => {
    const [verse = '', pos = '', parsing = '', text = '', , , lemma = ''] = line.trim().split(' ');
    const l = lemma.replace(/[()]/g, '').normalize();
    const m = parsingCode(pos, parsing);
    // Signs of the apparatus, the second of its kind in a verse with a number.
    const t = text.replace(/[\u2e00-\u2e05\d]/g, '').normalize();
    return { t, l, s: '', m, g: '', verse, feats: featuresOf(m, l, parsing.at(-1) ?? '') };
  });
}

/** The same words under the verse numbers of the English Bibles. */
export function inEnglishVerses(words: GreekWord[]): Bible<GreekWord[]> {
  const bible: Bible<GreekWord[]> = new Map();
  for (const word of words) {
    const ref = englishRef(word.verse);
    const verse = verseAt(bible, ref);
    if (verse) verse.push(word);
    else putVerse(bible, ref, [word]);
  }
  for (const ref of DIVIDED.map(englishRef)) {
    const verse = verseAt(bible, ref) ?? [];
    const lastSentence = verse.slice(0, -1).findLastIndex(({ t }) => /[.·]$/.test(t)) + 1;
    const next = { ...ref, verse: ref.verse + 1 };
    putVerse(bible, next, [...verse.splice(lastSentence), ...(verseAt(bible, next) ?? [])]);
  }
  return bible;
}

function englishRef(verse: string): VerseRef {
  const digits = RENUMBERED[verse] ?? verse;
  const book = getBookById(BOOKS_BEFORE_MATTHEW + Number(digits.slice(0, 2)));
  if (!book) throw new Error(`the Greek text has a verse ${verse}`);
  return { book, chapter: Number(digits.slice(2, 4)), verse: Number(digits.slice(4)) };
}

function parsingCode(pos: string, columns: string): string {
  const [person, tense, voice, mood, wordCase, number, gender] = [...columns].map((letter) =>
    letter === '-' ? undefined : letter,
  );
  return writeGreekCode({
    pos: PARTS_OF_SPEECH[pos] ?? pos,
    tense,
    voice,
    mood: mood === 'D' ? 'M' : mood,
    person,
    case: wordCase,
    number,
    gender,
  });
}
