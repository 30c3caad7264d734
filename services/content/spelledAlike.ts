import { sameSpelling } from '@core/search/wordFamily';

/** As hymns have them: "ev’ry", "o’er" */
const SHORTENED = new Map(
  `every evry, everything evrything, heaven heavn, heavenly heavnly, power powr, through thro, though tho,
  over oer, never neer, ever eer, wherever whereer, whatever whateer, whenever wheneer, prayer prayr,
  victory victry, wandering wandring, o oh, listening listning, suffering suffring, sovereign sovreign`
    .split(/,\s+/)
    .map((row): [string, string] => {
      const [whole = '', short = ''] = row.split(' ');
      return [short, whole];
    }),
);

/** The whole Bible in all its versions has fewer. */
const MOST_KEPT = 100_000;
const spellings = new Map<string, string>();

function spell(word: string): string {
  const known = spellings.get(word) ?? sameSpelling(SHORTENED.get(word) ?? word);
  if (spellings.size < MOST_KEPT) spellings.set(word, known);
  return known;
}

/** "For ever", "every one", "long suffering": many write them as one word. */
const JOINED = new RegExp(
  [
    ['to', 'day|morrow|night'],
    ['for', 'ever'],
    ['any|every|some', 'one|thing'],
    ['fellow', 'servants?|labourers?'],
    ['loving', 'kindness'],
    ['long', 'suffering'],
    ['well', 'beloved'],
  ]
    .map(([first, second]) => `(?<= (?:${first})) (?=(?:${second}) )`)
    .join('|'),
  'g',
);

/** "An heart", as old versions have it */
const OLD_ARTICLE = / an (?=h)/g;

/** Plain words as one edition would spell them: "shewed" and "showed", "for ever" and "forever". */
export const spelledAlike = (words: string): string =>
  words
    .replace(JOINED, '')
    .replace(/ can not(?= )/g, ' cannot')
    .replace(OLD_ARTICLE, ' a ')
    .split(' ')
    .map(spell)
    .join(' ');
