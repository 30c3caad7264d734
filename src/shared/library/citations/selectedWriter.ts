import { marks } from '@contract/marks';
import { isInBrackets } from '@core/text/quotations';
import { citedWriter } from './citedWriter';

/** Who is cited for what a selection takes of these paragraphs; an author of their own stands on some. */
export function selectedWriter(paragraphs: HTMLElement[], selected: Range): string | undefined {
  const marked = paragraphs.flatMap((paragraph) => {
    const part = partIn(paragraph, selected);
    if (!hasWords(part)) return [];
    const before = document.createRange();
    before.setStart(paragraph, 0);
    before.setEnd(part.startContainer, part.startOffset);
    const words = {
      text: paragraph.textContent,
      index: before.toString().length,
      length: part.toString().length,
    };
    const { citationRoot, citationAuthor: author } =
      paragraph.closest<HTMLElement>('[data-citation-author]')?.dataset ?? {};
    // Whoever quotes a man puts his own remarks on him in brackets.
    const isRemark = author && citationRoot === undefined && isInBrackets(words);
    return { ...words, author: isRemark ? '' : author };
  });
  return citedWriter(marked);
}

/** A triple click ends where the words of the next paragraph begin, behind the number of its page. */
function hasWords(part: Range): boolean {
  const copy = part.cloneContents();
  for (const beside of copy.querySelectorAll(`[${marks.besideWords}]`)) beside.remove();
  return !!copy.textContent?.trim();
}

/** What a range takes of an element that it reaches. */
export function partIn(element: Element, range: Range): Range {
  const part = document.createRange();
  part.selectNodeContents(element);
  if (part.compareBoundaryPoints(Range.START_TO_START, range) < 0)
    part.setStart(range.startContainer, range.startOffset);
  if (part.compareBoundaryPoints(Range.END_TO_END, range) > 0)
    part.setEnd(range.endContainer, range.endOffset);
  return part;
}
