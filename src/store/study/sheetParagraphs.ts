/*
 * Makes sheet items out of paragraphs in library books and moves them along when a book gets a new
 * version. Each item carries its indexes and an anchor made from the paragraph. For a new version,
 * reanchorSheets asks its caller for a context per book and for the new anchor, then rewrites only
 * the items that got one.
 */
import type { ParagraphInBook, ParaItem, SheetItem, StudySheet } from '@contract/studySheet';
import { makeLibraryAnchor, paragraphNumberOf } from '@core/books/anchors';
import { plainParagraphText } from '@core/books/paragraphText';
import { oneLine } from '@core/text/oneLine';

type ParagraphAnchor = Pick<ParaItem, 'sectionIdx' | 'paraIdx' | 'bv' | 'pn' | 'hp' | 'mig'>;

/** The library's word on where a paragraph stands in its book's new version; null when it stays. */
type MigrateAnchor<Context> = (
  old: ParagraphAnchor & { created: number | null },
  context: Context,
) => ParagraphAnchor | null;

/**
 * The quote is kept only when it differs from the whole text; without one, the text itself is what
 * gets quoted. The book's id is stored as a string.
 */
export function paraSheetItem(given: ParagraphInBook): ParaItem {
  const { paragraph } = given;
  const text = plainParagraphText(paragraph);
  const quote = oneLine(given.quote ?? '');
  return {
    kind: 'para',
    bookId: String(given.bookId),
    slug: given.slug ?? null,
    bookTitle: given.bookTitle ?? '',
    author: given.author ?? '',
    ...indexesOf(given),
    sectionTitle: given.sectionTitle ?? '',
    text,
    ...makeLibraryAnchor(paragraph, given.bookHash),
    ...(quote && quote !== text && { quote }),
  };
}

/** Follows paragraphs into new versions of their books. An unchanged sheet stays the same record. */
export function reanchorSheets<Context extends { into?: string | number }>(
  sheets: StudySheet[],
  contextFor: (bookId: string) => Context | null | undefined,
  migrateAnchor: MigrateAnchor<Context>,
): { sheets: StudySheet[]; changed: number } {
  // Counts paragraphs, not sheets: two moved on one sheet make 2.
  let changed = 0;

  function reanchor(item: SheetItem): SheetItem {
    if (item.kind !== 'para') return item;
    // The old numbers are taken out so that neither can stay beside a new one of the other sort.
    const { pn, hp, ...kept } = item;
    const context = contextFor(String(item.bookId));
    // A date that cannot be read gives NaN, which becomes null here.
    const created = Date.parse(item.addedAt) || null;
    const old = { ...indexesOf(item), pn, hp, bv: item.bv, created };
    const anchor = context && migrateAnchor(old, context);
    if (!anchor) return item;

    changed += 1;
    const book = context.into ?? item.bookId;
    return {
      ...kept,
      ...indexesOf(anchor),
      ...(paragraphNumberOf(anchor) ?? paragraphNumberOf(item)),
      ...(anchor.mig && { mig: anchor.mig }),
      bv: anchor.bv,
      bookId: typeof item.bookId === 'number' ? Number(book) : String(book),
    };
  }

  const moved = sheets.map((sheet) => {
    const items = sheet.items.map(reanchor);
    // Compared by identity, which works because reanchor returns the same object for an item that
    // stays.
    return items.some((item, i) => item !== sheet.items[i]) ? { ...sheet, items } : sheet;
  });
  return { sheets: moved, changed };
}

/**
 * A missing or unreadable index becomes 0.
 */
function indexesOf({ sectionIdx, paraIdx }: Partial<ParagraphAnchor>) {
  return { sectionIdx: Number(sectionIdx) || 0, paraIdx: Number(paraIdx) || 0 };
}
