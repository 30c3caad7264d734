/*
 * Checks how a parsing code and an English gloss become a readable explanation, with the emphasis
 * on inflecting the English verb. explainMorphology works from a dictionary gloss alone, while
 * explainInVerse starts from the wording at the word's place in a verse and needs an index of
 * known verbs, built with indexVerbs. Most cases are table rows of input and expected rendering,
 * so a new rule is best covered by a new row. An empty rendering is an expected outcome, not a
 * failure.
 */
import { expect, test } from 'vitest';
import { explainInVerse, explainMorphology } from './explainMorphology';
import { posColor } from './posColor';
import { indexVerbs } from './verseVerb';

// A rendering in quotes is English made from the gloss. Where the gloss gives no usable verb, as
// with "Lord" or null, the names of the features stand there without quotes. Of a gloss with
// several senses the first is used: "I (do) teach; tell" gives "we teach". The row with
// "constructor" makes sure that a word which is also a property of every plain object is treated
// like any other word.
test.each([
  ['V-PAI-3S', 'love', '"he/she/it loves"'],
  ['V-PDI-3S', 'to cry out, shout', '"he/she/it cries out"'],
  ['V-PAI-1P', 'I (do) teach; tell', '"we teach"'],
  ['V-PPI-1S', 'stop', '"I am being stopped"'],
  ['V-IAI-2P', 'die', '"you (all) were dying"'],
  ['V-IPI-3S', 'admit', '"he/she/it was being admitted"'],
  ['V-AAI-3S', 'say', '"he/she/it said"'],
  ['V-2AAI-3P', 'traffic', '"they trafficked"'],
  ['V-API-3S', 'write', '"he/she/it was written"'],
  ['V-FPI-2S', 'open', '"you will be opened"'],
  ['V-RAI-3S', 'see', '"he/she/it has seen"'],
  ['V-YPI-3P', 'cast out', '"they had been cast out"'],
  ['V-PAI-3S', 'I am', '"he/she/it is"'],
  ['V-IAI-3P', 'was', '"they were"'],
  ['V-PMI-1S', 'be able', '"I am able"'],
  ['V-API-3P', 'be afraid', '"they were afraid"'],
  ['V-PPI-3S', 'be able', '"he/she/it is able"'],
  ['V-IPI-3S', 'be able', '"he/she/it was able"'],
  ['V-APS-3S', 'fulfil', '"he/she/it may be fulfilled"'],
  ['V-AAS-1P', 'go', '"let us go"'],
  ['V-XPS-3P', 'perfect', '"they may have been perfected"'],
  ['V-AMO-3S', 'become', '"he/she/it might become"'],
  ['V-PAM-2P', 'love', '"love!" (command)'],
  ['V-APD-3P', 'baptize', '"Let them be baptized!"'],
  ['V-PAN', 'believe', '"to believe"'],
  ['V-XPN', 'give', '"to have been given"'],
  ['V-FPN', 'judge', '"to be about to judge"'],
  ['V-PAP-NSM', 'see', '"seeing"'],
  ['V-AAP-NSM', 'go', '"having gone"'],
  ['V-FPP-GPN', 'speak', '"about to be spoken"'],
  ['V-PAI-3S', 'constructor', '"he/she/it constructors"'],
  ['V-PAI-3S', 'Lord', 'present active indicative, 3rd singular'],
  ['V-PDI-3S', null, 'present deponent indicative, 3rd singular'],
  ['V-PAP-NSM', 'the sower', 'present active participle'],
  ['V-PAM-1P', 'go', 'present active imperative, 1st plural'],
  ['V-PAI', 'go', 'present active indicative'],
  ['V-AAN', 'make to lie down again', 'aorist active infinitive'],
  ['V', 'go', ''],
  ['N-NSM', 'word', ''],
])('%s of %j reads %s', (code, gloss, rendering) => {
  expect(explainMorphology(code, gloss)?.fullRendering).toBe(rendering);
});

// The last column joins the names of all elements. A deponent verb lists no voice, and a code that
// is not known is its own name, even when it matches a built-in property.
test.each([
  ['V-AAI-3S', 'Verb', 'Aorist, Active, Indicative, 3rd Person, Singular'],
  ['V-PDI-1P', 'Verb', 'Present, Indicative, 1st Person, Plural'],
  ['V-PAN', 'Verb', 'Present, Active, Infinitive'],
  ['V-PAP-NSM', 'Verb', 'Present, Active, Participle, Singular'],
  ['N-GPF', 'Noun', 'Genitive, Plural, Feminine'],
  ['T-DSN', 'Article', 'Dative, Singular, Neuter'],
  ['ADV', 'Adverb', ''],
  ['constructor', 'constructor', ''],
])('%s is a %s: %s', (code, posName, names) => {
  const explanation = explainMorphology(code);
  expect(explanation?.posName).toBe(posName);
  expect(explanation?.elements.map(({ name }) => name).join(', ')).toBe(names);
});

test('examples are made from the gloss, the person and the number', () => {
  const examples = (code: string, gloss: string) =>
    explainMorphology(code, gloss)?.elements.map(({ example }) => example);
  expect(examples('V-FAM-3P', 'I said, told')).toEqual([
    '"will say" — action in future time',
    '"say" — the subject performs the action',
    '"let him/her say!" (3rd person command)',
    '"they"',
    undefined,
  ]);
  // Index 2 is the mood, after tense and voice. Only the leading verb of a longer gloss is used,
  // and an empty gloss falls back on "do".
  expect(examples('V-AAN', 'make to lie down')?.[2]).toBe('"to make"');
  expect(examples('V-AAN', '')?.[2]).toBe('"to do"');
  expect(explainMorphology('')).toBeNull();
});

