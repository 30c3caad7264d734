export interface Speech {
  /** Where its words begin and end. */
  start: number;
  end: number;
}

/** ‘Rabbi’ and “day” are terms; a single mark that closes a speech stands behind its stop. */
const MARKS =
  /(?<=\p{L} )“\p{Ll}[^“”]+”|‘[^‘’“”.,:!?]+’(?!\p{L})|[“”‘]|(?<=[.,!?…—”])’|’(?=[!?;:”—])/gu;
/** Of more than two words they are a speech: ‘Honor your father’ */
const IS_SPEECH = /^‘\S+ \S+ \S/;
const CLOSING: Record<string, string> = { '“': '”', '‘': '’' };

/** The speeches of a text, each before those that it quotes. One that goes on in a new paragraph counts anew. */
export function findSpeeches(text: string): Speech[] {
  const speeches: Speech[] = [];
  const open: Speech[] = [];
  for (const { index, 0: mark } of text.matchAll(MARKS)) {
    const last = open.at(-1);
    const lastMark = last && text[last.start];
    if (IS_SPEECH.test(mark)) {
      speeches.push({ start: index, end: index + mark.length });
    } else if (mark in CLOSING) {
      if (last && lastMark === mark) {
        last.end = index;
        open.pop();
      }
      const speech = { start: index, end: text.length };
      speeches.push(speech);
      open.push(speech);
    } else if (last && CLOSING[lastMark ?? ''] === mark) {
      last.end = index + 1;
      open.pop();
    } else if (mark === '”') {
      for (const speech of open.splice(0)) speech.end = index + 1;
    }
  }
  return speeches;
}
