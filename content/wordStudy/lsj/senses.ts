import type { LsjSense } from '@contract/wordStudy';
import { oneLine } from '@core/text/oneLine';
import { isContentWord } from '../../originals/english/smallWords';

const MOST_SENSES = 10;
const MOST_CITATIONS = 5;
const MOST_MEANINGS = 6;

const NEW_TESTAMENT =
  /E[vu]\. ?(Matt|Marc|Luc|Jo)|Act\. ?Ap|Ep\. ?(Rom|Cor|Gal|Eph|Phil|Col|Thess|Ti|Hebr|Jac|Pet|Jo|Jud)|\bApoc\./;
const SEPTUAGINT = /\bLXX\b/;

/** The source marks a work's title as it marks a meaning: "&Hp.& @Aër.@ &6&". */
const AFTER_AUTHOR = /&[^&\d]+& ?$/;
const BEFORE_PLACE = /^\)?\s*(&|No\.|\((\p{Lu}|[ivx]+ ))/u;
const TITLE = /(^|, )\p{Lu}[^,]*[^,;]$/u;

/** The numbers nest in this order; an article may leave out any kind. */
const KINDS = [/^[A-H]$/, /^[IVX]+$/, /^\d+$/, /^[a-z]$/, /^\S+$/];

/** A paragraph begins with its number: "II. ", "2. ", "b. ". */
export function readSenses(texts: string[]): LsjSense[] {
  const numbered = texts.map((text) => {
    const [, n = '', rest = text] = /^\(?([A-Z]|[IVX]+|\d+|[a-zα-ω])\)?\. (.*)$/s.exec(text) ?? [];
    return { n, rest };
  });
  const kindOf = (n: string) => KINDS.findIndex((kind) => kind.test(n));
  const kinds = [...new Set(numbered.map(({ n }) => kindOf(n)))].filter((kind) => kind >= 0).sort();
  return numbered.flatMap(({ n, rest }): LsjSense[] => {
    // "(εἶμι @ibo) go@ or @come together@"
    const text = rest.replace(
      /@(sum|ibo)(@\)|\) )/g,
      (_, verb, end) => verb + (end === '@)' ? ')' : ') @'),
    );
    const tr = [...text.matchAll(/@([^@]+)@/g)]
      // "Truth, opp. lie"
      .filter(({ index }) => !/\bopp\.[^;:&]*$/.test(text.slice(0, index)))
      .flatMap((marked) => {
        const meaning = oneLine(withoutMarks(withoutTitle(marked))).replace(
          /^(NT|VT|LXX),? ?|[^\p{L})]+$/gu,
          '',
        );
        const isWhole = meaning.split(' ').some(isContentWord) || isDefinition(marked);
        return isWhole && /^\(?(an? )?\p{L}[\p{L}’'][^\d*]*$/u.test(meaning) ? [meaning] : [];
      });
    if (tr.length === 0) return [];
    // "&9.107&" goes on from the author before it.
    const cites = [...rest.matchAll(/&([^&]+)&/g)]
      .map(([, cite = '']) => oneLine(withoutMarks(cite)))
      .filter((cite) => /\p{L}/u.test(cite) && /\d/.test(cite));
    const isBiblical = (cite: string) => NEW_TESTAMENT.test(cite) || SEPTUAGINT.test(cite);
    const chosen = [...cites.filter(isBiblical), ...cites.filter((cite) => !isBiblical(cite))];
    return [
      {
        n,
        level: Math.max(1, kinds.indexOf(kindOf(n)) + 1),
        tr: [...new Set(tr)].slice(0, MOST_MEANINGS),
        cites: chosen.slice(0, MOST_CITATIONS),
        nt: cites.some((cite) => NEW_TESTAMENT.test(cite)) || undefined,
        lxx: cites.some((cite) => SEPTUAGINT.test(cite)) || undefined,
      },
    ];
  });
}

/** "θέλημα, @will@, &Ev.Matt. 7.21&": elsewhere such small words are parts of a phrase. */
function isDefinition({ 0: marked, index, input }: RegExpExecArray): boolean {
  const after = input.slice(index + marked.length);
  return !/[@&]/.test(input.slice(0, index)) && /^[,.;:]? *(&|$)/.test(after);
}

function withoutTitle({ 0: marked, 1: meaning = '', index, input }: RegExpExecArray): string {
  if (AFTER_AUTHOR.test(input.slice(0, index)) && /^\p{Lu}/u.test(meaning)) return '';
  const isBeforePlace = BEFORE_PLACE.test(input.slice(index + marked.length));
  return isBeforePlace ? meaning.replace(TITLE, '') : meaning;
}

/** Those that cite the New Testament first, but in the order of the article. */
export function chooseSenses(senses: LsjSense[]): LsjSense[] {
  const ranked = [...senses.filter(({ nt }) => nt), ...senses.filter(({ nt }) => !nt)];
  const chosen = new Set(ranked.slice(0, MOST_SENSES));
  return senses.filter((sense) => chosen.has(sense));
}

export function citesNewTestament(text: string): boolean {
  return NEW_TESTAMENT.test(withoutMarks(text));
}

export function withoutMarks(text: string): string {
  return text.replace(/[@&#%]/g, '');
}
