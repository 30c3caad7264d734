/*
 * Draws the ink of a verse over its printed words, in two passes. The first leaves an empty marker
 * in the verse's cell, through which the layout effect measures that cell; the second draws the
 * ink with the layout found.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { chapterInk, inkKey } from '@/store/ink';
import type { VerseLayout } from '../ink/followWords';
import { InkLayers } from '../ink/InkLayers';
import { verseLayout } from '../ink/verseLayout';
import { type Reader, useReader } from '../reader';

export function hasInk(reader: Reader): boolean {
  return Object.keys(chapterInk(keyOf(reader))).length > 0;
}

export function PrintedInk({ verse: { num } }: { verse: VerseText }) {
  const key = keyOf(useReader());
  const items = chapterInk(key)[num];
  const marker = useRef<HTMLSpanElement>(null);
  const [layout, setLayout] = useState<VerseLayout>();

  // Runs once, after the first pass. A verse without ink has rendered no marker, so nothing is
  // measured for it.
  useLayoutEffect(() => {
    const cell = marker.current?.parentElement;
    if (cell) setLayout(verseLayout(cell));
  }, []);

  if (!items) return null;
  if (!layout) return <span ref={marker} />;
  return <InkLayers inkKey={key} verse={num} items={items} layout={layout} className="drawing" />;
}

function keyOf({ version, reference }: Reader): string {
  return inkKey(version, `${reference.book}|${reference.chapter}`);
}
