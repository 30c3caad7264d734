/*
 * Checks how `joinMorphemes` shares out the facts of whole words among their morphemes, with two
 * Hebrew words of two parts and an Aramaic one of a single part.
 */
import { expect, test } from 'vitest';
import { joinMorphemes } from './hebrewWords';

const entry = (hebrew: string) => ({ hebrew }) as Parameters<typeof joinMorphemes>[2][string];
/**
 * The join reads only the id, so the other four fields stay blank.
 */
const morphemes = (...ids: string[]) =>
  ids.map((id) => [id, '', '', '', ''] as [string, string, string, string, string]);

test('each morpheme has its own parsing, and the main one the lemma and number of the word', () => {
  const words = [
    { t: 'וַ/יֹּאמֶר', s: 'H559', m: 'HC/Vqw3ms', g: 'and he said' },
    { t: 'דְּבָר֖/וֹ', s: 'H1697', m: 'HNcmsc/Sp3ms', g: 'his word' },
    { t: 'אֲמַר', s: 'H560', m: 'AVqp3ms', g: 'said' },
  ];
  const verses = { 1: [morphemes('a1', 'a2'), morphemes('b1', 'b2'), morphemes('c1')] };
  const lexicon = { H559: entry('אָמַ֣ר'), H1697: entry('דָּבָר') };
  const details = joinMorphemes({ verses: [{ v: 1, words }] }, { verses }, lexicon);

  const picture = [...details].map(
    ([id, { feats, word }]) => `${id} ${feats?.stem ?? feats?.pos ?? '-'} ${word?.lemma ?? '-'}`,
  );
  // A dash after the features means no word. `c1` does have one, but H560 is not in the lexicon,
  // so its lemma is empty. The accent in the entry for H559 is gone from the lemma of `a2`.
  expect(picture).toEqual(['a1 - -', 'a2 qal אָמַר', 'b1 noun דָּבָר', 'b2 - -', 'c1 peal ']);
  expect(details.get('a2')?.word).toMatchObject({ strong: 'H559', morph: 'HC/Vqw3ms' });
});
