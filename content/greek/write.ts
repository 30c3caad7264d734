/*
 * Runs the Greek New Testament through its stages: read the text, link it to the KJV, number and
 * gloss its words, then write a text file and an alignment file per chapter. The linked verses are
 * the shared state that the stages pass along. Without the Greek text nothing is written and the
 * list is empty, while the lexicon and the second Greek text may be absent.
 */
import { greekCode } from '@core/bible/books';
import type { English } from '../english/english';
import type { Rendering } from '../english/wordLinks';
import { allVerses, byNumber } from '../formats/bible';
import { readOsisModule } from '../formats/sword';
import { chapterFiles, coverage, numbered } from '../interlinear';
import type { Output } from '../output';
import type { Sources } from '../sources/table';
import { glossGreek } from './glosses';
import { alignment, type LinkedVerse, linkToKjv } from './kjvLinks';
import { readLexicon } from './lexicon';
import { readSblText } from './sblText';
import { numberWords } from './strongs';

/** Writes the Greek chapters and their alignment; answers with how the KJV renders their words. */
export function writeGreek(sources: Sources, english: English, output: Output): Rendering[] {
  const { sblgnt, abbottSmith, statResGnt } = sources;
  if (!sblgnt) return [];
  const greek = readSblText(sblgnt);
  const lexicon = abbottSmith ? readLexicon(abbottSmith) : [];
  const linked = linkToKjv(greek, english.kjv, lexicon);
  // Called for its effect on the linked verses, not for a result. It has to come before the
  // renderings at the end, which read the Strong's numbers from the words.
  numberWords(linked, statResGnt ? readOsisModule(statResGnt) : new Map(), lexicon);
  glossGreek(allVerses(linked), english.glosser, lexicon);

  for (const [name, verses] of chapterFiles(linked, greekCode)) {
    output.write(`/data/greekNT/${name}`, numbered(verses.map(({ words }) => words)));
    output.write(`/data/align/KJV/${name}`, { v: byNumber(verses.map(alignment)) });
  }
  output.say(`Greek: ${coverage(greek)}`);
  return allVerses(linked).flatMap(renderings);
}

function renderings(verse: LinkedVerse): Rendering[] {
  // Each link is a pair of index lists, English first; the indexes count within this verse and are
  // exchanged for words and numbers here.
  return alignment(verse).map(([english, greek]) => ({
    words: english.map((index) => verse.english.words[index] ?? ''),
    strongs: greek.map((index) => verse.words[index]?.s ?? ''),
  }));
}
