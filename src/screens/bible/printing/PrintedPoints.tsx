/*
 * Prints the numbered points of a verse in two columns, with empty lines for those not yet
 * written.
 */
import type { VerseText } from '@/scripture/bibleService';
import { POINTS_A_VERSE, pointText } from '@/store/versePoints';
import { type Reader, useReader } from '../reader';

/**
 * The numbering runs down the first column and goes on in the second, so POINTS_A_VERSE has to be
 * even.
 */
const COLUMN = POINTS_A_VERSE / 2;

export function hasPoints({ layers, points }: Reader, verses: readonly VerseText[]): boolean {
  return layers.points || verses.some(({ num }) => num === points.openVerse || points.of(num));
}

/** Blank points are lines to write on. */
export function PrintedPoints({ verse: { num } }: { verse: VerseText }) {
  const { layers, points } = useReader();
  const texts = points.of(num);
  // The same test as in hasPoints, for one verse: with the layer off, a verse neither opened nor
  // filled in gets no lines.
  if (!layers.points && points.openVerse !== num && !texts) return null;
  return (
    <div className="vpb">
      {[1, COLUMN + 1].map((first) => (
        <div key={first} className="vpc">
          {Array.from({ length: COLUMN }, (_, at) => first + at).map((number) => (
            <div key={number} className="vpr">
              <span className="vpn">{number}.</span>
              <span className="vpl">{pointText(texts, number)}</span>
            </div>
          ))}
        </div>
      ))}
    </div>
  );
}
