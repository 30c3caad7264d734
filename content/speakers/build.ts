/**
 * Joins the speeches of the Bible, which one version has in quotation marks, with the table of who says
 * them. `speakers.json` has a label for each speech, under the verse in which it begins:
 *
 *     the serpent/Satan !    His words mislead whoever takes them for the Bible's own.
 *     -                      These marks hold a word, and no speech.
 *
 * `writings.json` has the letters, songs and sayings that it prints without marks.
 */
import { SPEAKERS_FILE, type Speakers, type SpokenPart } from '@contract/speakers';
import { type BookInfo, bookCode, books } from '@core/bible/books';
import type { ChapterMap } from '@core/bible/text';
import { plainVerseText } from '@core/bible/verseMarkup';
import type { StepContext } from '../step';
import table from './speakers.json';
import { findSpeeches } from './speeches';
import type { speakers as step } from './step';
import writings from './writings.json';

/** The version that has quotation marks. */
const FOLDER = '/data/bibles/BSB/';
const MISLEADS = / !$/;
const NO_SPEECH = '-';

export function build({ outputOf, output }: StepContext<typeof step>): void {
  const chapters = outputOf('bibles');
  const labels: Record<string, Record<string, string[]>> = table;
  const found: Speakers = {};
  for (const book of books) {
    const file = `${FOLDER}${bookCode(book)}.json`;
    if (!chapters.list().includes(file.slice(1))) continue;
    found[bookCode(book)] = spokenIn(book, JSON.parse(chapters.text(file)));
  }
  output.json(SPEAKERS_FILE, found);

  function spokenIn(book: BookInfo, chapterMap: ChapterMap): Record<string, SpokenPart[]> {
    const verses = placeVerses(chapterMap);
    const speeches = findSpeeches(verses.map(({ text }) => text).join(''));
    const spoken = verses.flatMap(({ place, text, start }) => {
      const begun = speeches.filter((it) => it.start >= start && it.start < start + text.length);
      const names = labels[bookCode(book)]?.[place] ?? [];
      if (begun.length === names.length)
        return begun.map((speech, at) => ({ ...speech, label: names[at] ?? NO_SPEECH }));
      console.warn(`${book.name} ${place} has other speeches than the table: nobody speaks there`);
      return [];
    });
    return Object.fromEntries(
      verses.flatMap(({ place, text, start }) => {
        const parts = spoken
          .filter(
            (it) => it.label !== NO_SPEECH && it.start < start + text.length && it.end > start,
          )
          .map((it) => ({
            from: Math.max(it.start - start, 0),
            to: Math.min(it.end - start, text.length),
            by: it.label.replace(MISLEADS, ''),
            ...(MISLEADS.test(it.label) && { misleads: true }),
          }));
        const writer = writerOf(book, place);
        const whole = writer ? [{ from: 0, to: text.trimEnd().length, by: writer }] : [];
        const all = parts.length > 0 ? parts : whole;
        return all.length > 0 ? [[place, all]] : [];
      }),
    );
  }
}

/** Whoever wrote a passage that has a verse */
function writerOf(book: BookInfo, place: string): string | undefined {
  const ofBook: Record<string, string> =
    (writings as Record<string, Record<string, string>>)[bookCode(book)] ?? {};
  const verse = numberOf(place);
  return Object.entries(ofBook).find(([passage]) => {
    const [first = '', last = ''] = passage.split('-');
    const end = last.includes(':') ? last : `${first.split(':')[0]}:${last}`;
    return numberOf(first) <= verse && verse <= numberOf(end);
  })?.[1];
}

/** So that verses of several chapters can be compared */
function numberOf(place: string): number {
  const [chapter, verse] = place.split(':').map(Number);
  return (chapter ?? 0) * 1000 + (verse ?? 0);
}

/** Where each verse begins in the text of its book */
function placeVerses(chapters: ChapterMap) {
  let end = 0;
  return Object.entries(chapters).flatMap(([chapter, { verses }]) =>
    verses.map((verse) => {
      const text = `${plainVerseText(verse.text)} `;
      const start = end;
      end += text.length;
      return { place: `${chapter}:${verse.num}`, text, start };
    }),
  );
}
