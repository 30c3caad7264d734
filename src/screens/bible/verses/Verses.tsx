/*
 * Draws the rows of a chapter from the reader's state, the stored ink and the list of shown parts.
 * What belongs to single verses is first gathered by verse number, then each row looks up its own
 * share and gets undefined where it has none. Rows skip drawing when their props are equal, so the
 * values passed down are kept stable where they are compared by identity.
 */
import { glossWords } from '@core/bible/glossWords';
import { verseWords, wordKey } from '@core/bible/words';
import { groupBy } from '@core/groupBy';
import { useMemo } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { inkKey, inkStore } from '@/store/ink';
import { useStored } from '@/store/storedValue';
import { useReader } from '../reader';
import { useVerseParts } from './slots';
import { useDrawnVerses } from './useDrawnVerses';
import { VerseRow } from './VerseRow';

/** Gives each row its own share of the screen's state. */
export function Verses({ verses }: { verses: readonly VerseText[] }) {
  const { reference, version, layers, highlights, studiedWords, glosses, ceni } = useReader();
  const passage = `${reference.book}|${reference.chapter}`;
  const ink = useStored(inkStore)[inkKey(version, passage)] ?? {};
  const parts = useVerseParts();
  const count = useDrawnVerses();
  const highlightsOf = useMemo(
    () => groupBy(highlights, ({ anchor }) => anchor.verseNum),
    [highlights],
  );
  // Each run makes new sets, which `VerseRow` compares by identity: without the memo, each verse
  // with a glossed word would be drawn again at every render.
  const glossedWords = useMemo(() => findGlossed(verses, glosses), [verses, glosses]);

  return verses
    .slice(0, count)
    .map((verse) => (
      <VerseRow
        key={verse.num}
        verse={verse}
        version={version.toLowerCase()}
        passage={passage}
        isSelected={verse.num === reference.verse}
        parts={parts}
        highlights={layers.highlights ? highlightsOf.get(verse.num) : undefined}
        studied={verse.num === studiedWords?.verse ? studiedWords.words : undefined}
        glossed={glossedWords.get(verse.num)}
        ink={ink[verse.num]}
        tint={verse.num === ceni.badge?.verse ? ceni.badge : undefined}
      />
    ));
}

/** For each verse, the indexes of the words that may render one of the glosses. */
function findGlossed(
  verses: readonly VerseText[],
  glosses: readonly string[],
): Map<number, Set<number>> {
  const found = new Map<number, Set<number>>();
  const keys = glossWords(glosses);
  if (keys.size === 0) return found;
  for (const { num, text } of verses) {
    // `flatMap` drops the empty arrays and keeps the indexes: if words 0 and 3 match, the result
    // is [0, 3].
    const words = verseWords(text).flatMap((word, index) => (keys.has(wordKey(word)) ? index : []));
    // A verse without a match gets no entry, so its row receives undefined.
    if (words.length > 0) found.set(num, new Set(words));
  }
  return found;
}
