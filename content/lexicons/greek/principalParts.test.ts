/*
 * Checks the hand-kept table of principal parts against the forms in the built lexicon.
 * `builtForms` sorts the forms of each verb by the part they rest on, under keys such as "λύω 3".
 * One test compares which parts exist, the other compares stems by their consonants; both run only
 * when the lexicon has been built.
 */
import type { LemmaRow, LemmaShard } from '@contract/lexicons';
import { readGreekCode } from '@core/bible/greekCodes';
import { PRINCIPAL_PARTS } from '@core/morphology/principalParts';
import { expect, test } from 'vitest';
import { readBuilt, readOnce } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';

const whenBuilt = test.runIf(hasContent('/data/greeklex/'));
const verbs = Object.entries(PRINCIPAL_PARTS);
/**
 * Present and imperfect share part 1. Future and aorist split by voice: the passive of both rests
 * on part 6, otherwise they are 2 and 3. The remaining tenses give 4 in the active and 5 in other
 * voices.
 */
function partNumber(code: string): number {
  const { tense = '', voice = '' } = readGreekCode(code);
  if ('PI'.includes(tense)) return 1;
  if ('FA'.includes(tense)) return 'PO'.includes(voice) ? 6 : tense === 'F' ? 2 : 3;
  return voice === 'A' ? 4 : 5;
}

/** The forms of the New Testament that are built on each part: "λύω 3". */
const builtForms = readOnce(() => {
  const rows = readBuilt<LemmaRow[]>('/data/greeklex/lemmas.json');
  // Position 0 of a row is the lemma and position 6 its shard, as `lemmaRow` writes them.
  const shardOf = new Map(rows.map((row) => [row[0], row[6]]));
  const forms = new Map<string, string[]>();
  for (const [lemma] of verbs) {
    const entry = readBuilt<LemmaShard>(`/data/greeklex/s${shardOf.get(lemma)}.json`)[lemma];
    for (const { form, parse } of entry?.f ?? []) {
      const key = `${lemma} ${partNumber(parse)}`;
      forms.set(key, [...(forms.get(key) ?? []), form]);
    }
  }
  return forms;
});

/**
 * One pattern for each part, in order. They have no accents, so they fit only what `plain`
 * returns.
 */
const ENDING = [
  /(ομαι|μαι|μι|ω)$/,
  /[σξψ]?(ουμαι|ομαι|ω)$/,
  /[σξψκ]?(αμην|ομην|ην|ων|ον|α)$/,
  /κ?α$/,
  /.?μαι$/,
  /[θφχ]?θ?ην$/,
];

/**
 * The consonants carry the stem: vowels change with augment, contraction and ending. Consonants
 * that change into each other count as one.
 */
function stemLetters(word: string): string {
  return plain(word)
    .replace(/[αεηιουω]/g, '')
    .replace(/[κγχξ]/g, 'κ')
    .replace(/[πβφψ]/g, 'π')
    .replace(/[τδθζ]/g, 'τ')
    .replace(/(.)\1+/g, '$1');
}

function plain(word: string): string {
  return word
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^α-ω]/g, '');
}

/** Rare second stems, and words that the text's editors count under another verb. */
const STRAYS = /^(ἴστε|ἴσασι|ὄψησθε|πέπτωκαν|εἰδ|ᾔδ)/;

test('there are 85 verbs of six parts, of which 14 are deponent', () => {
  expect(verbs).toHaveLength(85);
  expect(verbs.filter(([, { parts }]) => parts.length !== 6)).toEqual([]);
  expect(verbs.filter(([, { deponent }]) => deponent)).toHaveLength(14);
});

whenBuilt('a part is missing exactly when the New Testament has no form of it', () => {
  const forms = builtForms();
  // Compares both ways: a part without forms and forms without a part are both listed. A part "-"
  // counts as present.
  const wrong = verbs.flatMap(([lemma, { parts }]) =>
    parts
      .map((part, index) => ({ part, key: `${lemma} ${index + 1}` }))
      .filter(({ part, key }) => forms.has(key) !== (part !== null)),
  );
  expect(wrong).toEqual([]);
});

whenBuilt('every form is built on the stem of its part', () => {
  const forms = builtForms();
  const strange = verbs.flatMap(([lemma, { parts }]) =>
    parts.flatMap((part, index) => {
      const key = `${lemma} ${index + 1}`;
      if (!part || part === '-') return [];
      // γέγραμμαι loses "μμαι", since its last consonant has changed before the ending. What
      // remains, "γεγρα", becomes "κρ" without vowels and doubles. γέγραπται gives "κρπτ", which
      // begins with "κρ" and so passes.
      const stem = stemLetters(plain(part).replace(ENDING[index] ?? '', ''));
      const isOther = (form: string) => !stemLetters(form).startsWith(stem) && !STRAYS.test(form);
      const others = forms.get(key)?.filter(isOther) ?? [];
      return others.map((form) => `${key} ${part}: ${form}`);
    }),
  );
  expect(strange).toEqual([]);
});
