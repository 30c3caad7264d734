/*
 * Writes five Greek New Testaments, each word with its gloss, lemma, number and parsing, and the
 * Septuagint if both its sources are there. The SBL text and the tagged Received Text serve as
 * models for the words of all five, so they are read before the loop. `writeEdition` then makes
 * one file for each book.
 */
import type { GreekEditionBook, GreekEditionId, GreekEditionWord } from '@contract/editions';
import type { InterlinearWord } from '@contract/interlinear';
import { mendMisprints } from '../bibles/misprints/mendMisprints';
import { allVerses, type Bible, mapVerses } from '../formats/bible';
import type { Folder, Output, StepContext } from '../step';
import { createAnalyzeVerse } from './analyzeWords';
import { editionPath, readGreekText } from './greekText';
import { readEdition } from './readEdition';
import { tagReceivedText } from './receivedText';
import { readSeptuagint } from './septuagint';
import { addLemmas } from './septuagintLemmas';
import type { editions as step } from './step';

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const { transcriptions, taggedKjtr, dodson, brenton, septuagintLemmas } = sources;
  const sbl = readGreekText(outputOf('originals/greek'));
  const received = readEdition(transcriptions, 'KJTR');
  // The order matters: where both models have a word in the verse, the first decides.
  const analyzeVerse = createAnalyzeVerse([
    sbl,
    tagReceivedText(received, taggedKjtr, sbl, dodson),
  ]);
  for (const id of ['KJTR', 'ST', 'WH', 'RP', 'SR'] as const) {
    writeEdition(output, id, mapVerses(readEdition(transcriptions, id), analyzeVerse));
  }
  if (brenton && septuagintLemmas) {
    const words = allVerses(sbl).flat();
    writeEdition(output, 'LXX', addLemmas(septuagintWords(brenton), septuagintLemmas, words));
  }
}

function septuagintWords(brenton: Folder): Bible<string[]> {
  const printed = mapVerses(readSeptuagint(brenton), (words) => ({ text: words.join(' ') }));
  // Misprints are mended in the text of whole verses, so the words are joined before and split
  // again after.
  return mapVerses(mendMisprints('LXX', printed), ({ text }) => text.split(' '));
}

function writeEdition(output: Output, id: GreekEditionId, text: Bible<InterlinearWord[]>): void {
  for (const [book, chapters] of text) {
    const file: GreekEditionBook = {};
    for (const [index, verses] of chapters.entries()) {
      // Verses without words are left out, and readers take them as not printed.
      const written = verses.flatMap((words, verse) =>
        words.length > 0 ? [[verse + 1, words.map(editionWord)]] : [],
      );
      if (written.length > 0) file[index + 1] = Object.fromEntries(written);
    }
    output.json(editionPath(id, book), file);
  }
  const words = allVerses(text).flat();
  const share = (100 * words.filter(({ s }) => s).length) / words.length;
  console.log(`${id}: ${words.length} words, ${share.toFixed(2)} % with a Strong's number`);
}

function editionWord({ t, l, s, m, g }: InterlinearWord): GreekEditionWord {
  const word: GreekEditionWord = [t, g, l, s.slice(1), m];
  // Empty fields go only from the end, since a field is known by its place: an empty gloss before
  // a lemma stays.
  while (word.at(-1) === '') word.pop();
  return word;
}
