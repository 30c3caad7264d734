import { bookCode } from '../contract/bible/books';
import { VERSE_COUNTS_PATH, type VerseData } from '../contract/bible/text';
import { CREDITS_FILE } from '../contract/credits';
import type { Bible } from './formats/bible';
import { readOsisModule } from './formats/sword';
import { createOutput } from './output';
import { debianPackage } from './sources/debian';
import { gatherSources } from './sources/gather';
import { swordRepository } from './sources/repository';
import { SOURCES, type SourceName } from './sources/table';
import { asvVerses } from './versions/asv';
import { kjvVerses, readKjvSource } from './versions/kjv';

const CACHE = 'build/sources';
const say = (line: string) => console.log(`  ${line}`);

const sources = await gatherSources(
  SOURCES,
  {
    folder: process.env.QM_SOURCES,
    cache: CACHE,
    fetchModule: swordRepository(),
    unpackDebian: debianPackage(CACHE, say),
  },
  say,
);
const output = createOutput('build/content');

function writeVersion(id: string, bible: Bible<VerseData>): void {
  for (const [book, chapters] of bible) {
    const numbered = chapters.map((verses, index) => [index + 1, { verses }]);
    output.write(`/data/bibles/${id}/${bookCode(book)}.json`, Object.fromEntries(numbered));
  }
  say(`${id}: ${bible.size} books`);
}

if (sources.kjv) {
  const kjv = kjvVerses(readKjvSource(sources.kjv));
  writeVersion('KJV', kjv);
  output.write(
    VERSE_COUNTS_PATH,
    [...kjv.values()].map((chapters) => chapters.map(({ length }) => length)),
  );
}
if (sources.asv) writeVersion('ASV', asvVerses(readOsisModule(sources.asv)));

const used = Object.keys(sources) as SourceName[];
output.write(
  CREDITS_FILE,
  used.map((name) => SOURCES[name].credit),
);
output.publish();
