/** A word as it is printed, with the marks before and after it. */
export interface PrintedWord {
  t: string;
  b?: string;
  p?: string;
}

export function cutWords(text: string): PrintedWord[] {
  const words: PrintedWord[] = [];
  for (const piece of text.replace(/\s+(?=[,.;:!?)])/g, '').match(/\S+/g) ?? []) {
    const [, b = '', t = '', p = ''] = /^([^\p{L}]*)(.*\p{L})?([^\p{L}]*)$/u.exec(piece) ?? [];
    const last = words.at(-1);
    if (t) words.push({ t, ...(b && { b }), ...(p && { p }) });
    // A dash between words.
    else if (last) last.p = `${last.p ?? ''} ${piece}`;
  }
  return words;
}
