/*
 * Writes the chapters of each version as JSON, and the verse counts beside them. The KJV is always
 * read and gives the frame: its books, chapters and verses decide what is taken from a remote
 * version. The bundled texts, with the ASV if its source is there, must be complete before remote
 * is called, because placeVerses is handed all of them along with the remote text.
 */
import { bookCode } from '@core/bible/books';
import { type ChapterData, VERSE_COUNTS_PATH } from '@core/bible/text';
import {
  type Bible,
  byNumber,
  mapVerses,
  onlyTestament,
  type VerseRef,
  verseAt,
} from '../formats/bible';
import { readModuleLike, readOsisModule } from '../formats/sword';
import type { StepContext } from '../step';
import { asvVerses } from './asv';
import { bsbTexts } from './bsb';
import {
  type EditionVerse,
  editionChapter,
  livingOraclesVerse,
  osisVerse,
  plainVerse,
  youngVerse,
} from './editions';
import { kjvVerses, readKjvSource } from './kjv';
import { mendMisprints } from './misprints/mendMisprints';
import type { bibles } from './step';
import { placeVerses } from './verseStarts';

/** One file for each book of each English version whose source could be had. */
export function build({ sources, output }: StepContext<typeof bibles>): void {
  function write<Verse>(
    id: string,
    bible: Bible<Verse>,
    chapter: (verses: Verse[]) => ChapterData,
  ) {
    for (const [book, chapters] of bible) {
      output.json(`/data/bibles/${id}/${bookCode(book)}.json`, byNumber(chapters.map(chapter)));
    }
    console.log(`${id}, ${bible.size} books`);
  }
  const { asv, bsb, ylt, anderson, rotherham, livingOracles } = sources;
  const kjv = readKjvSource(sources.kjv);
  const bundled = new Map([['KJV', kjvVerses(kjv)]]);
  if (asv) bundled.set('ASV', mendMisprints('ASV', asvVerses(readOsisModule(asv))));
  const remote = (
    id: string,
    bible: Bible<string>,
    read: (verse: string, ref: VerseRef) => EditionVerse,
  ) => {
    // Keeps the KJV's order of books. A map finds a book by the object itself, so both Bibles must
    // share the same book objects.
    const kjvBooks = new Map([...kjv].filter(([book]) => bible.has(book)));
    // A verse that the version lacks is read as an empty text, and editionChapter leaves out what
    // is still empty. A verse that the KJV lacks is not taken.
    const verses = mapVerses(kjvBooks, (_, ref) => read(verseAt(bible, ref) ?? '', ref));
    const placed = placeVerses(id, verses, [...bundled.values()]);
    write(id, mendMisprints(id, placed), editionChapter);
  };

  output.json(
    VERSE_COUNTS_PATH,
    [...kjv.values()].map((chapters) => chapters.map(({ length }) => length)),
  );
  for (const [id, bible] of bundled) write(id, bible, (verses) => ({ verses }));
  if (bsb) remote('BSB', bsbTexts(bsb), plainVerse);
  if (ylt) remote('YLT', readModuleLike(ylt, kjv), youngVerse);
  if (anderson) remote('ANDERSON', readOsisModule(anderson), osisVerse);
  if (rotherham) remote('ROTHERHAM', onlyTestament(readOsisModule(rotherham), 'NT'), osisVerse);
  if (livingOracles) {
    remote('LO', readModuleLike(livingOracles, onlyTestament(kjv, 'NT')), livingOraclesVerse);
  }
}
