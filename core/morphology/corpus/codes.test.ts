/*
 * Checks how parsings pass between their forms: Greek and Hebrew codes are read into records of
 * features, these are written as short search codes and read back, and features, roles and clause
 * rules are put into words. Some expected records come from the parsers themselves, so those rows
 * also depend on the parsers being right. A feature that is undefined counts as absent, since
 * toEqual makes no difference between the two.
 */
import { expect, test } from 'vitest';
import { describeClauseRule, describeRole } from './clauseWords';
import { parseGreekCode, parseHebrewCode, parseStoredCode } from './parsingCodes';
import { parsingWords, plainTerm } from './plainTerms';
import { codeToFeats, featsToCode, parseQueryText, queryToText } from './searchCodes';

const verb = (words: string) => {
  const [tense, voice, mood] = words.split(' ');
  return { pos: 'verb', tense, voice, mood };
};

// Small letters and a space at the end do not matter, as the first row shows. The 2 in V-2AAN and
// the ATT at the end of V-LAI-3S-ATT add no feature. A known first letter is not enough for a
// result: N-PRI gives null.
test.each([
  ['v-pai-3s ', { ...verb('present active indicative'), person: 'third', number: 'singular' }],
  [
    'V-PNI-3S',
    { pos: 'verb', tense: 'present', mood: 'indicative', person: 'third', number: 'singular' },
  ],
  ['V-2AAN', verb('aorist active infinitive')],
  ['V-XAI-3S', { ...verb('perfect active indicative'), person: 'third', number: 'singular' }],
  [
    'V-LAI-3S-ATT',
    { ...verb('pluperfect active indicative'), person: 'third', number: 'singular' },
  ],
  [
    'V-PAP-NSM',
    {
      ...verb('present active participle'),
      case: 'nominative',
      number: 'singular',
      gender: 'masculine',
    },
  ],
  [
    'A-NSM-C',
    {
      pos: 'adj',
      case: 'nominative',
      number: 'singular',
      gender: 'masculine',
      degree: 'comparative',
    },
  ],
  ['ART-GPF', { pos: 'det', case: 'genitive', number: 'plural', gender: 'feminine' }],
  ['N-PRI', null],
  ['CONJ', null],
  ['P-1DS', null],
  ['', null],
])('the Greek code "%s"', (code, feats) => {
  expect(parseGreekCode(code)).toEqual(feats);
});

// The first letter is the language, and the stem depends on it: q is qal after H and peal after A.
// In HC/Vqw3ms the part before the slash leaves no trace in the features.
test.each([
  [
    'HC/Vqw3ms',
    {
      pos: 'verb',
      stem: 'qal',
      conjugation: 'sequential imperfect',
      person: 'third',
      gender: 'masculine',
      number: 'singular',
    },
  ],
  [
    'AVqp3ms',
    {
      pos: 'verb',
      stem: 'peal',
      conjugation: 'perfect',
      person: 'third',
      gender: 'masculine',
      number: 'singular',
    },
  ],
  [
    'HVqrmsa',
    {
      pos: 'verb',
      stem: 'qal',
      conjugation: 'participle active',
      gender: 'masculine',
      number: 'singular',
      state: 'absolute',
    },
  ],
  ['HR/Ncmsa', { pos: 'noun', gender: 'masculine', number: 'singular', state: 'absolute' }],
  ['HNp', { pos: 'noun' }],
  ['HR', null],
])('the Hebrew code "%s"', (code, feats) => {
  expect(parseHebrewCode(code)).toEqual(feats);
});

test('a stored Hebrew code is read by its last part that is no suffix', () => {
  expect(parseStoredCode('hebrew', 'HNcfsa/Sp3ms')?.pos).toBe('noun');
  // The A stands only at the front of the whole code, yet it must still decide the stem of the
  // part after the slash.
  expect(parseStoredCode('hebrew', 'AC/Vqp3ms')?.stem).toBe('peal');
  expect(parseStoredCode('hebrew', 'ANcmsd/Td')?.state).toBe('determined');
  expect(parseStoredCode('greek', 'N-NSM')?.case).toBe('nominative');
});