test('a code has the colour of its part of speech, or the colour of text', () => {
  // The case of the letters does not matter, and both an unknown and an empty code get the text
  // colour.
  expect(['t-nsm', 'V-PAN', 'INJ-X', ''].map(posColor)).toEqual([
    '#78909c',
    '#1565c0',
    '#333',
    '#333',
  ]);
});

/**
 * The glosses may hold several verbs each, so "perish" and "answer" are both known from the last
 * one.
 */
const verbs = indexVerbs(['I touch, kindle', 'I cast out', 'I am able', 'I perish, answer']);

// The sense comes with the verse's own wording, but the code decides the form: "they began
// speaking" with an imperfect becomes "they were speaking". Capitals, questions and added adverbs
// are smoothed away. Wording that yields no verb, such as "things present", gives an empty text
// here and not the names of the features.
test.each([
  ['V-AMS-3S', 'should perish', '"he/she/it may perish"'],
  ['V-PAS-1P', 'we should perish', '"we may perish"'],
  ['V-PAS-1P', 'let us touch', '"let us touch"'],
  ['V-ADI-3S', 'He touched', '"he/she/it touched"'],
  ['V-AOI-3S', 'Answered', '"he/she/it answered"'],
  ['V-API-3S', 'was written', '"he/she/it was written"'],
  ['V-APP-NSM', 'Having risen', '"having risen"'],
  ['V-PDI-2P', 'are you able', '"you (all) are able"'],
  ['V-XAI-3S', 'He has seen', '"he/she/it has seen"'],
  ['V-YAI-3S', 'knew', '"he/she/it knew"'],
  ['V-IAI-3P', 'they began speaking', '"they were speaking"'],
  ['V-PPP-NSM', 'written', '"being written"'],
  ['V-AAM-2P', 'Cast out', '"cast out!" (command)'],
  ['V-PAP-NPN', 'things present', ''],
  ['V-ADP-NPM', 'having earnestly spoken', '"having spoken"'],
  ['V-PAN', 'to be speaking falsely', '"to speak falsely"'],
  ['V-AAI-3S', 'he fevered', ''],
  ['N-NSM', 'love', ''],
])('%s in the sense of "%s" reads %s', (m, g, rendering) => {
  // Lemma and lemma gloss are left empty, so the rendering can only come from the wording and the
  // index.
  expect(explainInVerse({ l: '', m, g }, '', verbs)?.fullRendering).toBe(rendering);
});

test.each([
  ['λαλέω', 'I speak', 'V-AAI-1S', 'spoken', '"I spoke"'],
  ['γινώσκω', 'I know', 'V-PAI-3P', 'am known', ''],
  ['δοκέω', 'I think, seem', 'V-PAP-GPM', 'written', ''],
  ['ὀφείλω', 'I owe, ought', 'V-PAI-3S', 'is cast out', '"he/she/it is cast out"'],
  ['ἀπορέω', 'I am at a loss', 'V-IAI-3P', 'were written', '"they were written"'],
  ['ἀπόλλυμι', 'I destroy, lose', 'V-XAP-NSM', 'lost', '"having been lost"'],
  ['πίπτω', 'I fall', 'V-AAI-3S', 'Fallen', '"he/she/it fell"'],
])('%s (%s), %s, is active in Greek, also as "%s"', (l, lemmaGloss, m, g, rendering) => {
  expect(explainInVerse({ l, m, g }, lemmaGloss, verbs)?.fullRendering).toBe(rendering);
});

test('nobody acts on the subject of a passive that English has as an active', () => {
  // In this code P stands for the voice and again for the participle. The elements come in the
  // order tense, voice, mood, so the first P found is the voice.
  const voiceOf = (g: string) =>
    explainInVerse({ l: '', m: 'V-APP-NSM', g }, '', verbs)?.elements.find(
      ({ code }) => code === 'P',
    );
  // toEqual compares the whole element, so an added explanation of who acts would make this fail.
  expect(voiceOf('Having risen')).toEqual({ category: 'Voice', code: 'P', name: 'Passive' });
  expect(voiceOf('having been seen')?.significance).toMatch(/^The subject receives/);
});

// The columns are in another order than in the table above: here the lemma's gloss comes after the
// wording.
test.each([
  // Its perfect means a present; that of "speak" does not.
  ['οἶδα', 'V-XAI-1P', 'We know', 'I know', '"we know"'],
  ['λαλέω', 'V-XAI-1S', 'speak', 'I speak, say', '"I have spoken"'],
  // The rest of the phrase stands at other words: "has precedence", "keep from evil".
  ['γίνομαι', 'V-XAI-3S', 'has', 'I come into being, am born', ''],
  ['παύω', 'V-AAM-3S', 'let him keep', 'I cause to cease', ''],
  ['εἰμί', 'V-IAI-3S', 'would have perished', 'I am, exist', ''],
])('%s %s as “%s”', (l, m, g, lemmaGloss, rendering) => {
  // This index includes "keep" and "perish", so the empty renderings above do not come from a verb
  // that is missing in it.
  const known = indexVerbs(['I know', 'I speak', 'I keep', 'I perish']);
  expect(explainInVerse({ l, m, g }, lemmaGloss, known)?.fullRendering).toBe(rendering);
});
