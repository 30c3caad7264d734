/** Where each line of a cover's text stands. Nothing is drawn here. */
import type { CatalogBook } from '@contract/libraryCatalog';
import { bookShortTitle } from '@core/books/catalog';
import { type FitOptions, fitCoverText, splitVolume } from './fitCoverText';

export type LineKind = 'title' | 'subtitle' | 'author' | 'year';

export interface CoverFitLine {
  kind: LineKind;
  text: string;
  width: number;
  /** The width that its kind may have. */
  max: number;
}

export interface PlacedLine extends CoverFitLine {
  size: number;
  baseline: number;
}

/**
 * A share of the cover's height. The background paints its band this high, and the year's baseline
 * is worked out from it, so both move together.
 */
export const YEAR_BAND = 0.075;

export function layOutCoverText(
  book: Partial<CatalogBook>,
  [w, h]: [number, number],
  measure: (kind: LineKind, text: string, size: number) => number,
): PlacedLine[] {
  // Fits now and places later: the first baseline depends on the height of the block, which is
  // known only after fitting.
  function block(kind: LineKind, text: string, leading: number, options: FitOptions) {
    const { size, lines } = fitCoverText((line, at) => measure(kind, line, at), text, options);
    const lineHeight = leading * size;
    const placeAt = (first: number): PlacedLine[] =>
      lines.map((text, i) => {
        const width = measure(kind, text, size);
        return { kind, text, width, max: options.maxW, size, baseline: first + i * lineHeight };
      });
    return { size, lineHeight, height: lines.length * lineHeight, placeAt };
  }

  // Without a volume the second part is empty. An empty text gets no lines and no height, so the
  // title is then centred alone.
  const [main, volume] = splitVolume(bookShortTitle(book) || 'Unknown Title');
  const title = block('title', main, 1.3, {
    maxW: 0.82 * w,
    maxLines: volume ? 3 : 4,
    base: Math.min(0.095 * w, 23),
    min: 9,
  });
  // Follows the size the title came out at: a title of 10 starts the subtitle at 8.5, one of 20 at
  // the cap of 12.
  const subtitle = block('subtitle', volume, 1.3, {
    maxW: 0.82 * w,
    maxLines: 1,
    base: Math.max(8, Math.min(0.85 * title.size, 12)),
    min: 7,
  });
  const name = book.author?.replace(/\s+\(Editor\)/g, '') ?? '';
  const author = block('author', name, 1.2, {
    maxW: 0.86 * w,
    maxLines: 2,
    base: 0.078 * w,
    min: 7,
  });
  // A missing or zero year becomes an empty text, and so no line.
  const year = block('year', `${book.year || ''}`, 1, { maxW: 0.86 * w, base: 0.056 * w, min: 7 });

  // Centres title and subtitle together at 0.65 of the height, then goes down 0.7 of a line,
  // because text is placed by its baseline. With h = 240, two title lines of 20 and no subtitle:
  // 156 - 20 + 14 = 150.
  const top = 0.65 * h - (title.height + subtitle.height) / 2 + 0.7 * title.lineHeight;
  return [
    ...title.placeAt(top),
    ...subtitle.placeAt(top + title.height),
    ...author.placeAt(0.86 * h - (author.height - author.lineHeight) / 2),
    ...year.placeAt(h - 0.28 * YEAR_BAND * h),
  ];
}
