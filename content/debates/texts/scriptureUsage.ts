import type { DebateText, ScriptureCiteRow, ScriptureUsageShard } from '@contract/debates';
import { findBook } from '@core/bible/books';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import type { VerseExists } from '@core/bible/verseCounts';
import { debateCitations } from '@core/debates/citations';
import { normalizeDebateContent } from '@core/debates/readingText';
import type { Place, WithPlacesMeant } from './placesMeant';

/** What the speakers cite. */
export function scriptureUsage(
  text: DebateText,
  verseExists: VerseExists,
  withPlacesMeant: WithPlacesMeant,
): ScriptureUsageShard {
  const speakers: string[] = [];
  const cites: ScriptureCiteRow[] = [];
  normalizeDebateContent(text).forEach(({ kind, content }, tab) => {
    if (kind) return;
    content.forEach((item, para) => {
      const { speaker } = item;
      if (!speaker) return;
      if (!speakers.includes(speaker)) speakers.push(speaker);
      const by = speakers.indexOf(speaker);
      const cited = withPlacesMeant(
        item,
        debateCitations(item, verseExists).map(({ ref, index, length }) => ({
          place: numbersOf(ref),
          index,
          length,
        })),
      );
      for (const { place, index, length } of cited) {
        cites.push([...place, tab, para, by, index, index + length]);
      }
    });
  });
  return { cites, speakers };
}

function numbersOf({ book, chapter, verse, rangeEnd }: ScriptureRef): Place {
  const position = (findBook(book)?.id ?? 1) - 1;
  return [position, Number(chapter), Number(verse ?? 0), Number(rangeEnd ?? 0)];
}
