import { wordKey } from '@core/bible/words';

const set = (words: string): ReadonlySet<string> => new Set(words.split(' '));

const SUBJECTS = set('i thou he she it we ye they');
const MODALS = set(
  'shall shalt will wilt should shouldest would wouldest may mayest might mightest can canst could must let',
);

/** What English puts around a noun or verb where Greek and Hebrew have endings or other words. */
const SMALL_WORDS: ReadonlySet<string> = new Set([
  ...SUBJECTS,
  ...set('a an the o this that these those which who whom what there such some any'),
  ...set('me thee him her us you them my mine thy thine his its our your their'),
  ...set('myself thyself himself herself itself ourselves yourselves themselves own'),
  ...set(
    'of to unto in into on upon at by for from with as among against over through after before beside',
  ),
  ...set('and but or nor neither not no also even so then when while if because lest than now yet'),
  ...set('therefore wherefore though until till how'),
]);

export const AUXILIARIES: ReadonlyMap<string, string> = new Map(
  Object.entries({
    be: 'be am art is are was wast were wert been being',
    have: 'have hast hath had hadst having',
    do: 'do dost doth did didst',
  }).flatMap(([verb, forms]) => forms.split(' ').map((form) => [form, verb] as const)),
);

/** A word that carries meaning of its own. */
export function isContentWord(word: string): boolean {
  const key = wordKey(word);
  return !SMALL_WORDS.has(key) && !MODALS.has(key) && !AUXILIARIES.has(key);
}

/** The words of a phrase that say most: those with a meaning of their own, else its verbs, else its last word. */
export function tellingWords(phrase: string[]): string[] {
  const content = phrase.filter(isContentWord);
  if (content.length > 0) return content;
  const verbs = phrase.filter(
    (word) => MODALS.has(wordKey(word)) || AUXILIARIES.has(wordKey(word)),
  );
  return verbs.length > 0 ? verbs : phrase.slice(-1);
}
