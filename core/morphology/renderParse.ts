/*
 * Turns a Greek verb's gloss and parsing codes into a quoted English phrase for that form, such as
 * "he/she/it will send". The phrase is split into its verb and the rest, a passive is recast as
 * "be" with a participle, and the mood then picks the pattern. The indicative alone goes on to be
 * inflected by tense and person. Where no phrase can be made, the parsing is spelled out in lower
 * case instead.
 */
import { type GreekParsing, isDeponent } from '../bible/greekCodes';
import { verbPhrase } from './gloss';
import { MOODS, NUMBERS, PERSONS, TENSES, VOICES } from './grammar';
import { ingForm, pastParticiple, simplePast, thirdPersonSingular } from './verbForms';

const SUBJECT_PRONOUNS: Record<string, string | undefined> = {
  '1S': 'I',
  '1P': 'we',
  '2S': 'you',
  '2P': 'you (all)',
  '3S': 'he/she/it',
  '3P': 'they',
};

/** The verb's form in English, in quotation marks; where the gloss won't do, its parsing in words. */
export function renderParse(gloss: string, parsing: GreekParsing): string {
  const { tense = '', voice = '', mood = '', person = '', number = '' } = parsing;
  const names = [
    TENSES[tense]?.name,
    isDeponent(parsing) ? 'Deponent' : VOICES[voice]?.name,
    MOODS[mood]?.name,
  ];
  // English is tried only when tense, voice and mood all have a name, so a gap or an unknown code
  // goes straight to the wording below.
  const english = names.every(Boolean) && renderParseInEnglish(gloss, parsing);
  if (english) return english;

  const [ordinal] = PERSONS[person]?.name.split(' ') ?? [];
  const who = ordinal && NUMBERS[number] ? `${ordinal} ${NUMBERS[number].name}` : '';
  return [names.filter(Boolean).join(' '), who].filter(Boolean).join(', ').toLowerCase();
}

/** Null where the gloss won't do. */
export function renderParseInEnglish(gloss: string, parsing: GreekParsing): string | null {
  const phrase = verbPhrase(gloss);
  if (!phrase) return null;
  const { tense, voice, mood, person, number } = parsing;

  // A passive is the verb "be" with the participle behind it, and is inflected as "be" does.
  // A gloss like "be afraid" has that form already.
  const isPassive = voice === 'P' && phrase.verb !== 'be';
  const verb = isPassive ? 'be' : phrase.verb;
  // For the verb "send" with the rest " away", a passive becomes "be" with " sent away": plain is
  // then "be sent away" and done is "been sent away". The rest has to bring its own leading space,
  // as nothing is put between the two.
  const rest = isPassive ? ` ${pastParticiple(phrase.verb)}${phrase.rest}` : phrase.rest;
  const isPerfect = tense === 'X' || tense === 'Y';
  const plain = verb + rest;
  const done = pastParticiple(verb) + rest;
  const base = isPerfect ? `have ${done}` : plain;

  if (mood === 'N') {
    return tense === 'F' ? `"to be about to ${phrase.verb}${phrase.rest}"` : `"to ${base}"`;
  }
  if (mood === 'P') {
    if (tense === 'F') return `"about to ${plain}"`;
    return isPerfect || tense === 'A' ? `"having ${done}"` : `"${ingForm(verb)}${rest}"`;
  }

  // Infinitives and participles must have returned before this, since they have no person. A
  // missing person or number makes a key that is not in the table, and so gives null.
  const who = `${person}${number}`;
  const subject = SUBJECT_PRONOUNS[who];
  if (!subject) return null;
  if (mood === 'I') return `"${subject} ${indicative(verb, rest, who, tense, isPassive)}"`;
  if (mood === 'S') return who === '1P' ? `"let us ${base}"` : `"${subject} may ${base}"`;
  if (mood === 'O') return `"${subject} might ${base}"`;
  // Any mood not handled above is worded as a command. A first person has no wording here and
  // gives null.
  if (person === '2') return `"${plain}!" (command)`;
  return person === '3' ? `"Let ${number === 'P' ? 'them' : 'him/her/it'} ${plain}!"` : null;
}

function indicative(
  verb: string,
  rest: string,
  who: string,
  tense = '',
  isPassive = false,
): string {
  const is = { '1S': 'am', '3S': 'is' }[who] ?? 'are';
  const was = who === '1S' || who === '3S' ? 'was' : 'were';
  // Tells "is being sent away", a passive, from "is afraid", where the gloss itself has the "be".
  const being = isPassive ? ' being' : '';
  switch (tense) {
    case 'P':
      if (verb === 'be') return is + being + rest;
      return (who === '3S' ? thirdPersonSingular(verb) : verb) + rest;
    case 'I':
      return verb === 'be' ? was + being + rest : `${was} ${ingForm(verb)}${rest}`;
    case 'A':
      return (verb === 'be' ? was : simplePast(verb)) + rest;
    case 'F':
      return `will ${verb}${rest}`;
    case 'X':
      return `${who === '3S' ? 'has' : 'have'} ${pastParticiple(verb)}${rest}`;
    // The pluperfect comes here, and so does a missing or unknown tense.
    default:
      return `had ${pastParticiple(verb)}${rest}`;
  }
}
