/*
 * Writes the verses of the English versions as JSON, a file to a book, and reports how many books
 * each version has. There are two ways in: verse data that is ready goes out as it is, while plain
 * strings first pass through a reader that suits their source. Both end in the same inner
 * function. The King James text is needed in every run, and the other versions are skipped when
 * their source is absent.
 */
import { bookCode } from '@core/bible/books';
import { type ChapterData, VERSE_COUNTS_PATH, type VerseData } from '@core/bible/text';
import { type Bible, byNumber, mapVerses, onlyTestament } from '../formats/bible';
import { readModuleLike, readOsisModule } from '../formats/sword';
import type { Output } from '../output';
import type { Sources } from '../sources/table';
import { asvVerses } from './asv';
import { bsbTexts } from './bsb';
import { type EditionVerse, editionChapter, osisVerse, plainVerse, youngVerse } from './fetched';
import { kjvVerses } from './kjv';

/** One file for each book of each English version whose source could be had. */
export function writeVersions(sources: Sources, kjv: Bible<string>, output: Output): void {
  function write<Verse>(
    id: string,
    bible: Bible<Verse>,
    chapter: (verses: Verse[]) => ChapterData,
  ) {
    for (const [book, chapters] of bible) {
      output.write(`/data/bibles/${id}/${bookCode(book)}.json`, byNumber(chapters.map(chapter)));
    }
    output.say(`${id}: ${bible.size} books`);
  }
  const builtIn = (id: string, bible: Bible<VerseData>) =>
    write(id, bible, (verses) => ({ verses }));
  const fetched = (id: string, bible: Bible<string>, read: (verse: string) => EditionVerse) =>
    write(id, mapVerses(bible, read), editionChapter);

  const { asv, bsb, ylt, anderson, rotherham } = sources;
  builtIn('KJV', kjvVerses(kjv));
  // The counts carry no book or chapter names, so position is the only key: a book whose first two
  // chapters have 31 and 25 verses begins with [31, 25].
  output.write(
    VERSE_COUNTS_PATH,
    [...kjv.values()].map((chapters) => chapters.map(({ length }) => length)),
  );
  if (asv) builtIn('ASV', asvVerses(readOsisModule(asv)));
  if (bsb) fetched('BSB', bsbTexts(bsb), plainVerse);
  if (ylt) fetched('YLT', readModuleLike(ylt, kjv), youngVerse);
  if (anderson) fetched('ANDERSON', readOsisModule(anderson), osisVerse);
  if (rotherham) fetched('ROTHERHAM', onlyTestament(readOsisModule(rotherham), 'NT'), osisVerse);
}
