import type { ChapterAlignment } from '@contract/interlinear';
import type { MorphCorpusId } from '@contract/morphology';
import { SPEAKERS_FILE, type Speakers } from '@contract/speakers';
import { type BookInfo, bookCode, books, greekCode } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { kjvRuns, readKjvSource } from '../bibles/kjv';
import { mapVerses, onlyTestament } from '../formats/bible';
import { attribute, enclosing, type Run } from '../formats/osis';
import type { StepContext } from '../step';
import type { OriginalText } from './originalSpeakers';
import { createPlacesOfSpeakers, type PlacedVerse } from './placesOfSpeakers';
import { HE } from './reports';
import { type Speech, speechesIn } from './speeches';
import type { speakers as step } from './step';

/** The version that has quotation marks. */
const FOLDER = '/data/bibles/BSB/';
const JESUS = 'Jesus';
const GOD = 'God';
const LORD = 'Lord';
const UNKNOWN = '';
/** Heads of phrases that aren't whom they tell of: "a sound like the roar of a multitude" */
const IS_NOBODY =
  /^(?:containing|there|very|righteous|righteousness|rushing|rumbling|roar|revelation|prophecy|law|work|reply|objections|soul|foot|ear|eye|author|individuals|seventh|command|word|house|heads|letter|Himself|Majesty|Asia)$/;
/** Who tells of himself, and in which chapters. */
const WRITERS: [book: string, first: number, last: number, name: string][] = [
  ['Deuteronomy', 1, 30, 'Moses'],
  ['Ezra', 7, 9, 'Ezra'],
  ['Nehemiah', 1, 13, 'Nehemiah'],
  ['Ecclesiastes', 1, 12, 'Teacher'],
  ['Isaiah', 1, 37, 'Isaiah'],
  ['Jeremiah', 1, 45, 'Jeremiah'],
  ['Ezekiel', 1, 48, 'Ezekiel'],
  ['Daniel', 7, 12, 'Daniel'],
  ['Amos', 7, 9, 'Amos'],
  ['Habakkuk', 1, 3, 'Habakkuk'],
  ['Zechariah', 1, 14, 'Zechariah'],
];

/** Jesus speaks where the King James Version marks his words, and others where a report names them. */
export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const spoken = mapVerses(onlyTestament(readKjvSource(sources.kjv), 'NT'), speakersInKjv);
  const chapters = outputOf('bibles');
  const alignments = outputOf('originals/alignments');
  const originals = {
    OT: readOriginal('originals/hebrew', 'hebrew-ot'),
    NT: readOriginal('originals/greek', 'greek-nt'),
  };
  const found: Speakers = {};
  for (const book of books) {
    const file = `${FOLDER}${bookCode(book)}.json`;
    if (!chapters.list().includes(file.slice(1))) continue;
    found[bookCode(book)] = speakersIn(
      findSpeakers(book, JSON.parse(chapters.text(file))),
      (chapter, verse) => spoken.get(book)?.[chapter - 1]?.[verse - 1] ?? [],
    );
  }
  output.json(SPEAKERS_FILE, found);
  const all = Object.values(found).flatMap((verses) => Object.values(verses));
  const known = all.filter((names) => !names.includes(UNKNOWN));
  console.log(`Speakers known in ${known.length} of ${all.length} verses with speeches`);

  function readOriginal(step: string, corpus: MorphCorpusId): OriginalText | undefined {
    const folder = outputOf(step);
    const files = ['', '-syntax', '-domains'].map((part) => `data/morph/${corpus}${part}.json`);
    if (!files.every((file) => folder.list().includes(file))) return undefined;
    const [table, syntax, meanings] = files.map((file) => JSON.parse(folder.text(file)));
    return { table, syntax, meanings };
  }

  function findSpeakers(book: BookInfo, chapters: ChapterMap): Verse[] {
    const verses = placeVerses(chapters);
    const original = originals[book.testament];
    const code = book.testament === 'NT' ? greekCode(book) : bookCode(book);
    const readAlignment = (chapter: number): ChapterAlignment =>
      JSON.parse(alignments.text(`data/align/BSB/${code}_${chapter}.json`));
    const speeches = speechesIn(verses.map(({ text }) => text).join(''), {
      placesOfSpeakers:
        original && alignments.list().length > 0
          ? createPlacesOfSpeakers(book.name, verses, original, readAlignment)
          : () => [],
      writerAt: (place) => writersOf(book, verses.findLast(({ start }) => start <= place)?.chapter),
      isByGod: (words) => book.testament === 'OT' && isByGod(words),
    });
    return verses.map(({ chapter, num, text, start }) => {
      const isHere = (speech: Speech) => speech.start < start + text.length && speech.end > start;
      return { chapter, num, speeches: speeches.filter(isHere) };
    });
  }
}

/** Jesus, whose words it marks, and whoever else says something to which its verse leads up. */
function speakersInKjv(osis: string): string[] {
  const isOfJesus = (run: Run) =>
    run.text.trim() !== '' && attribute(enclosing(run, 'q'), 'who') === JESUS;
  const runs = kjvRuns(osis);
  const others = runs.map((run) => (isOfJesus(run) ? '“”' : run.text)).join('');
  const isOfOthers = /\b(?:answered|said|saith|saying)\b[^.“”]*, (?!That\b)\p{Lu}/u.test(others);
  return [...(runs.some(isOfJesus) ? [JESUS] : []), ...(isOfOthers ? [UNKNOWN] : [])];
}

interface Verse {
  chapter: number;
  num: number;
  speeches: Speech[];
}

function writersOf({ name }: BookInfo, chapter = 0): string[] {
  const found = WRITERS.find(
    ([book, first, last]) => book === name && chapter >= first && chapter <= last,
  );
  return found ? [found[3]] : [];
}

/** Only He is "My" and "Me" in the middle of a sentence. */
const isByGod = (words: string) =>
  /\p{Ll},? (?:Me|Mine|My|Myself)\b/u.test(words.replace(/[“‘].*?[”’](?!\p{L})/gu, ''));

function placeVerses(chapters: ChapterMap): PlacedVerse[] {
  let end = 0;
  return Object.entries(chapters).flatMap(([chapter, { verses }]) =>
    verses.map((verse) => {
      const text = `${plainVerseText(verse.text)} `;
      const start = end;
      end += text.length;
      return { chapter: Number(chapter), num: verse.num, text, start };
    }),
  );
}

function speakersIn(
  verses: Verse[],
  speakersInKjv: (chapter: number, verse: number) => string[],
): Record<string, string[]> {
  return Object.fromEntries(
    verses.flatMap(({ chapter, num, speeches }) => {
      const inKjv = speakersInKjv(chapter, num);
      const isHis = inKjv.includes(JESUS);
      const isAlone = speeches.filter(({ parent }) => !parent).length === 1;
      const names = speeches.flatMap(({ speakers, parent }) => {
        if (speakers.length === 0) return isHis && isAlone && !parent ? JESUS : UNKNOWN;
        if (speakers.some((name) => IS_NOBODY.test(name))) return UNKNOWN;
        return speakers.map((name) =>
          isHis && [HE, LORD].includes(name) ? JESUS : name === HE ? GOD : name,
        );
      });
      const all = new Set([...names, ...(isHis ? [JESUS] : [])]);
      if (all.has('LORD')) all.delete(GOD);
      // “Lord, what wilt thou have me to do?” is in the King James Version alone.
      if (all.size === 1 && isHis && inKjv.includes(UNKNOWN)) all.add(UNKNOWN);
      return all.size > 0 ? [[`${chapter}:${num}`, [...all]]] : [];
    }),
  );
}
