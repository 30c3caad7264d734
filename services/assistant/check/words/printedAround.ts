/** What a book says around words that an answer quotes. */
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { oneLine } from '@core/text/oneLine';
import { sentenceStarts, splitSentences } from '@core/text/sentences';
import { endOf } from '@core/text/spans';
import { findQuoted } from './printedWords';

/** So many words before a quotation and after it, up to the sentences beside its own. */
const [BEFORE, AFTER] = [40, 30];
/** Of a longer quotation only its start and end stand there again. */
const [LONGEST_REPEATED, OF_LONG] = [25, 6];

export const HE_SAYS =
  /^\P{L}*(?:He|She|His|Her)\b|\b(?:he|she|they) (?:says|said|writes|wrote)\b/u;

/**
 * "He died young. They say that it is a duty. But this is an error …": cut off there, it may say something else.
 * It begins with a sentence that names somebody, or with the `introduction` that the paragraph before has.
 */
export function printedAround(
  text: string,
  quoted: string,
  namesSomebody: (text: string, isKnown: boolean) => boolean,
  introduction = '',
): string {
  const found = findQuoted(text, quoted);
  if (!found) return '';
  const [start, end] = [found.index, endOf(found)];
  const starts = sentenceStarts(text);
  const from = starts.filter((it) => it <= start).at(-2) ?? 0;
  const to = starts.filter((it) => it >= end)[1] ?? text.length;
  const before = text.slice(from, start).split(/(?<=\s)/);
  const after = text.slice(end, to).split(/(?<=\s)/);
  const lead = before.slice(-BEFORE).join('');
  // Who "he" is, a town's name doesn't tell.
  const hasHe = HE_SAYS.test(lead + text.slice(end, to));
  const isNamed = namesSomebody(lead, hasHe) && !hasHe;
  const above = isNamed || introduction ? [] : splitSentences(text.slice(0, from));
  const earlier = above.findLast((it) => namesSomebody(it, hasHe) && !HE_SAYS.test(it)) ?? '';
  const isGap = earlier !== above.at(-1);
  const words = text.slice(start, end).split(/(?<=\s)/);
  const isLong = words.length > LONGEST_REPEATED;
  const isFurther = introduction && from > 0;
  const shown = [
    introduction && `${introduction} `,
    earlier ? `${earlier} ` : '',
    isFurther || (earlier && isGap) || before.length > BEFORE ? '… ' : '',
    lead,
    ...(isLong ? [...words.slice(0, OF_LONG), '… ', ...words.slice(-OF_LONG)] : words),
    ...after.slice(0, AFTER),
    after.length > AFTER ? '…' : '',
  ].join('');
  const isAlone = !/\p{L}/u.test(introduction + earlier + lead + after.join(''));
  return isLong && isAlone ? '' : shown;
}

/** “And they said, ‘Who art thou?’” */
export const quotePrint = (text: string) => inQuotationMarks(oneLine(text.replace(/“\s+/g, '“')));
