/*
 * Turns a document into a book with pages. The XML file is tried first, at the path the document
 * gives or the one the catalog has for its title, then a JSON file, and at last the document
 * itself is returned.
 */
import type { CommentaryDoc, CommentaryPage } from '@contract/screens/library';
import { safeFilePath } from '@core/books/fileNames';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { fetchJsonOrNull } from '@/store/content';

type CommentaryBook = CommentaryDoc & { meta?: Pick<CommentaryDoc, 'author' | 'year'> };

/**
 * An empty pages array still wins over sections; a value that is not an array gives no pages.
 */
export function pagesOf(book?: CommentaryBook | null): CommentaryPage[] {
  const pages = book?.pages ?? book?.sections;
  return Array.isArray(pages) ? pages : [];
}

/** Never fails: the document itself stands for a book that cannot be read, and may have pages. */
export async function loadCommentary(doc: CommentaryDoc): Promise<CommentaryBook> {
  try {
    const book =
      (await readBookFile(doc)) ?? (await fetchJsonOrNull<CommentaryBook>(jsonPathOf(doc)));
    // Thrown so that a missing book takes the same way out as a failed read: logged, then replaced
    // by the document.
    if (!book) throw new Error('no such book');
    return book;
  } catch (error) {
    console.error('[CommentaryReader] could not load', doc.title ?? doc.id, error);
    return doc;
  }
}

async function readBookFile(doc: CommentaryDoc): Promise<CommentaryBook | null> {
  const path = doc.xmlUrl || doc.xmlPathV3 || (await pathByTitle(doc.title));
  if (!path) return null;
  const book = await loadBookFromXML(doc.id ?? '', path);
  // A book without sections counts as not found, which lets the JSON file have its turn.
  if (!book?.sections.length) {
    console.warn('[CommentaryReader] no sections in', path);
    return null;
  }
  // An empty author or year in the file also gives way to the document's.
  const meta = { author: book.meta.author || doc.author, year: book.meta.year || doc.year };
  return { title: doc.title ?? book.meta.title, meta, sections: book.sections };
}

async function pathByTitle(title?: string): Promise<string | undefined> {
  if (!title) return undefined;
  const catalog = await loadLibraryCatalog();
  return catalog.find((book) => book.title.toLowerCase() === title.toLowerCase())?.xmlUrl;
}

/**
 * Without a path of its own, "Old Notes" is looked for as /library-enhanced/old-notes.json.
 */
function jsonPathOf({ jsonPath, title }: CommentaryDoc): string | null {
  return (
    jsonPath ||
    safeFilePath('/library-enhanced/', title?.toLowerCase().replaceAll(' ', '-'), '.json')
  );
}
