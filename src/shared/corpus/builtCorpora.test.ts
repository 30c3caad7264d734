/*
 * Checks the search of each built corpus against a second, much simpler count made from the same
 * word table. The table is read two ways: readVerses flattens it into verses of plain words, while
 * indexMorphCorpus builds the index that runMorphQuery searches. Both totals must agree, first for
 * a sample of lemmas and then for words and pairs taken from the text.
 */
import { hasContent } from '@content/checks/hasContent';
import type { MorphCorpusId, MorphFeats, MorphWordTable } from '@contract/morphology';
import type { MorphToken } from '@contract/morphologySearch';
import { indexMorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { runMorphQuery } from '@core/morphology/corpus/runQuery';
import { expect, test } from 'vitest';

interface Word {
  lemma: string;
  strong: string;
  feats: MorphFeats[];
}

/** The words that are read, verse by verse, straight from the file. */
function readVerses({ words, lemmas, strongs, feats, verses, ketiv }: MorphWordTable): Word[][] {
  // Ketiv entries are positions in the whole word table, hence the test against first + at below,
  // not at alone.
  const unread = new Set(ketiv);
  return verses.map(([, , , first, count]) =>
    words.slice(first, first + count).flatMap(([lemma, strong, records], at) => {
      if (unread.has(first + at)) return [];
      // A word has either one record index or a list of them; wrapping and flattening makes a list
      // of both.
      const ofWord = [records].flat().map((index) => feats[index] ?? {});
      return { lemma: lemmas[lemma] ?? '', strong: strongs[strong] ?? '', feats: ofWord };
    }),
  );
}

/**
 * A token field that is missing or empty asks for nothing. The wanted features must all hold
 * within one record: features spread over two records of a word do not fit.
 */
function fits(word: Word, { lemma, strong, feats = {} }: MorphToken): boolean {
  const wanted = Object.entries(feats);
  return (
    (!lemma || lemma === word.lemma) &&
    (!strong || strong === word.strong) &&
    (wanted.length === 0 ||
      word.feats.some((record) =>
        wanted.every(([field, value]) => record[field as 'pos'] === value),
      ))
  );
}

function countStarts(verses: Word[][], first: MorphToken, second?: MorphToken, max = 0): number {
  // With max = 1 the second token may stand one or two places after the first. A start counts once
  // however many followers fit, and no pair crosses a verse.
  const isStart = (word: Word, at: number, verse: Word[]) =>
    fits(word, first) &&
    (!second || verse.slice(at + 1, at + 2 + max).some((next) => fits(next, second)));
  return verses.reduce((total, verse) => total + verse.filter(isStart).length, 0);
}

const CORPORA: MorphCorpusId[] = ['greek-nt', 'hebrew-ot'];

for (const id of CORPORA) {
  test.runIf(hasContent(`/data/morph/${id}.json`))(
    `${id}: a search finds what a plain count finds`,
    async () => {
      const table: MorphWordTable = await (await fetch(`/data/morph/${id}.json`)).json();
      const verses = readVerses(table);
      const corpus = indexMorphCorpus(table, null, null);
      const count = (tokens: MorphToken[], max = 0) =>
        runMorphQuery(corpus, { tokens, gaps: [{ max }] }).total;

      for (const lemma of table.lemmas.filter((_, index) => index % 200 === 0)) {
        expect([lemma, count([{ lemma }])]).toEqual([lemma, countStarts(verses, { lemma })]);
      }

      // Each pair of words is taken from the text, so that there is something to find.
      const step = Math.floor(verses.length / 15);
      for (const [index, verse] of verses.entries()) {
        const max = index % 3;
        // The second word is the farthest that the gap allows: with max = 2 the pair is verse[1]
        // and verse[4].
        const [one, two] = [verse[1], verse[2 + max]];
        if (index % step !== 0 || !one || !two) continue;
        const feats = two.feats.at(-1);
        const searches: MorphToken[][] = [
          [{ feats: one.feats[0] }],
          [{ strong: one.strong }, { feats }],
          [{ feats: one.feats[0] }, { strong: two.strong }],
          [{ feats: { pos: one.feats[0]?.pos } }, { feats }],
        ];
        for (const [first = {}, second] of searches) {
          const found = count(second ? [first, second] : [first], max);
          expect(found).toBe(countStarts(verses, first, second, max));
          expect(found).toBeGreaterThan(0);
        }
      }
    },
  );
}
