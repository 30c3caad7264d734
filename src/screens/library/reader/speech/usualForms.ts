import { BOOK_NAME_FORMS, NUMBERED_BOOK } from '@core/bible/references/bookNames';

export const BOOK_NUMBERS = ['[Ff]irst|1st', '[Ss]econd|2n?d', '[Tt]hird|3r?d'];
export const NUMBERED_NAME =
  '(?:Sam|Kings|Kgs|Chron|Cor|Thess?|Tim|Pet|John|Jno)(?:uel|icles|inthians|alonians|othy|er)?';

const CHAPTER_FOLLOWS = String.raw`(?=${NUMBERED_NAME}\b\.?,?\s+(?:[ivxlcIVXLC]+\b|\d))`;

const FORMS: [RegExp, string][] = [
  // "2d Tim. ii. 15", "Second Corinthians v. 17", "1. Cor. xiii"
  ...BOOK_NUMBERS.map((number, i): [RegExp, string] => [
    new RegExp(String.raw`\b(?:${i + 1}|${number})\b\.?\s+${CHAPTER_FOLLOWS}`, 'g'),
    `${i + 1} `,
  ]),
  // "Jude v. 3" has no chapter.
  [/\b(Jude|Philem(?:on)?|Obad(?:iah)?|[23] John)\b\.?,?\s+(?:v|ver|vs)\.\s*(?=\d)/g, '$1 verse '],
  // "Acts ii, 38", but not "Rom. v, 1 Cor. xiii"
  [
    new RegExp(
      String.raw`((?:${BOOK_NAME_FORMS})\.?,?\s+[ivxlcIVXLC]+)\.?,\s*(?!${NUMBERED_BOOK})(?=\d+(?![a-z\d]))`,
      'g',
    ),
    '$1. ',
  ],
];

/** Old ways to print a reference become those in which references are found. */
export function withUsualForms(text: string): string {
  return FORMS.reduce((usual, [old, form]) => usual.replace(old, form), text);
}
