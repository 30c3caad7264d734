/*
 * Joins the SBL text with the syntax trees, links it to the King James Version and writes the JSON
 * files that come of it. The verses are laid out as one list of words, and the tables, the
 * sentences and the breakdowns are all made from that list, so an index means the same word in
 * each. Some steps work by changing the words that they are given and not by what they return, so
 * the order of the calls matters.
 */
import type { InterlinearWord } from '@contract/interlinear';
import { greekCode } from '@core/bible/books';
import { readKjvSource } from '../../bibles/kjv';
import { allVerses, byNumber, mapVerses } from '../../formats/bible';
import { readOsisModule } from '../../formats/sword';
import { ubsGreek } from '../../lexicons/sources';
import type { StepContext } from '../../step';
import { readTaggedVerse } from '../english/taggedKjv';
import { hebrewRenderings, type Rendering, wordLinkTable } from '../english/wordLinks';
import { chapterFiles, coverage, numbered } from '../interlinear';
import { DOMAIN_NAMES, maculaGreek } from '../sources';
import { breakdowns } from './breakdown';
import { domainTable, formsTable, wordTable } from './corpus';
import { readDictionary } from './dictionary';
import { dropStrayIdioms } from './idioms';
import { joinTrees } from './joinTrees';
import { alignment, type LinkedVerse, linkToKjv } from './kjvLinks';
import { readLexicon } from './lexicon';
import { disputedParsings } from './parsings';
import { placeWords } from './places';
import { inEnglishVerses, readSblText } from './sblText';
import { addSenses } from './senses';
import { readSentences } from './sentences';
import type { greek as step } from './step';
import { numberWords } from './strongs';
import { syntaxTable } from './syntax';
import { readTrees } from './trees';

const ATTRIBUTION = `${maculaGreek.credit.exact} (CC BY 4.0): the syntax trees of Nestle’s text of 1904, fitted here to the words of the SBL Greek New Testament. English glosses: Berean Interlinear Bible.`;

/** One table of the Greek words, and all files that are made of it and join by its indexes. */
export function build({ sources, output }: StepContext<typeof step>): void {
  const { kjv, sblgnt, trees, domainNames, dictionary, abbottSmith, statResGnt } = sources;
  // Verses are renumbered before anything is linked, since the King James Version is matched by
  // its own chapters and verses.
  const greek = inEnglishVerses(joinTrees(readSblText(sblgnt), readTrees(trees)));

  const english = mapVerses(readKjvSource(kjv), readTaggedVerse);
  // Two of the sources may be absent: without them the lexicon is an empty list and the second
  // text an empty map, and the build goes on.
  const lexicon = abbottSmith ? readLexicon(abbottSmith) : [];
  const linked = linkToKjv(greek, english, lexicon);
  // Nothing is returned here, so the numbers reach the later steps through the words themselves.
  // This must come before the dictionary and the tables, which go by those numbers.
  numberWords(linked, statResGnt ? readOsisModule(statResGnt) : new Map(), lexicon);

  const words = placeWords(greek);
  const meanings = readDictionary(dictionary);
  // This too acts on the words in place, and it has to come before addSenses, so that a meaning
  // dropped here is not given to a word as its sense.
  dropStrayIdioms(words, meanings);
  const senses = addSenses(words, meanings, ubsGreek.credit.exact ?? '');
  output.json('/library-data/senses-greek-nt.json', senses);
  for (const [name, verses] of chapterFiles(greek, greekCode)) {
    output.json(`/data/greekNT/${name}`, numbered(verses.map((verse) => verse.map(asPrinted))));
  }

  // The sentences refer to words by index. From here on the list must not be sorted or filtered,
  // or the syntax table and the breakdowns would point to the wrong words.
  const sentences = readSentences(words);
  const names = JSON.parse(domainNames.text(DOMAIN_NAMES));
  output.json('/data/morph/greek-nt.json', wordTable(words));
  output.json('/data/morph/greek-nt-syntax.json', syntaxTable(words, sentences));
  output.json(
    '/data/morph/greek-nt-domains.json',
    domainTable(words, meanings, names, ubsGreek.credit.name),
  );
  output.json('/data/morph/greek-nt-forms.json', formsTable(words));
  for (const [name, chapter] of breakdowns(words, sentences, ATTRIBUTION)) {
    output.json(`/data/breakdown/${name}`, chapter);
  }

  for (const [name, verses] of chapterFiles(linked, greekCode)) {
    output.json(`/data/align/KJV/${name}`, { v: byNumber(verses.map(alignment)) });
  }
  // For the Old Testament the pairs come from the tags of the King James Version, for the New from
  // the links worked out above.
  const wordLinks = wordLinkTable([
    ...hebrewRenderings(english),
    ...allVerses(linked).flatMap(renderings),
  ]);
  output.json('/data/kjv-word-to-strongs.json', wordLinks);
  const listed = words.filter(({ word }) => word.hasSenses).length / words.length;
  const disputed = disputedParsings(words.map(({ word }) => word));
  const percent = (share: number) => `${(100 * share).toFixed(2)} %`;
  console.log(
    `Greek: ${coverage(greek)}, ${percent(listed)} in the dictionary, ${percent(disputed)} parsed otherwise in the trees`,
  );
}

/**
 * Copies just the fields for the reader. The tree, the features and the gloss in context stay out
 * of the chapter files.
 */
function asPrinted({ t, l, s, m, g, sense, hasSenses }: InterlinearWord): InterlinearWord {
  return { t, l, s, m, g, sense, hasSenses };
}

/**
 * An index that finds no word gives an empty string, which keeps the lists of the same length.
 * wordLinkTable skips empty numbers.
 */
function renderings(verse: LinkedVerse): Rendering[] {
  return alignment(verse).map(([english, greek]) => ({
    words: english.map((index) => verse.english.words[index] ?? ''),
    strongs: greek.map((index) => verse.words[index]?.s ?? ''),
  }));
}
