/*
 * Builds the Hebrew data: reads the text, joins to it whatever other sources are present, and
 * writes JSON files by chapter and for the whole corpus. Data flows one way, from readOshbText
 * through buildWords to a single table of words, from which the later writers draw. Where an
 * optional source is absent, an empty result takes its place. Without the etcbc folder the build
 * ends after the chapters of text and morphemes, before the tables of lemmas, syntax, forms and
 * domains.
 */
import type { HebrewMorphemes } from '@contract/interlinear';
import { bookCode } from '@core/bible/books';
import { readBuiltSeptuagint } from '../../editions/greekText';
import { allVerses, byNumber, mapVerses, verseAt } from '../../formats/bible';
import { readStrongsHebrew } from '../../lexicons/strongs';
import type { StepContext } from '../../step';
import { chapterFiles, coverage, numbered } from '../interlinear';
import { UBS_HEBREW_DOMAINS } from '../sources';
import { breakdowns } from './breakdown';
import { readBsbRenderings } from './bsbRenderings';
import { readClauses } from './clauses';
import { formsTable, wordTable } from './corpus';
import { domainTable, readDomains } from './domains';
import { readEtcbc } from './etcbc';
import { morphemesOf } from './morphemes';
import { readOshbText } from './oshbText';
import { findEquivalents } from './septuagint';
import type { hebrew as step } from './step';
import { syntaxTable } from './syntax';
import { buildWords } from './words';

const SYNTAX_CREDIT =
  'Clauses, phrases and roles from the Hebrew Text Database ETCBC4, Eep Talstra Centre for Bible and Computer, VU University Amsterdam, CC BY-NC 4.0: for non-commercial use only. English from the Berean Standard Bible, and from the database where that has none.';

/** One table of the Hebrew words, and all files that are made of it and join by its indexes. */
export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const { oshb, bsbAlignments, bsbPhrases, etcbc, ubsHebrew, ubsHebrewDomains } = sources;
  const text = readOshbText(oshb);
  // Renderings need both BSB folders: with just one of them, as with none, every word gets an
  // empty list.
  const bible = buildWords(
    text,
    etcbc ? readEtcbc(etcbc) : new Map(),
    bsbAlignments && bsbPhrases
      ? readBsbRenderings(text, { alignments: bsbAlignments, phrases: bsbPhrases })
      : () => [],
  );
  const printed = mapVerses(bible, (verse) => verse.map(({ word }) => word));
  for (const [name, verses] of chapterFiles(printed, bookCode)) {
    output.json(`/data/hebrewOT/${name}`, { verses: numbered(verses) });
  }
  const words = allVerses(bible).flat();
  const disputed = words.filter(({ isDisputed }) => isDisputed).length / words.length;
  console.log(
    `Hebrew: ${coverage(printed)}, ${(100 * disputed).toFixed(1)} % with a gloss that two sources dispute`,
  );

  const { hebrewLexicon, septuagintEquivalents } = sources;
  // This reads the output of the editions step, which must therefore have been built before.
  const greek: ReturnType<typeof findEquivalents> = septuagintEquivalents
    ? findEquivalents(text, readBuiltSeptuagint(outputOf('editions')), septuagintEquivalents)
    : new Map();
  const entries = hebrewLexicon ? readStrongsHebrew(hebrewLexicon) : [];
  const headwords = new Map(entries.map(({ strongs, word }) => [strongs, word]));
  for (const [name, verses] of chapterFiles(bible, bookCode)) {
    // The index is the word's place in its verse, so the Greek list of a verse must run parallel
    // to its Hebrew words.
    const morphemes = verses.map((words) =>
      words.map((word, index) =>
        morphemesOf(word, verseAt(greek, word.at)?.[index], headwords.get(word.word.s)),
      ),
    );
    const chapter: HebrewMorphemes = { verses: byNumber(morphemes) };
    output.json(`/data/macula-hebrew/${name}`, chapter);
  }

  // Lemmas and syntax are the database's.
  if (!etcbc) return;
  // Clauses refer to words by their index in this array. The tables must get the same array in the
  // same order, since sorting or filtering it for one of them would break the joins.
  const clauses = readClauses(words);
  output.json('/data/morph/hebrew-ot.json', wordTable(words));
  output.json('/data/morph/hebrew-ot-syntax.json', syntaxTable(words, clauses));
  output.json('/data/morph/hebrew-ot-forms.json', formsTable(words));
  for (const [name, chapter] of breakdowns(words, clauses, SYNTAX_CREDIT)) {
    output.json(`/data/breakdown-hebrew/${name}`, chapter);
  }
  if (ubsHebrew && ubsHebrewDomains) {
    const domains = readDomains(ubsHebrewDomains.text(UBS_HEBREW_DOMAINS));
    output.json('/data/morph/hebrew-ot-domains.json', domainTable(words, ubsHebrew, domains));
  }
  console.log(`${clauses.length} clauses, ${clauses.at(-1)?.sentence} sentences`);
}
