/** What stands around a sentence on the page, as far as it tells whose words it has. */
import { cellsOf, isHeading, isItem, isLabel, isRow } from './answerSentences';
import { hasText, REFERENCE, REFERENCES, VERSION } from './hiddenReferences';

export interface Setting {
  /** The head of its column, or the line that leads up to it. */
  above: string;
  /** The lines right above and below, if they are only a name or a reference. */
  namesBeside: string;
  /** Whether a catechism is named there: its answers are quoted. */
  isCatechism: boolean;
  /** Whether the question is for what others have said */
  isOfQuotations: boolean;
  /** What names, for all the lines beside it, the passage that has them: "Psalm 121", "The Beatitudes (Matthew 5):" */
  passage: string;
  /** The same for the cells of a column, and for the items of a list. */
  column: number;
}

export const ASKS_FOR_QUOTATIONS = /\b(?:quot(?:es?|ations?)|sayings)\b/i;

/** "**Galatians 6:2**", "— J. C. Ryle" */
const IS_ONLY_NAME = /^(?!\s*(?:[-+•]|\d+[.)])\s)(?:[^\p{Ll}]|\p{Lu}\p{Ll}+){1,40}$/u;
/** What else stands below a line belongs to what follows. */
const IS_SIGNATURE = /^[\s*_]*[—–(]/;

const ONLY_PLACE = String.raw`[^\p{L}\n]*${REFERENCES}${VERSION}[^\p{L}\n]*`;
const IS_ONLY_PLACE = new RegExp(`^${ONLY_PLACE}$`, 'u');
/** "Genesis 1:1-5 (ASV): In the beginning …", "- **Genesis 1:1** – In the beginning" */
const PLACE_AT_START = new RegExp(String.raw`^${ONLY_PLACE}(?:[:–—]|\s-\s)`, 'u');
const HAS_PLACE = new RegExp(REFERENCE);

/** Of a paragraph, between those beside it. */
export function createLayout(
  previous: string,
  text: string,
  next: string,
  heading: string,
  asked: string,
) {
  const lines = [withoutSignature(previous), text, next]
    .join('\n')
    .split('\n')
    .map(trimEnd)
    .filter(hasText);
  const isCatechism = /\bcatechism\b/i.test(asked + previous + text + next);
  const header = trimEnd(text.split('\n').find(isRow) ?? '');

  function leadOf(line: string, at: number): string | undefined {
    const isAbove = (it: string) => !isItem(it) || indentOf(it) < indentOf(line);
    return lines.slice(isItem(line) ? 0 : Math.max(at - 1, 0), at).findLast(isAbove);
  }

  /** Above a line or below its paragraph: either may be meant. */
  function passageOf(at: number): string {
    const [start = ''] = PLACE_AT_START.exec(lines[at] ?? '') ?? [];
    const end = lines.slice(at + 1).find((it) => IS_ONLY_PLACE.test(it) || isHeading(it)) ?? '';
    const isLead = (it: string) => HAS_PLACE.test(it) && !isItem(it) && !isRow(it) && isLabel(it);
    const above = lines.slice(0, at).findLast(isLead) ?? (HAS_PLACE.test(heading) ? heading : '');
    return start || `${above} ${isHeading(end) ? '' : end}`;
  }

  return {
    isHeader: (line: string) => trimEnd(line) === header,

    settingOf(sentence: string, line: string): Setting {
      const at = lines.indexOf(trimEnd(line));
      const column = cellsOf(line).indexOf(sentence);
      const above = isRow(line) ? cellsOf(header)[column] : leadOf(line, at);
      const [lineAbove = '', lineBelow = ''] = [lines[at - 1], lines[at + 1]];
      const signature = IS_SIGNATURE.test(lineBelow) ? lineBelow : '';
      const names = [lineAbove, signature].filter((it) => IS_ONLY_NAME.test(it));
      return {
        above: above ?? '',
        namesBeside: names.join('\n'),
        isCatechism,
        isOfQuotations: ASKS_FOR_QUOTATIONS.test(asked),
        passage: passageOf(at),
        column,
      };
    },
  };
}

/** The line below a quotation belongs to that, and not to what follows. */
function withoutSignature(paragraph: string): string {
  const lines = paragraph.split('\n').filter(hasText);
  return lines.length > 1 && [IS_ONLY_NAME, IS_SIGNATURE].some((it) => it.test(lines.at(-1) ?? ''))
    ? lines.slice(0, -1).join('\n')
    : paragraph;
}

const trimEnd = (line: string) => line.trimEnd();
const indentOf = (line: string) => line.search(/\S/);
