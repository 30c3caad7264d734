import type { HebrewMorphemes } from '@contract/interlinear';
import type { SeptuagintFile } from '@contract/wordStudy';
import type { StepContext } from '../../step';
import { readCorpus } from '../corpus';
import type { septuagint } from './step';

const METHOD =
  'No edition links the two texts word by word, so the links are inferred: each Hebrew word is paired with that word of the same verse in the Greek which stands most often where the Hebrew word does. The pairs come from the verses of the Septuagint, and from counts of MACULA Hebrew. Most are right; a rare word may be paired with a neighbour.';

export function build({ outputOf, output }: StepContext<typeof septuagint>): void {
  const hebrewFiles = outputOf('originals/hebrew');
  const corpus = readCorpus(hebrewFiles, 'hebrew-ot');
  const greek = new Set(readCorpus(outputOf('originals/greek'), 'greek-nt').table.strongs);
  const { books, verses } = corpus.table;

  const uses = new Map<string, number>();
  const pairs = new Map<string, Map<string, number[]>>();
  const chapters = new Map<string, HebrewMorphemes>();
  for (const [index, [book, chapter, verse]] of verses.entries()) {
    const path = `/data/macula-hebrew/${books[book]?.code}_${chapter}.json`;
    const file = chapters.get(path) ?? (JSON.parse(hebrewFiles.text(path)) as HebrewMorphemes);
    chapters.set(path, file);
    for (const [at, word] of corpus.wordsOf(index).entries()) {
      const number = corpus.numberOf(word);
      if (!number || !corpus.isRead(word)) continue;
      uses.set(number, (uses.get(number) ?? 0) + 1);
      const rendered = file.verses[verse]?.[at]?.find(([, , lemma]) => lemma);
      if (!rendered) continue;
      const [, , lemma, strongs] = rendered;
      const code = greek.has(`G${strongs}`) ? `G${strongs}` : `form:${lemma.normalize()}`;
      const ofNumber = pairs.get(number) ?? new Map<string, number[]>();
      pairs.set(number, ofNumber);
      ofNumber.set(code, [...(ofNumber.get(code) ?? []), index]);
    }
  }

  const heb: SeptuagintFile['heb'] = {};
  const grk: SeptuagintFile['grk'] = {};
  for (const [number, found] of pairs) {
    const eq = [...found].map(([g, occ]) => ({ g, occ })).sort(byUses);
    const aligned = eq.reduce((sum, { occ }) => sum + occ.length, 0);
    heb[number] = { aligned, words: uses.get(number) ?? 0, eq };
    for (const { g, occ } of eq) {
      if (g.startsWith('form:')) continue;
      grk[g] ??= { from: [] };
      grk[g].from.push({ h: number, occ });
    }
  }
  for (const { from } of Object.values(grk)) from.sort(byUses);

  const file: SeptuagintFile = {
    label: 'Inferred from the verses',
    method: METHOD,
    verses: verses.map(([book, chapter, verse]) => [books[book]?.name ?? '', chapter, verse]),
    heb,
    grk,
  };
  output.json('/data/wordstudy/lxx-bridge.json', file);
  console.log(
    `Septuagint: Greek words for ${Object.keys(heb).length} of ${uses.size} Hebrew ones, and Hebrew words for ${Object.keys(grk).length} Greek ones`,
  );
}

function byUses(a: { occ: number[] }, b: { occ: number[] }): number {
  return b.occ.length - a.occ.length;
}
