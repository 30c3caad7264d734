/**
 * Notes and hashtags are stored by section and paragraph index, and those change with the section
 * list. Their paragraph numbers say where they belong. Only records of the book's present version
 * are touched: the others are the start-up migration's.
 */
import type { LibraryParagraphNote, LibraryTag } from '@contract/library';
import { makeLibraryAnchor, paragraphKey, paragraphNumberOf } from '@core/books/anchors';
import { anchorOfParagraph, indexParagraphs, paragraphAtAnchor } from '@core/books/findParagraph';
import { lettersOnly, plainParagraphText } from '@core/books/paragraphText';
import type { BookId, ParagraphPlace, ReaderSection, SourceParagraph } from '@core/books/types';
import { groupBy } from '@core/groupBy';
import { libraryTags, replaceAllLibraryTags } from '@/shared/library/libraryTags';
import { getAllParagraphNotes, replaceAllParagraphNotes } from '@/store/notes/paragraphNotes';

type Sections = readonly ReaderSection[];

/**
 * Steps from the expected paragraph, nearest first, and at equal distance the earlier paragraph
 * before the later.
 */
const NEIGHBOURS = [0, -1, 1, -2, 2, -3, 3];

/**
 * Collects the notes of all books, not only this one, because the store is replaced as a whole.
 * Nothing is written when nothing has changed.
 */
export function reanchorBookAnnotations(bookId: BookId, sections: Sections, bv: string) {
  let changed = 0;

  const notes: [key: string, note: LibraryParagraphNote][] = [];
  for (const [key, list] of Object.entries(getAllParagraphNotes())) {
    const [book, s, p] = key.split('::');
    for (const note of list) {
      const isOurs = book === String(bookId) && note?.bv === bv;
      const placed = isOurs ? placeNote(note, [Number(s), Number(p)], sections) : null;
      // A note that only gained its paragraph number is placed too, and comes out with the key it
      // had.
      const newKey = placed ? paragraphKey(bookId, placed.sectionIdx, placed.paraIdx) : key;
      notes.push([newKey, placed ?? note]);
      if (placed) changed++;
    }
  }
  if (changed > 0) {
    // Several old keys can lead to one paragraph, so the moved notes join those already there
    // instead of replacing them.
    const byKey = groupBy(notes, ([key]) => key);
    replaceAllParagraphNotes(
      Object.fromEntries([...byKey].map(([key, all]) => [key, all.map(([, note]) => note)])),
    );
  }

  const tags = libraryTags.getForBook(bookId);
  // An unchanged tag stays the same object, by which the next line counts the changes.
  const placedTags = tags.map((tag) => (tag.bv === bv && placeTag(tag, sections)) || tag);
  const changedTags = placedTags.filter((tag, i) => tag !== tags[i]).length;
  if (changedTags > 0) replaceAllLibraryTags({ ...libraryTags.getAll(), [bookId]: placedTags });

  return { changed: changed + changedTags };
}

/** Null when it stays as it is. */
function placeNote(note: LibraryParagraphNote, [s, p]: ParagraphPlace, sections: Sections) {
  // A note whose paragraph is not found keeps its present place.
  const [sectionIdx, paraIdx] = paragraphAtAnchor(note, indexParagraphs(sections)) ?? [s, p];
  if (sectionIdx !== s || paraIdx !== p) return { ...note, sectionIdx, paraIdx };
  const paragraph = sections[s]?.paragraphs[p];
  // A note that stays put is changed only if it has no number yet and its paragraph can give one.
  if (paragraphNumberOf(note) || !paragraph || !paragraphNumberOf(paragraph)) return null;
  const { snip, ph } = makeLibraryAnchor(paragraph);
  // The order matters: the note's own `snip` and `ph` override the fresh ones, while place and
  // number override the note's.
  return { snip, ph, ...note, sectionIdx, paraIdx, ...paragraphNumberOf(paragraph) };
}

/** Null when it stays as it is. */
function placeTag(tag: LibraryTag, sections: Sections): LibraryTag | null {
  const { sectionIdx, paraIdx, mig, quote } = tag;
  if (sectionIdx == null) return null;
  const place = paragraphAtAnchor(tag, indexParagraphs(sections));
  if (!place) {
    // A number that leads nowhere is left alone, and a tag without a paragraph has nothing to take
    // one from. Others are given the number of the paragraph they stand at.
    if (paragraphNumberOf(tag) || paraIdx == null) return null;
    const number = anchorOfParagraph(sections, sectionIdx, paraIdx);
    return number && { ...tag, ...number };
  }

  const [s, p] = place;
  // A tag that was moved by text or approximately may have landed beside its passage, so its
  // quotation is looked for nearby. `quoteChecked` makes this happen once, whether or not the
  // quotation is found.
  if (mig && ['text', 'approx'].includes(mig.kind) && !mig.quoteChecked && quote) {
    const quoted = nearestWithQuote(quote, place, sections);
    const number = anchorOfParagraph(sections, s, quoted);
    return {
      ...tag,
      ...(number && { pn: undefined, hp: undefined, ...number }),
      sectionIdx: s,
      paraIdx: paraIdx == null ? null : quoted,
      mig: { ...mig, quoteChecked: true },
    };
  }
  const hasMoved = paraIdx != null && (s !== sectionIdx || p !== paraIdx);
  return hasMoved ? { ...tag, sectionIdx: s, paraIdx: p } : null;
}

function nearestWithQuote(quote: string, [s, p]: ParagraphPlace, sections: Sections): number {
  const lettersOf = (text?: SourceParagraph) => lettersOnly(plainParagraphText(text));
  const words = lettersOf(quote).slice(0, 100);
  const hasQuote = (step: number) => lettersOf(sections[s]?.paragraphs[p + step]).includes(words);
  // Under 8 letters a quotation could match by chance, so the paragraph stays. `find` gives a
  // step: from paragraph 1, a match two further on returns 3. No match counts as step 0.
  return p + ((words.length >= 8 && NEIGHBOURS.find(hasQuote)) || 0);
}
