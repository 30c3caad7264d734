/** The words of a verse by what they say: each form, spelling and little synonym as one. */
import { wordFamily } from '@core/search/wordFamily';
import { plainWords } from '@core/text/plainWords';
import { VERSE_NUMBERS } from './printedWords';

const familiesOf = (words: string): ReadonlySet<string> =>
  new Set(words.trim().split(/\s+/).map(wordFamily));

/** They carry no sense that could be told otherwise. */
const LITTLE = familiesOf(`
  a this that these those such in on at by to unto into onto upon from with for as like out off up down over
  under about before after through towards among between within away back forth again once together along
  around of be have do will shall would should can could may might must let come go get make say
  he him his himself she her it its they them their themselves who whom whose which what where when
  while i me my we us our you your thine myself yourself own one man other people person beings everyone
  anyone someone anything something thing matter and also too even so then therefore wherefore thus
  hence now yet still but because since if though both either here there than how why just very
  indeed behold lo verily truly oh o ever forever`);
export const isLittle = (word: string): boolean => LITTLE.has(word);

export const NOT = 'not';
/** A retelling can't add any of these without a change of sense. */
const LIMITS: Record<string, string> = {
  [NOT]: `not no nor neither never none nothing nobody cannot without dont doesnt didnt isnt arent wasnt
    werent cant couldnt wont wouldnt shouldnt hasnt havent hadnt`,
  some: 'some few almost hardly',
  only: 'only alone except unless',
  all: 'all every everything each whole',
};
export const isLimit = (word: string): boolean => word in LIMITS;

export const A = 'a';
export const GOD = 'god';
/** "Willing" is no form of "will", and "men" are more than "a man": a verse may be for all of them. */
const ALIKE = new Map(
  Object.entries({
    ...LIMITS,
    [A]: 'a an',
    i: 'i me',
    person: 'man person',
    man: 'men human humans humanity mankind',
    willing: 'willing',
    [GOD]: 'god lord jehovah',
  }).flatMap(([sense, words]) => words.split(/\s+/).map((word) => [word, sense] as const)),
);

const MOST_KEPT = 100_000;
const known = new Map<string, string>();

export function senseOf(word: string): string {
  const sense = known.get(word) ?? ALIKE.get(word) ?? wordFamily(word);
  if (known.size < MOST_KEPT) known.set(word, sense);
  return sense;
}

export const sensesOf = (text: string): string[] =>
  plainWords(text.replace(VERSE_NUMBERS, ' '))
    .split(' ')
    .filter((word) => word && word !== 'the')
    .map(senseOf);
