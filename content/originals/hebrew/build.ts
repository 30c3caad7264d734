import { bookCode } from '@core/bible/books';
import { byNumber, mapVerses, verseAt } from '../../formats/bible';
import type { StepContext } from '../../step';
import { chapterFiles, coverage, numbered } from '../interlinear';
import { readEtcbc } from './etcbc';
import { morphemesOf } from './morphemes';
import { readOshbText } from './oshbText';
import { findEquivalents } from './septuagint';
import type { hebrew as step } from './step';
import { buildWords } from './words';

/** The Hebrew chapters and the tables that go with them. */
export function build({ sources, output }: StepContext<typeof step>): void {
  const { oshb, bsbAlignments, bsbPhrases, etcbc, septuagintLemmas, septuagintEquivalents } =
    sources;
  const text = readOshbText(oshb);
  const words = buildWords(
    text,
    etcbc ? readEtcbc(etcbc) : new Map(),
    bsbAlignments && bsbPhrases && { alignments: bsbAlignments, phrases: bsbPhrases },
  );
  const hebrew = mapVerses(words, (verse) => verse.map(({ word }) => word));
  for (const [name, verses] of chapterFiles(hebrew, bookCode)) {
    output.json(`/data/hebrewOT/${name}`, { verses: numbered(verses) });
  }

  const greek =
    septuagintLemmas && septuagintEquivalents
      ? findEquivalents(text, septuagintLemmas, septuagintEquivalents)
      : new Map();
  const morphemes = mapVerses(words, (verse, ref) =>
    verse.map((word, index) => morphemesOf(word, verseAt(greek, ref)?.[index])),
  );
  for (const [name, verses] of chapterFiles(morphemes, bookCode)) {
    output.json(`/data/macula-hebrew/${name}`, { verses: byNumber(verses) });
  }
  console.log(`Hebrew: ${coverage(hebrew)}`);
}
