import {
  ingForm,
  pastParticiple,
  simplePast,
  thirdPersonSingular,
} from '@core/morphology/verbForms';
import { codeOf, type SourceWord } from './oshbText';
import type { Usage } from './usage';

/** The English of a verb, in the stem and form that it has here. `verb` is what the dictionary has for it. */
export function verbMeaning(verb: string, source: SourceWord, usage: Usage): string {
  const { word } = source;
  const code = codeOf(source);
  const participle = /^V.s/.test(code) && usage.inStem(word.s, 'passive');
  return participle || inForm(verbOfStem(verb, word.s, code, usage), source, code);
}

const PASSIVE = /^V[PHOMKQLu]/;

/** The dictionary has "go out" for what is "bring out" in another stem, and "kill" for "be killed". */
function verbOfStem(verb: string, strongs: string, code: string, usage: Usage): string {
  const stem = code.charAt(1);
  if (stem === 'q') return verb;
  const found = usage.inStem(strongs, stem);
  if (found) return found;
  const isPassive = PASSIVE.test(code) || (stem === 'N' && usage.usualStem(strongs) !== 'N');
  return isPassive
    ? eachVerb(verb, (one) => (one === 'be' ? one : `be ${pastParticiple(one)}`))
    : verb;
}

/** "Went out", "in going out", "who goes out", "written". */
function inForm(verb: string, { word, prefixes }: SourceWord, code: string): string {
  const isPlural = /^V..(?:2|..p)/.test(code);
  if (/^V.[wp]/.test(code)) {
    return eachVerb(verb, (one) => (one === 'be' && isPlural ? 'were' : simplePast(one)));
  }
  const state = verb.replace(/(^|, )be /g, '$1');
  if (/^V.s/.test(code)) return state === verb ? eachVerb(verb, pastParticiple) : state;
  const last = prefixes.at(-1);
  if (/^V.r/.test(code) && last === 'd') {
    const isOne = /^V...s/.test(code);
    return eachVerb(verb, (one) => {
      if (isOne) return thirdPersonSingular(one);
      return one === 'be' ? 'are' : one;
    });
  }
  if (/^V.r/.test(code)) return state === verb ? eachVerb(verb, ingForm) : state;
  const hasSubject = /V[^hp]c\/Sp/.test(word.m);
  const isGoverned = hasSubject || (/R\/V.c/.test(word.m) && last !== 'l');
  return isGoverned ? eachVerb(verb, ingForm) : verb;
}

/** "Go out, leave" gives "went out, left". */
function eachVerb(verbs: string, change: (verb: string) => string): string {
  return verbs.replace(/(^|, )([a-z]+)/g, (_all, before, verb) => before + change(verb));
}

/** "And I was", "and it came to be", "you will be"; undefined for the forms without a person. */
export function toBe(code: string): string | undefined {
  const [, form = '', person = '', number] = /V.([wqip])(\d).(\w)/.exec(code) ?? [];
  if (!form) return undefined;
  const isOne = number === 's';
  const past = isOne && person !== '2' ? 'was' : 'were';
  if (person === '3' && form === 'p') return past;
  if (person === '3' && form === 'w' && isOne) return 'it came to be';
  const subject = { 1: isOne ? 'I' : 'we', 2: 'you', 3: isOne ? 'it' : 'they' }[person];
  return `${subject} ${/[wp]/.test(form) ? past : 'will be'}`;
}