// Search codes put gender before number, so NSM turns into NMS. A question mark keeps the place of
// a feature that is left open, because the letters after it are read by position. Open features at
// the end are left out, as the case, gender and number are in V??P.
test.each([
  ['VPAPNMS', parseGreekCode('V-PAP-NSM'), false],
  ['VAAM', verb('aorist active imperative'), false],
  ['V??P', { pos: 'verb', mood: 'participle' }, false],
  ['VAAI3S', parseGreekCode('V-AAI-3S'), false],
  ['Vqw3ms', parseHebrewCode('HVqw3ms'), true],
  ['N?MS', { pos: 'noun', gender: 'masculine', number: 'singular' }, false],
])('the search code %s reads back as it was written', (code, feats, hebrew) => {
  expect(featsToCode(feats ?? {}, hebrew)).toBe(code);
  expect(codeToFeats(code, hebrew)).toEqual(feats);
});

test('a search code with a letter too many, or an unknown one, is refused', () => {
  expect([codeToFeats('NNMSX', false), codeToFeats('Z', false)]).toEqual([null, null]);
  // A part of speech that cannot be written empties the whole code, while a stem that cannot be,
  // as peal below, only becomes a question mark. The missing gender and number add nothing after
  // the 3.
  expect(featsToCode({ pos: 'num' }, false)).toBe('');
  const peal = { pos: 'verb', stem: 'peal', conjugation: 'perfect', person: 'third' };
  expect(featsToCode(peal, true)).toBe('V?p3');
});

test('the text of a query', () => {
  const { words, error } = parseQueryText(' lemma:λόγος@NNMS  strong:g3056 ', false);
  expect(error).toBeNull();
  expect(words.map(({ lemma }) => lemma)).toEqual([
    { kind: 'lemma', value: 'λόγος' },
    { kind: 'strong', value: 'G3056' },
  ]);
  const search = {
    start: 'pattern' as const,
    lang: 'greek-nt' as const,
    words: words.map((word) => ({ ...word, use: null, role: null })),
    gap: 0,
    agree: [],
    scope: 'all',
    narrow: false,
  };
  expect(queryToText(search)).toBe('lemma:λόγος@NNMS strong:G3056');
});

test.each([
  ['@N @N @N', 'Two words at most here; more in Advanced.'],
  ['λόγος', 'Not understood: “λόγος”. Write lemma:λόγος@NNMS, strong:G3056 or @VAAM.'],
  ['@ZAP', 'The code “ZAP” is not one this search knows.'],
])('the query "%s" is refused', (text, error) => {
  expect(parseQueryText(text, false)).toEqual({ words: [], error });
});

test('parsings in words', () => {
  expect(parsingWords(parseGreekCode('V-AAI-3S') ?? {}, false)).toBe(
    'aorist active indicative, third person singular',
  );
  expect(parsingWords(parseHebrewCode('HAamsa') ?? {}, true)).toBe(
    'adjective masculine singular absolute',
  );
  expect(parsingWords(parseHebrewCode('HNcmsa') ?? {}, true)).toBe(
    'noun masculine singular absolute',
  );
  expect(plainTerm('case', 'genitive')).toEqual({ plain: 'of', term: 'genitive' });
  expect(plainTerm('tense', 'future')).toEqual({ plain: 'future', term: '' });
});

// Parts that all name roles are joined by "then", others by a plus. NPofNP is cut into pieces with
// the longest tried first: if N came before NP, the rest, PofNP, would fit no piece. One unknown
// part brings the whole rule back unchanged.
test.each([
  ['V-S', 'verb then subject'],
  ['Det-Np', 'the/a + noun phrase'],
  ['sub-CL', 'subordinate + clause'],
  ['Np2CL', 'noun phrase joining 2 clauses'],
  ['NPofNP', 'noun phrase + belonging to + noun phrase'],
  ['NP', 'noun phrase'],
  ['Zz-Yy', 'Zz-Yy'],
  ['Zz', 'Zz'],
])('the clause rule %s', (rule, words) => {
  expect(describeClauseRule(rule)).toBe(words);
});

test('roles in words', () => {
  // The code aux is handled before the table of roles, which would make it "auxiliary".
  expect(['aux', 'o2', 'err-x', 'xyz'].map(describeRole)).toEqual([
    'address or topic',
    'second object',
    '',
    'xyz',
  ]);
});
