import { greekCode } from '@core/bible/books';
import { readKjvSource } from '../../bibles/kjv';
import { allVerses, byNumber } from '../../formats/bible';
import { readOsisModule } from '../../formats/sword';
import type { StepContext } from '../../step';
import { hebrewRenderings, readEnglish } from '../english/english';
import { type Rendering, wordLinkTable } from '../english/wordLinks';
import { chapterFiles, coverage, numbered } from '../interlinear';
import { glossGreek } from './glosses';
import { alignment, type LinkedVerse, linkToKjv } from './kjvLinks';
import { readLexicon } from './lexicon';
import { readSblText } from './sblText';
import type { greek as step } from './step';
import { numberWords } from './strongs';

/** The Greek chapters, and the King James words that render each word. */
export function build({ sources, output }: StepContext<typeof step>): void {
  const { kjv, sblgnt, abbottSmith, statResGnt } = sources;
  const english = readEnglish(readKjvSource(kjv));
  const greek = readSblText(sblgnt);
  const lexicon = abbottSmith ? readLexicon(abbottSmith) : [];
  const linked = linkToKjv(greek, english.kjv, lexicon);
  numberWords(linked, statResGnt ? readOsisModule(statResGnt) : new Map(), lexicon);
  glossGreek(allVerses(linked), english.glosser, lexicon);

  for (const [name, verses] of chapterFiles(linked, greekCode)) {
    output.json(`/data/greekNT/${name}`, numbered(verses.map(({ words }) => words)));
    output.json(`/data/align/KJV/${name}`, { v: byNumber(verses.map(alignment)) });
  }
  console.log(`Greek: ${coverage(greek)}`);
  const wordLinks = wordLinkTable([
    ...hebrewRenderings(english),
    ...allVerses(linked).flatMap(renderings),
  ]);
  output.json('/data/kjv-word-to-strongs.json', wordLinks);
}

function renderings(verse: LinkedVerse): Rendering[] {
  return alignment(verse).map(([english, greek]) => ({
    words: english.map((index) => verse.english.words[index] ?? ''),
    strongs: greek.map((index) => verse.words[index]?.s ?? ''),
  }));
}
