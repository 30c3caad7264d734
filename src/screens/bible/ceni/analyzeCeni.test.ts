/*
 * Runs short texts through the analysis and compares what each category keeps.
 */
import { expect, test } from 'vitest';
import { analyzeCeni, type CeniCategory } from './analyzeCeni';

// Each phrase is followed by its first and last word index, counted from 0. A dash is no word, so
// the "because" after it has index 1.
test.each<[string, Partial<Record<CeniCategory, string[]>>]>([
  [
    'Therefore ye shall keep the commandment.',
    { commands: ['ye shall 1–2', 'keep 3–3', 'commandment. 5–5'], inferences: ['Therefore 0–0'] },
  ],
  ['Thou shalt not kill', { commands: ['Thou shalt 0–1'] }],
  ['Wherefore, — because thus', { inferences: ['Wherefore, 0–0', 'because 1–1', 'thus 2–2'] }],
  ['The must needs be', { inferences: ['must needs 1–2'] }],
  ['and his commands: He that Believeth', {}],
  ['he shall keep it', {}],
  ['1 — 2', {}],
])('%s', (text, expected) => {
  const { reference, ...found } = analyzeCeni(text, 'John 1:1');
  const phrases = Object.entries(found).map(([category, matches]) => [
    category,
    matches.map(({ phrase, startWord, endWord }) => `${phrase} ${startWord}–${endWord}`),
  ]);
  // Categories that a case leaves out must be empty: "he shall keep it" weighs 1 + 1 = 2, less
  // than the 3 needed.
  expect(Object.fromEntries(phrases)).toEqual({
    commands: [],
    examples: [],
    inferences: [],
    ...expected,
  });
});
