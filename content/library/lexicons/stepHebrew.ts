import { capitalize } from '@core/text/capitalize';
import { type Article, paragraphOf } from './articles';

/** From here on the rows are prefixes, endings and punctuation marks. */
const FIRST_NON_WORD = 9001;

const LANGUAGES: Record<string, string> = { H: 'Hebrew', A: 'Aramaic', N: '' };
const CLASSES: Record<string, string> = {
  A: 'adjective',
  Adv: 'adverb',
  Cond: 'conditional particle',
  Conj: 'conjunction',
  DemP: 'demonstrative pronoun',
  Intg: 'interrogative',
  Intj: 'interjection',
  N: 'noun',
  Neg: 'negative',
  Part: 'particle',
  PerP: 'personal pronoun',
  Prep: 'preposition',
  RelP: 'relative pronoun',
  V: 'verb',
};
const GENDERS: Record<string, string> = {
  M: 'masculine',
  F: 'feminine',
  'M/F': 'masculine or feminine',
  C: 'common',
};
/** Of names. */
const KINDS: Record<string, string> = {
  P: 'name of a person',
  L: 'name of a place',
  T: 'title or other name',
  PG: 'people named after a person',
  LG: 'people named after a place',
  TG: 'people or group',
};

/**
 * Each row is a word, or one meaning of a word, which an extended Strong's number tells apart.
 * The last column, with longer meanings, may not be given on.
 */
export function readStepHebrew(text: string): Article[] {
  const articles = new Map<string, Article>();
  // The accents that mark the stress are missing from many fonts.
  for (const line of text.replace(/[\u0591-\u05af]/g, '').split(/\r?\n/)) {
    const [number = '', relation = '', related = '', word = '', translit, type = '', gloss = ''] =
      line.split('\t').map((cell) => cell.trim());
    const digits = Number(/^H(\d+)[a-z]?$/.exec(number)?.[1]);
    if (!digits || digits >= FIRST_NON_WORD) continue;
    const [, extended = number, kind = ''] = /^(\S+) = ?(.*)$/.exec(relation) ?? [];
    // "in Aramaic of", "a Name of"
    const link = kind
      .replace(/^in (\w+)/, '$1 form')
      .replace(/^a \w/, (start) => start.toLowerCase());
    const also = link && `; ${link} ${related.replace(/,$/, '')}`;
    const strongs = `H${digits}`;
    const article = articles.get(strongs) ?? {
      headword: word,
      strongs: [strongs],
      lemmas: [],
      paragraphs: [],
    };
    articles.set(strongs, article);
    article.lemmas.push(...word.split(', ').map((form) => form.normalize()));
    article.paragraphs.push(
      paragraphOf([
        { text: word, strong: true },
        { text: ` ${translit} (${extended}): ` },
        { text: gloss.replaceAll('`', ''), em: true },
        { text: `. ${wordClass(type)}${also}` },
      ]),
    );
  }
  return [...articles.values()];
}

/** "H:N-M" as "Hebrew noun, masculine", and "N:N-M-P" as "Name of a person, masculine". */
function wordClass(type: string): string {
  const names = type.split(/ \/ |\+/).map((one) => {
    const [, language = '', name = '', gender = '', kind = ''] =
      /^(\w):(\w+)(?:-([^-]*))?(?:-(\w+))?$/.exec(one) ?? [];
    const noun = KINDS[kind] ?? [LANGUAGES[language], CLASSES[name]].filter(Boolean).join(' ');
    return [noun, GENDERS[gender]].filter(Boolean).join(', ');
  });
  return capitalize(names.filter(Boolean).join('; or '));
}
