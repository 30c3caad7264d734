import { CREDITS_FILE } from '@contract/credits';
import { crossReferences } from './crossReferences';
import { hebrewRenderings, readEnglish } from './english/english';
import { wordLinkTable } from './english/wordLinks';
import { writeGreek } from './greek/write';
import { writeHebrew } from './hebrew/write';
import { createOutput } from './output';
import { debianPackage } from './sources/debian';
import { gatherSources } from './sources/gather';
import { swordRepository } from './sources/repository';
import { SOURCES, type SourceName } from './sources/table';
import { readKjvSource } from './versions/kjv';
import { writeVersions } from './versions/write';

const CACHE = 'build/sources';

// The bench builds into a folder of its own.
const output = createOutput(process.argv[2] ?? 'build/content');
const places = {
  folder: process.env.QM_SOURCES,
  cache: CACHE,
  fetchModule: swordRepository(),
  unpackDebian: debianPackage(CACHE, output.say),
};
const sources = await gatherSources(SOURCES, places, output.say);

if (sources.kjv) {
  const kjv = readKjvSource(sources.kjv);
  writeVersions(sources, kjv, output);

  const english = readEnglish(kjv);
  const greekRenderings = writeGreek(sources, english, output);
  writeHebrew(sources, english, output);
  const wordLinks = wordLinkTable([...hebrewRenderings(english), ...greekRenderings]);
  output.write('/data/kjv-word-to-strongs.json', wordLinks);

  if (sources.crossReferences) {
    output.write('/data/crossRefs.json', crossReferences(sources.crossReferences));
    output.say('Cross references');
  }

  const credits = Object.keys(sources).map((name) => SOURCES[name as SourceName].credit);
  output.write(CREDITS_FILE, credits);
} else {
  output.say('No Bible text is installed: all of it is built upon the King James Version.');
}
output.publish();
