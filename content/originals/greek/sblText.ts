import type { InterlinearWord } from '@contract/interlinear';
import { getBookById } from '@core/bible/books';
import { writeGreekCode } from '@core/bible/greekCodes';
import { type Bible, putVerse, type VerseRef, verseAt } from '../../formats/bible';
import type { Folder } from '../../step';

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
/** Verses whose last sentence is the next verse in English. */
const DIVIDED = ['051940', '081312'];

/** The words of the Greek text in English verses, as yet without Strong's numbers and glosses. */
export function readSblText(source: Folder): Bible<InterlinearWord[]> {
  const bible: Bible<InterlinearWord[]> = new Map();
  const names = source.list().filter((name) => name.endsWith('-morphgnt.txt'));
  for (const line of names.flatMap((name) => source.text(name).trim().split('\n'))) {
    const [verse = '', pos = '', parsing = '', text = '', , , lemma = ''] = line.trim().split(' ');
    const ref = refOf(RENUMBERED[verse] ?? verse);
    const t = text.replace(/[\u2e00-\u2e05]/g, '').normalize();
    const l = lemma.replace(/[()]/g, '').normalize();
    const word = { t, l, s: '', m: parsingCode(pos, parsing), g: '' };
    putVerse(bible, ref, [...(verseAt(bible, ref) ?? []), word]);
  }
  for (const ref of DIVIDED.map(refOf)) {
    const words = verseAt(bible, ref) ?? [];
    const lastSentence = words.slice(0, -1).findLastIndex(({ t }) => t.endsWith('.')) + 1;
    putVerse(bible, { ...ref, verse: ref.verse + 1 }, words.splice(lastSentence));
  }
  return bible;
}

function refOf(digits: string): VerseRef {
  const book = getBookById(BOOKS_BEFORE_MATTHEW + Number(digits.slice(0, 2)));
  if (!book) throw new Error(`the Greek text has a verse ${digits}`);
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
