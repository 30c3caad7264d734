import { GLOSS_STOP_WORDS } from './verbLists';

const EVERYDAY_FORMS = {
  be: 'am is are was were been being',
  have: 'has had',
  do: 'does did done',
  go: 'goes went gone',
  say: 'says said',
  come: 'came',
  see: 'saw',
  give: 'gave',
  take: 'took',
  make: 'made',
  know: 'knew',
  think: 'thought',
  speak: 'spoke',
  write: 'wrote',
};

const BASE_FORMS = new Map(
  Object.entries(EVERYDAY_FORMS).flatMap(([base, forms]) =>
    forms.split(' ').map((form) => [form, base] as const),
  ),
);

/** The gloss, short enough to stand in an example. */
export function exampleWord(gloss: string): string {
  const [first = ''] = gloss.split(',');
  const bare = first
    .trim()
    .replace(/^(I|to) /i, '')
    .trim();
  const words = (BASE_FORMS.get(bare.toLowerCase()) ?? bare).split(' ');
  return (words.length > 3 ? words[0] : words.join(' ')) || 'do';
}

/** The gloss as a verb in its base form and the words after it; null when it is no such phrase. */
export function verbPhrase(gloss: string): { verb: string; rest: string } | null {
  const [first = ''] = gloss.split(/[,;]/);
  const text = first
    .replace(/\([^)]*\)/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  const isName = /^[A-Z]/.test(text) && !/^(I|To) /.test(text);
  const phrase = text.toLowerCase().replace(/^(to|i) /, '');
  const [, verb, rest = ''] = phrase.match(/^([a-z]+)((?: [a-z]+){0,2})$/) ?? [];
  if (isName || !verb || GLOSS_STOP_WORDS.has(verb)) return null;
  return { verb: BASE_FORMS.get(verb) ?? verb, rest };
}
