import type { WordParse } from '@contract/latinAndGerman';
import { readGreekCode } from '@core/bible/greekCodes';
import { isParticiple, isVerb, likeness, narrow } from './agreement';
import type { Forms } from './forms';
import { CASES_AFTER, clauseOf, type GermanVerse } from './verse';

/** With one of these in its clause a form such as "sehen" is an infinitive, or "gesehen" a participle. */
export const AUXILIARIES =
  /^(?:k[aöo]nn|k[öo]nn|soll|will|woll|mu[sß]|müss|m[aöo]g|m[öo]ch|darf|dürf|dürft|werd|wird|wirst|würd|la[sß]|läßt|ließ|ha[bts]|hät|bin$|bist$|ist$|sind$|seid$|sei$|war|wär|ward|wurd)/;

const MODALS = /^(?:k[aöo]nn|soll|will|woll|mu[sß]|müss|m[aöo]g|m[öo]ch|darf|dürf)/;

const SUBJECTS: Record<string, [person: string, number: string]> = {
  ich: ['1', 'singular'],
  du: ['2', 'singular'],
  wir: ['1', 'plural'],
  ihr: ['2', 'plural'],
};

/** What the verb is among the words around it; undefined for what is no verb. */
export function parseVerb(
  verse: GermanVerse,
  at: number,
  noun: WordParse | undefined,
): WordParse | undefined {
  const word = verse.lower[at] ?? '';
  const choices = inPlaceOf(verbForms(word, verse.forms), word, noun);
  const others = othersInClause(verse, at);
  return dependentVerb(verse, at, choices, others) ?? finiteVerb(verse, at, choices, others);
}

/** The other words of its clause, in small letters. */
export const othersInClause = (verse: GermanVerse, at: number): string[] =>
  clauseOf(verse, at, verse.words)
    .filter((other) => other !== verse.words[at])
    .map((other) => other.toLowerCase());

/** The infinitive or participle that hangs on another verb: "soll vollendet werden". */
function dependentVerb(
  { words, lower, forms }: GermanVerse,
  at: number,
  choices: WordParse[],
  others: string[],
): WordParse | undefined {
  // "die Zuversicht gewonnen haben"
  const isAuxiliary =
    !!forms.verbs.get(words[at - 1] ?? '')?.some(isParticiple) &&
    /^(?:haben|sein|werden)$/.test(choices[0]?.lemma ?? '') &&
    !others.some((word) => MODALS.test(word));
  const hasAuxiliary = !isAuxiliary && others.some((word) => AUXILIARIES.test(word));
  if (lower[at - 1] !== 'zu' && !hasAuxiliary) return undefined;
  const dependent = choices.filter(({ person }) => person === undefined);
  // "behalten hatten", but "behalten sollten"
  const isPerfect = others.some((word) => /^h[aä][bt]/.test(word));
  return (isPerfect && dependent.find(isParticiple)) || dependent[0];
}

function finiteVerb(
  verse: GermanVerse,
  at: number,
  choices: WordParse[],
  others: string[],
): WordParse | undefined {
  const greek = verse.greek[at];
  const { person: greekPerson, mood: greekMood = '' } = readGreekCode(greek?.m ?? '');
  const infinitive = choices.find(({ mood }) => mood === 'infinitive');
  const subject = subjectAmong(others);
  // "ermahnen" is no "they encourage" where the Greek has neither subject nor person.
  const hasPlural = others.some((word) => /^(?:sie|die|alle|welche)$/.test(word));
  if (infinitive && isVerb(greek) && /[NP]/.test(greekMood) && !subject && !hasPlural)
    return infinitive;

  const isFirst =
    verse.startsSentence[at] ||
    at === verse.clauses[at]?.[0] ||
    /^(?:so|und)$/.test(verse.lower[at - 1] ?? '');
  const mayCommand = greekMood === 'M' || (isFirst && !greekPerson);
  const fits = ({ person, number, mood }: WordParse) => {
    if (subject) return person === subject[0] && number === subject[1] && mood !== 'imperative';
    if (mood === 'imperative')
      return mayCommand && !others.some((word) => /^(?:er|sie|es|man)$/.test(word));
    const hasNumber = likeness({ pos: 'verb', number }, greek) > 0;
    return !!greekPerson && !mayCommand && person === greekPerson && hasNumber;
  };
  // "verführen" is seldom a form of "verfahren".
  const isRare = ({ mood }: WordParse) => Number(mood === 'subjunctive');
  const finite = choices
    .filter(({ person }) => person !== undefined)
    .sort((a, b) => isRare(a) - isRare(b));
  const fitting = finite.find(fits);
  // "ich sah ein Tier aufsteigen"
  if (!fitting && subject && infinitive) return infinitive;
  const chosen = fitting ?? finite.find(({ person }) => person === '3') ?? finite[0] ?? choices[0];
  // "Lasset uns": without its subject the form is a command.
  const isCommand = isFirst && !subject && chosen?.person === '2' && chosen.number === 'plural';
  return isCommand ? { ...chosen, tense: undefined, mood: 'imperative' } : chosen;
}

function subjectAmong(others: string[]) {
  return (
    others
      // "die mit ihr die Ehe gebrochen haben"
      .filter((_, index) => !CASES_AFTER.has(others[index - 1] ?? ''))
      .map((word) => SUBJECTS[word])
      .find(Boolean)
  );
}

/** "antust" is "an" and "tust", and "zurechtbringen" "zurecht" and "bringen". */
function verbForms(word: string, forms: Forms): WordParse[] {
  const found = forms.verbs.get(word);
  if (found) return found;
  const [, prefix = '', plain = ''] = PREFIXED.exec(word) ?? [];
  return (forms.verbs.get(plain) ?? []).map((verb) => ({
    ...verb,
    lemma: prefix + verb.lemma,
    separable: true,
  }));
}
export const PREFIXED =
  /^((?:her|hin|vor|zu|um|da|mit|ent)?(?:ab|an|auf|aus|bei|durch|ein|empor|entgegen|fort|heim|her|hin|mit|nach|nieder|recht|rück|über|um|unter|vor|weg|weiter|wieder|zu|zurück|zusammen))(.{3,})$/;

/** Only with a noun a participle has an ending: "welche ihn versuchten" has none. */
function inPlaceOf(verbs: WordParse[], word: string, noun: WordParse | undefined): WordParse[] {
  if (noun || !/te[nmrs]?$/.test(word)) return verbs;
  return narrow(verbs, (verb) => !isParticiple(verb) || verb.tense === 'present');
}
