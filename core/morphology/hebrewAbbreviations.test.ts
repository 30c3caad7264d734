/*
 * Checks how abbreviations in lexicon text are split off and spelled out, and how part-of-speech
 * codes get their labels, including empty and unknown input.
 */
import { expect, test } from 'vitest';
import { expandHebrewAbbreviations, hebrewPosLabel } from './hebrewAbbreviations';

// In "abs.. m.f." nothing is expanded: a second full stop follows "abs.", and "m." and "f." touch
// each other without a separator.
test.each([
  ['n. pr. m.', ['n. pr.=proper name', ' ', 'm.=masculine']],
  ['(cf. Isr.)', ['(', 'cf.=compare', ' ', 'Isr.=Israel', ')']],
  ['pl.,sg.', ['pl.=plural', ',', 'sg.=singular']],
  ['Hithpa. Esp. esp.', ['Hithpa.=Hithpael', ' ', 'Esp.=Especially', ' ', 'esp.=especially']],
  ['etc., Qal abs.. m.f.', ['etc.=etc.', ', Qal abs.. m.f.']],
  ['', []],
])('"%s" is written out', (text, pieces) => {
  const read = expandHebrewAbbreviations(text).map((piece) =>
    typeof piece === 'string' ? piece : `${piece.abbr}=${piece.full}`,
  );
  expect(read).toEqual(pieces);
});

test('a part of speech has its name, and an unknown code stands as it is', () => {
  const codes = ['n.pr.loc', ' adj ', 'N.M', 'vb. denom', 'constructor', undefined];
  expect(codes.map(hebrewPosLabel)).toEqual([
    'proper name of a place',
    'adjective',
    'N.M',
    'denominative verb',
    'constructor',
    '',
  ]);
});
