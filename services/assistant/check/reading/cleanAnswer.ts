/**
 * Cleans what a model writes, as it comes: a mark that names no source goes, as do HTML, links and
 * whatever a model thinks aloud. What may still become one of these is held back until it is known.
 */
interface AnswerCleaner {
  add(piece: string): string;
  end(): string;
}

const MARK = /^\[(?:Sources? )?(\d{1,3}(?:\s*[-–,;]\s*\d{1,3})*)(?:†[^\]\n]*)?\]/;
const LINK = /^!?\[([^\]\n]*)\]\([^)\n]*\)/;
const TAG = /^<\/?[a-z][^<>]*>/i;
/** "Dear <name>", for a reader to fill in */
const TO_FILL_IN =
  /^<(?!(?:abbr|big|blockquote|body|br|center|cite|code|del|details|div|em|font|head|hr|html|img|ins|kbd|li|mark|ol|pre|script|small|span|strike|strong|style|sub|summary|sup|svg|table|tbody|td|th|thead|think|title|tr|tt|ul)>)(\p{L}[\p{L} ’'-]+)>/iu;
const THOUGHT = /^<think>.*?<\/think>\s*/s;
/** A line that begins with a number, or hasn't begun */
const IS_NUMBERED = /^[\s>*"“]*(?:\d+\. [\s\S]*)?$/;
const BEGINS_TEXT = /^ ["“*]*[\p{Lu}\d]/u;
const LONGEST_BEGINNING = 4;
/** An unclosed bracket is an ordinary character after this much text. */
const LONGEST_FORM = 300;
const LONGEST_RANGE = 20;

export function createAnswerCleaner(sources: number): AnswerCleaner {
  let held = '';
  /** What stands before it on its line */
  let line = '';

  /** "[1] Blessed is the man. [2] But his delight": a line's own numbers are no sources. */
  function readNumber(rest: string, isEnd: boolean): Form | null | undefined {
    const [mark, number] = MARK.exec(rest) ?? [];
    if (!mark || !IS_NUMBERED.test(line)) return undefined;
    const after = rest.slice(mark.length);
    if (after.length < LONGEST_BEGINNING && !isEnd) return null;
    return BEGINS_TEXT.test(after) ? { text: `${number}.`, length: mark.length } : undefined;
  }

  function take(isEnd: boolean): string {
    let clean = '';
    while (held) {
      // With the space before it, which goes with a mark that names no source.
      const at = held.search(/ *(?:[<[]|!\[|!?$)/);
      clean += held.slice(0, at);
      line = (line + held.slice(0, at)).replace(/[\s\S]*\n/, '');
      held = held.slice(at);
      const space = /^ */.exec(held)?.[0] ?? '';
      const rest = held.slice(space.length);
      const number = readNumber(rest, isEnd);
      const other = rest ? readForm(rest, sources, isEnd) : isEnd && { text: '', length: 0 };
      const form = number === undefined ? other : number;
      if (!form) break;
      const text = form.isUnknownMark ? '' : space + form.text;
      clean += text;
      line = (line + text).replace(/[\s\S]*\n/, '');
      held = rest.slice(form.length);
    }
    return clean;
  }

  return {
    add(piece) {
      // Some models write 【5†source】.
      held += piece.replaceAll('【', '[').replaceAll('】', ']');
      return take(false);
    },
    end: () => take(true),
  };
}

interface Form {
  text: string;
  length: number;
  isUnknownMark?: boolean;
}

/** Null while more has to come. */
function readForm(text: string, sources: number, isEnd: boolean): Form | null {
  const thought = THOUGHT.exec(text);
  if (thought) return { text: '', length: thought[0].length };
  if (text.startsWith('<think>')) return isEnd ? { text: '', length: text.length } : null;
  const toFillIn = TO_FILL_IN.exec(text);
  if (toFillIn) return { text: `[${toFillIn[1]}]`, length: toFillIn[0].length };
  const tag = TAG.exec(text);
  if (tag) return { text: quotationMark(tag[0]), length: tag[0].length };

  const mark = MARK.exec(text);
  // "[2](" may still become a link.
  if (mark && (isEnd || text.length > mark[0].length) && text[mark[0].length] !== '(') {
    const marks = marksOf(mark[1] ?? '', sources);
    return { text: marks, length: mark[0].length, isUnknownMark: marks === '' };
  }
  const link = LINK.exec(text);
  if (link) return { text: link[1] ?? '', length: link[0].length };
  if (text === '!') return isEnd ? { text, length: 1 } : null;
  const mayGrow = !isEnd && text.length < LONGEST_FORM && !isOrdinary(text);
  return mayGrow ? null : { text: text.charAt(0), length: 1 };
}

/** An element that holds a quotation draws its marks, and many a quotation is in italics. */
function quotationMark(tag: string): string {
  if (/^<\/?(?:i|em)\b/i.test(tag)) return '*';
  if (/^<br\b/i.test(tag)) return ' ';
  if (!/^<\/?(?:q|blockquote)\b/i.test(tag)) return '';
  return tag.startsWith('</') ? '”' : '“';
}

function isOrdinary(text: string): boolean {
  if (text.startsWith('<')) return /^<(?!\/?[a-z]|\/?$)/i.test(text);
  return text.includes('\n') || /^!?\[[^\]]*\][^(]/.test(text);
}

/** The page knows marks of one number only. */
function marksOf(list: string, sources: number): string {
  const numbers = list.split(/[,;]/).flatMap((part) => {
    const [first = 0, last = first] = part.split(/[-–]/).map(Number);
    const length = Math.min(Math.max(last - first + 1, 1), LONGEST_RANGE);
    return Array.from({ length }, (_, step) => first + step);
  });
  const known = [...new Set(numbers)].filter((number) => number >= 1 && number <= sources);
  return known.map((number) => `[${number}]`).join('');
}

export function cleanWhole(text: string, sources: number): string {
  const cleaner = createAnswerCleaner(sources);
  return (cleaner.add(text) + cleaner.end()).trim();
}
