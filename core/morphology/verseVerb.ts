import type { InterlinearWord } from '@contract/interlinear';
import { readGreekCode } from '../bible/greekCodes';
import { IRREGULAR_VERBS } from '../bible/irregularVerbs';
import { verbPhrase } from './gloss';
import { ingForm, pastParticiple, simplePast, thirdPersonSingular } from './verbForms';
import { MORE_VERBS } from './verbLists';

/** What a Greek verb is in the English of its verse: "perish" in "should perish". */
export interface VerseVerb {
  /** In its base form, with the words that belong to it: "cast out", "be able". */
  gloss: string;
  isPassive: boolean;
  /** As in the codes: A for "gave", P for "gives"; none behind "have". */
  tense?: 'A' | 'P';
}

/** English verbs by each of their forms. */
export type EnglishVerbs = ReadonlyMap<string, string>;

const BE = /^(be|am|is|are|was|were|been|being)$/;
const HAVE = /^(have|has|had|having)$/;
const SUBJECT = /^(i|you|he|she|it|we|they|there)$/;
/** What else may stand before a verb. */
const MODAL =
  /^(to|will|shall|may|might|should|would|could|must|ought|do|does|did|let|not|and|who|those|one)$/;
/** What else the glosses of a verb hold: "I take up, take away, away with". */
const NO_VERB = /[^p]ly$|^(?:also|among|away|it|perhaps|too|visible|week|word)$/;
/** "Is come" is no passive. */
const MOTION = /^(come|become|go|arrive|depart|fall)$/;
/** "They began laying." */
const BEGIN = /^(began|begin|kept)$/;
/** Alone they say nothing: "put" for "subjected", whose "under" stands at another word. */
const LIGHT = /^(be|do|get|give|go|have|keep|make|put|take)$/;
const MOST_WORDS = 3;
/** Active in form, but "having been lost" and not "having lost". */
const INTRANSITIVE_PERFECTS = new Set(['ἀπόλλυμι', 'πείθω', 'ἀνοίγω']);

/** Its lemma, code and gloss, as in an `InterlinearWord`. */
export type WordInVerse = Pick<InterlinearWord, 'l' | 'm' | 'g'>;

/** Takes the short glosses of a lexicon: "I cast, throw". */
export function indexVerbs(glosses: Iterable<string>): EnglishVerbs {
  const verbs = new Map([['begat', 'beget']]);
  const add = (verb: string) => {
    const forms = [
      thirdPersonSingular(verb),
      simplePast(verb),
      pastParticiple(verb),
      ingForm(verb),
    ];
    for (const form of [verb, ...forms]) if (!verbs.has(form)) verbs.set(form, verb);
  };
  // They come first: "found" is more often a form of "find" than a verb of its own.
  for (const verb of [...IRREGULAR_VERBS.keys(), ...MORE_VERBS]) add(verb);
  for (const gloss of glosses) {
    // "I am weak, sick": what follows "am" is no verb.
    const parts = /^I (?!am |have )/.test(gloss) ? gloss.split(/[,;]/) : [];
    for (const part of parts) {
      const { verb = '' } = verbPhrase(part) ?? {};
      if (verb && !MODAL.test(verb) && !NO_VERB.test(verb)) add(verb);
    }
  }
  return verbs;
}

/** Null when the gloss has no verb, more than a short phrase, or a passive that the Greek has not. */
export function verbOfVerse(
  { l: lemma, m: code, g: gloss }: WordInVerse,
  lemmaGloss: string,
  verbs: EnglishVerbs,
): VerseVerb | null {
  const [first = ''] = gloss.toLowerCase().split(/[,;]/);
  // "Having earnestly testified", but who is "behaving improperly" does not just behave.
  const isAdverb = (word: string) => /[^p]ly$/.test(word) && !verbs.has(word);
  const words = (first.match(/[a-z-]+/g) ?? []).filter(
    (word, at, all) => !SUBJECT.test(word) && !(isAdverb(word) && at < all.length - 1),
  );
  if (/^let (us|him|her|them) /.test(words.join(' '))) words.splice(1, 1);

  const isParticiple = (word = '') => word === pastParticiple(verbs.get(word) ?? '');
  const isHelper = (word = '', next = '') => {
    const isGoing = next.endsWith('ing') && verbs.has(next);
    if (BE.test(word)) return isGoing || isParticiple(next);
    if (HAVE.test(word)) return isParticiple(next);
    return MODAL.test(word) || (BEGIN.test(word) && isGoing);
  };
  const helpers: string[] = [];
  while (words.length > 1 && isHelper(...words)) helpers.push(words.shift() ?? '');
  const helper = helpers.at(-1) ?? '';

  const [main = '', ...rest] = words;
  const verb = BE.test(main) ? 'be' : verbs.get(main);
  if (!verb || words.length > MOST_WORDS || rest.some((word) => BE.test(word))) return null;
  // "Would have emerged", for "would have been".
  if (lemma === 'εἰμί' && verb !== 'be') return null;
  const usual = lemmaGloss.split(/[^a-z]+/);
  const isUsual = usual.includes(verb === 'be' ? 'am' : verb);
  if (lemmaGloss && LIGHT.test(verb) && rest.length === 0 && !isUsual) return null;
  const parsing = readGreekCode(code);
  const isGreekParticiple = parsing.mood === 'P';
  const isBare = !helper && main !== verb && (isGreekParticiple || main !== simplePast(verb));
  const isPast = helper === 'did' || (main !== verb && main === simplePast(verb));
  const isDone = helpers.some((word) => HAVE.test(word)) || (isBare && isParticiple(main));
  const tense = isDone ? undefined : isPast ? 'A' : 'P';
  const phrase: VerseVerb = { gloss: [verb, ...rest].join(' '), isPassive: false, tense };
  if (verb === 'be' || verb === 'have') {
    // "Was fevering" is not known as a verb, and "there is care" has no subject of its own.
    const isOther = /(ing|(?<!asham)ed)$/.test(rest[0] ?? '') || /^there .* /.test(first);
    return rest.length > 0 && isOther ? null : phrase;
  }

  // "Sound", "the present".
  if (isGreekParticiple && !helper && main === verb) return null;
  const isState = BE.test(helper);
  if (!isParticiple(main) || MOTION.test(verb) || !(isState || isBare)) return phrase;
  const hasNoObject = /[XY]/.test(parsing.tense ?? '') && INTRANSITIVE_PERFECTS.has(lemma);
  if (parsing.voice === 'P' || hasNoObject || (isBare && parsing.voice !== 'A'))
    return { ...phrase, isPassive: true };

  // "He is obligated" says how he is, but nobody "is called" by a Greek "call".
  const isLemma = parsing.voice === 'A' && usual.includes(verb);
  if (isBare) return isLemma ? phrase : null;
  if (isLemma) return null;
  if (words.length === MOST_WORDS) return { ...phrase, isPassive: true };
  const stateTense = /^(was|were)$/.test(helper) ? 'A' : 'P';
  return { gloss: `be ${words.join(' ')}`, isPassive: false, tense: tense && stateTense };
}
