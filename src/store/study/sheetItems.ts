/*
 * Builds the item for a web page, announces an item that is to go on a sheet, and works out where
 * a stored item opens. Nothing is saved here: the request goes out as an event, and the other two
 * functions return plain values. Web addresses pass through webAddress both when an item is made
 * and when it is opened.
 */
import { emit } from '@contract/events';
import type { ScreenTarget } from '@contract/navigation';
import type { NewSheetItem, WebItem } from '@contract/studySheet';
import { oneLine } from '@core/text/oneLine';
import { webAddress } from './webAddress';

/** What a web page says of itself. */
type PageFacts = Partial<
  Pick<WebItem, 'url' | 'title' | 'site' | 'description' | 'image' | 'published'>
> & { authors?: unknown };

/**
 * The fields outside meta come from the caller; those inside are the page's own claims and may
 * have any shape.
 */
interface WebPage extends Partial<Pick<WebItem, 'url' | 'snapshot' | 'quote' | 'citation'>> {
  meta?: PageFacts | null;
}

type SheetItemTarget =
  | { scripture: { book: string; chapter: number; verse: number | null } }
  | ScreenTarget
  | { person: string };

const MOST_AUTHORS = 6;

/** Lets the user pick a sheet for the item. */
export function requestAddToSheet(item: NewSheetItem | null): void {
  if (item?.kind) emit('qm-add-to-sheet', { item });
}

/**
 * Fields of the page that are missing become empty strings, while snapshot, quote and citation are
 * left out altogether when empty. The day of access is taken in UTC.
 */
export function webSheetItem({ url: given, meta, snapshot, quote, citation }: WebPage): WebItem {
  // The caller's address goes first; the page's own is used only when the first comes out empty.
  const url = webAddress(given) || webAddress(meta?.url);
  return {
    kind: 'web',
    url,
    title: meta?.title || url,
    site: meta?.site ?? '',
    authors: Array.isArray(meta?.authors) ? meta.authors.slice(0, MOST_AUTHORS) : [],
    published: meta?.published ?? '',
    description: meta?.description ?? '',
    image: webAddress(meta?.image),
    accessed: new Date().toISOString().slice(0, 10),
    ...(snapshot && { snapshot }),
    ...(quote && { quote: oneLine(quote) }),
    ...(citation && { citation }),
  };
}

/** Where an item opens. */
export function sheetItemTarget(item: NewSheetItem): SheetItemTarget | null {
  switch (item.kind) {
    case 'verse':
      return { scripture: { book: item.book, chapter: item.chapter, verse: item.verse } };
    case 'para': {
      const { bookId: openBookId, sectionIdx, paraIdx, pn, bv } = item;
      const snippet = item.snip || item.text;
      // An absent field is left out instead of being set to undefined. The test by type keeps a
      // paragraph number of 0, which a test for truth would drop.
      const anchor = {
        ...(typeof pn === 'number' && { pn }),
        ...(bv && { bv }),
        ...(snippet && { snippet }),
      };
      return { module: 'LIBRARY', data: { openBookId, sectionIdx, paraIdx, ...anchor } };
    }
    case 'person':
      return { person: item.personId };
    case 'note':
      // Stored: the shell checks its key, and the screen its data.
      return item.nav?.module ? (item.nav as ScreenTarget) : null;
    case 'web': {
      // Tested again: a sheet may come from another device.
      const url = webAddress(item.url);
      return url ? { module: 'WEB VIEWER', data: { url, _alwaysNew: true } } : null;
    }
    default:
      return null;
  }
}
