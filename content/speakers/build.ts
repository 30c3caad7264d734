import { SPEAKERS_FILE, type Speakers } from '@contract/speakers';
import { bookCode, books } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import { kjvRuns, readKjvSource } from '../bibles/kjv';
import { mapVerses, onlyTestament } from '../formats/bible';
import { attribute, enclosing } from '../formats/osis';
import type { StepContext } from '../step';
import { HE } from './reports';
import { type Speech, speechesIn } from './speeches';
import type { speakers as step } from './step';

/** The version that has quotation marks. */
const FOLDER = '/data/bibles/BSB/';
const JESUS = 'Jesus';
const GOD = 'God';
const UNKNOWN = '';

/** Jesus speaks where the King James Version marks his words, and others where a report names them. */
export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const words = mapVerses(onlyTestament(readKjvSource(sources.kjv), 'NT'), isOfJesus);
  const chapters = outputOf('bibles');
  const found: Speakers = {};
  for (const book of books) {
    const file = `${FOLDER}${bookCode(book)}.json`;
    if (!chapters.list().includes(file.slice(1))) continue;
    found[bookCode(book)] = speakersIn(
      versesWithSpeeches(JSON.parse(chapters.text(file))),
      (chapter, verse) => words.get(book)?.[chapter - 1]?.[verse - 1] ?? false,
    );
  }
  output.json(SPEAKERS_FILE, found);
  const all = Object.values(found).flatMap((verses) => Object.values(verses));
  const known = all.filter((names) => !names.includes(UNKNOWN));
  console.log(`Speakers known in ${known.length} of ${all.length} verses with speeches`);
}

const isOfJesus = (osis: string): boolean =>
  kjvRuns(osis).some((run) => run.text.trim() && attribute(enclosing(run, 'q'), 'who') === 'Jesus');

interface Verse {
  chapter: number;
  num: number;
  speeches: Speech[];
}

function versesWithSpeeches(chapters: ChapterMap): Verse[] {
  const verses = Object.entries(chapters).flatMap(([chapter, { verses }]) =>
    verses.map(({ num, text }) => ({
      chapter: Number(chapter),
      num,
      text: `${plainVerseText(text)} `,
    })),
  );
  const speeches = speechesIn(verses.map(({ text }) => text).join(''));
  let end = 0;
  return verses.map(({ chapter, num, text }) => {
    const start = end;
    end += text.length;
    const here = speeches.filter((speech) => speech.start < end && speech.end > start);
    return { chapter, num, speeches: here };
  });
}

function speakersIn(
  verses: Verse[],
  isOfJesus: (chapter: number, verse: number) => boolean,
): Record<string, string[]> {
  return Object.fromEntries(
    verses.flatMap(({ chapter, num, speeches }) => {
      const isHis = isOfJesus(chapter, num);
      const isAlone = speeches.filter(({ parent }) => !parent).length === 1;
      const names = speeches.flatMap(({ speakers, parent }) => {
        if (speakers.length === 0) return isHis && isAlone && !parent ? JESUS : UNKNOWN;
        return speakers.map((name) => (name !== HE ? name : isHis ? JESUS : GOD));
      });
      const all = new Set([...names, ...(isHis ? [JESUS] : [])]);
      return all.size > 0 ? [[`${chapter}:${num}`, [...all]]] : [];
    }),
  );
}
