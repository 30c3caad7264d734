/** The men whom an answer names. */
import { plainWords } from '@core/text/plainWords';

const CAPITAL = String.raw`(?:d[’'])?\p{Lu}[\p{L}\p{M}’'-]*\.?`;
/** One or more words with capitals: "Martin Luther", "John the Baptist"; of "Stalker’s Life of Paul" the first one. */
export const NAME = String.raw`(?<!\p{L})${CAPITAL}(?:(?<![’']s)\s+(?:(?:of|de|von|van|the|on the)\s+)?${CAPITAL})*`;
/** Not that of a "Bible class" */
const ANY = new RegExp(
  String.raw`(?<name>(?:\b[Tt]he\s+[*_]*)?${NAME})[*_]*(?!\p{L})(?! (?:class|group|school|study)\b)`,
  'gu',
);

/** "Q. Did Spurgeon think …", "A. Spurgeon:" in an outline; "C. H. Spurgeon" has two initials. */
const LABELS = /^[^\p{L}\n]*\p{Lu}[.)]\W*\s(?!\p{Lu}\.)/gmu;

/** "The hymn about Jesus", "The creed calls Christ …" */
const ONLY_MENTIONED =
  /(?:\p{Lu}\S*(?:,? (?:and )?\p{Lu}\S*)* (?=heard\b|hears?\b|saw\b))|\b(?:about|address\w*|after|before|by|calls?|called|confess\w*|curs\w*|den[iy]\w*|for|from|hails?|like|of|on|prais\w*|that|[Tt]o|told|tune|asked|answered|with) (?:the |Mrs?\. |Dr\. )?\p{Lu}\S*(?: \p{Lu}\S*)*/gu;
/** "A line from Wesley:" */
const LEADS_UP = new RegExp(String.raw`\b(?:by|from|of) (?=${NAME}[*_]*:\P{L}*$)`, 'u');
/** Without those who are only spoken of, or spoken to */
export const withoutMentioned = (text: string): string =>
  text.replace(LEADS_UP, '').replace(ONLY_MENTIONED, '');

/** In small letters, after its "the". */
export type Name = readonly string[];

/** Also in "Calvin’s way" */
export const isNamed = (name: string, text: string) =>
  plainWords(text.replace(/[’']s?(?!\p{L})/giu, '')).includes(` ${name} `);

/** All that may be names. */
export const namesOf = (text: string): Name[] =>
  [...text.replace(LABELS, '').matchAll(ANY)].flatMap(({ groups }) => {
    const written = groups?.name ?? '';
    if (written === 'I') return [];
    const [first = '', ...others] = plainWords(written.replace(/[’']s?\.?$/, ''))
      .replaceAll(' the ', ' ')
      .trim()
      .split(' ');
    if (!first) return [];
    return [[...(/^the\s/i.test(written) ? ['the'] : []), first, ...others]];
  });
