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

/** Null when the gloss has no verb, more than a short phrase, or a sense that the Greek word has not. */
export function verbOfVerse(
  { l: lemma, m: code, g: gloss }: WordInVerse,
  lemmaGloss: string,
  verbs: EnglishVerbs,
): VerseVerb | null {
  const phrase = readPhrase(gloss, verbs);
  if (!phrase) return null;
  const { helpers, main, verb, rest } = phrase;
  // "Would have emerged", for "would have been".
  if (lemma === 'εἰμί' && verb !== 'be') return null;
  const isMeaning = lemmaGloss.split(/[^a-z]+/).includes(verb === 'be' ? 'am' : verb);
  if (lemmaGloss && LIGHT.test(verb) && rest.length === 0 && !isMeaning) return null;

  const greek = readGreekCode(code);
  const { form, tense } = readForm(phrase, greek.mood === 'P');
  const active: VerseVerb = { gloss: [verb, ...rest].join(' '), isPassive: false, tense };
  const passive: VerseVerb = { ...active, isPassive: true };
  if (form === 'noun') return null;
  if (form === 'active') return active;

  const isPerfect = greek.tense === 'X' || greek.tense === 'Y';
  if (greek.voice === 'P' || (isPerfect && INTRANSITIVE_PERFECTS.has(lemma))) return passive;
  const isActive = greek.voice === 'A';
  if (form === 'participle') {
    if (!isActive) return passive;
    return isMeaning ? active : null;
  }
  // Nobody "is called" by a Greek "call", but "he is obligated" says how he is.
  if (isActive && isMeaning) return null;
  if (rest.length === MOST_WORDS - 1) return passive;
  const stateTense = /^(was|were)$/.test(helpers.at(-1) ?? '') ? 'A' : 'P';
  return { ...active, gloss: ['be', main, ...rest].join(' '), tense: tense && stateTense };
}

/** What the English alone says: "lost" is a participle, "was lost" a state, and "the present" a noun. */
function readForm({ helpers, main, verb }: Phrase, isGreekParticiple: boolean) {
  const helper = helpers.at(-1) ?? '';
  const isPast = main !== verb && main === simplePast(verb);
  const isParticiple = main === pastParticiple(verb);
  // "Lost" is also the past of "lose".
  const isBare = isParticiple && !helper && main !== verb && (isGreekParticiple || !isPast);
  const isPerfect = isBare || helpers.some((word) => HAVE.test(word));
  const tense = isPerfect ? undefined : isPast || helper === 'did' ? 'A' : 'P';

  const form = () => {
    if (verb === 'be' || verb === 'have') return 'active';
    if (isGreekParticiple && !helper && main === verb) return 'noun';
    if (MOTION.test(verb)) return 'active';
    if (isBare) return 'participle';
    return isParticiple && BE.test(helper) ? 'state' : 'active';
  };
  return { form: form(), tense } as const;
}

/** "They should have | cast | out". */
interface Phrase {
  helpers: string[];
  main: string;
  /** The base form of `main`. */
  verb: string;
  rest: string[];
}

/** Of a gloss such as "he should perish, be lost", all before the comma. */
function readPhrase(gloss: string, verbs: EnglishVerbs): Phrase | null {
  const [first = ''] = gloss.toLowerCase().split(/[,;]/);
  const words = wordsOf(first, verbs);
  let count = 0;
  while (count < words.length - 1 && isHelper(words[count], words[count + 1], verbs)) count += 1;
  const helpers = words.slice(0, count);
  const [main = '', ...rest] = words.slice(count);
  const verb = BE.test(main) ? 'be' : verbs.get(main);
  if (!verb || rest.length >= MOST_WORDS || rest.some((word) => BE.test(word))) return null;
  if (verb === 'be' || verb === 'have') {
    // "Was fevering" is not known as a verb, and "there is care" has no subject of its own.
    const [next] = rest;
    if (next && (/(ing|(?<!asham)ed)$/.test(next) || /^there .* /.test(first))) return null;
  }
  return { helpers, main, verb, rest };
}

/** Without subject, adverbs and the object of "let". */
function wordsOf(phrase: string, verbs: EnglishVerbs): string[] {
  // "Having earnestly testified", but who is "behaving improperly" does not just behave.
  const isAdverb = (word: string) => /[^p]ly$/.test(word) && !verbs.has(word);
  const words = (phrase.match(/[a-z-]+/g) ?? []).filter(
    (word, at, all) => !SUBJECT.test(word) && !(isAdverb(word) && at < all.length - 1),
  );
  return /^let (us|him|her|them) /.test(words.join(' ')) ? words.toSpliced(1, 1) : words;
}

function isHelper(word = '', next = '', verbs: EnglishVerbs): boolean {
  const isGoing = next.endsWith('ing') && verbs.has(next);
  const isParticiple = next === pastParticiple(verbs.get(next) ?? '');
  if (BE.test(word)) return isGoing || isParticiple;
  if (HAVE.test(word)) return isParticiple;
  return MODAL.test(word) || (BEGIN.test(word) && isGoing);
}
