/** Whether a word has that number behind it: "precept,331 not", or "discovery, 330 remain". */
const isCalled = (number: string, before: string) =>
  new RegExp(`[^\\s\\d([–-]${number}(?!\\d)|,\\s${number}\\s\\p{Ll}`, 'u').test(before);
/** In characters: the page to whose foot a note belongs, with its other notes. */
const PAGE = 12_000;

/**
 * At some pages' ends the electronic text has the first notes among the words of the author: "He says
 * so. 331 See Matt. v. 44."
 */
export function withStrayNotesMarked(xml: string): string {
  return xml.replace(/[^<>]+(?=<(?:note|pb|\/p)\b)/g, (words, at: number) => {
    const marked = words.replace(/\s(\d{2,4})\s(?=\p{Lu}|\[|“|i\.e\.)/gu, (gap, number, index) =>
      isCalled(number, xml.slice(Math.max(0, at + index - PAGE), at + index))
        ? `</note><note type="footnote">${number} `
        : gap,
    );
    return marked === words ? words : `${marked.replace('</note>', '')}</note>`;
  });
}
