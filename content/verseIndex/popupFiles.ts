import type { CatalogBook } from '@contract/libraryCatalog';
import {
  bibleBookSlug,
  COMMENTARY_FOLDER,
  type CommentaryPopupIndex,
  type CommentaryTexts,
} from '@contract/verseIndex';
import type { Output } from '../step';
import { type Comment, type Verse, withoutMarkup } from './citations';

type Files = CommentaryPopupIndex & { texts: CommentaryTexts };

export function createPopupFiles() {
  const byBook = new Map<string, Files>();

  function add(
    slug: string,
    { title, shortTitle = title, author }: CatalogBook,
    comments: Comment[],
  ): void {
    for (const { verses, paragraphs } of comments) {
      const { book, chapter } = verses[0] as Verse;
      const files = byBook.get(book) ?? { index: {}, meta: {}, texts: {} };
      byBook.set(book, files);
      files.meta[slug] = { title: shortTitle, author };
      const texts = files.texts[slug] ?? [];
      files.texts[slug] = texts;
      const entries = paragraphs.map(({ pn }, at) => ({ book: slug, idx: texts.length + at, pn }));
      texts.push(...paragraphs.map(({ text }) => withoutMarkup(text)));

      const byVerse = files.index[chapter] ?? {};
      files.index[chapter] = byVerse;
      for (const { verse } of verses) byVerse[verse] = [...(byVerse[verse] ?? []), ...entries];
    }
  }

  function write(output: Output): void {
    for (const [book, { texts, ...index }] of byBook) {
      const name = COMMENTARY_FOLDER + bibleBookSlug(book);
      output.json(`${name}-index.json`, index);
      output.json(`${name}-index-text.json`, texts);
    }
  }

  return { add, write };
}
