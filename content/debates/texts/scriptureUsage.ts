import type { DebateText, ScriptureCiteRow, ScriptureUsageShard } from '@contract/debates';
import { findBook } from '@core/bible/books';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import type { VerseExists } from '@core/bible/verseCounts';
import { debateCitations } from '@core/debates/citations';
import { normalizeDebateContent } from '@core/debates/readingText';
import type { Place, WithPlacesMeant } from './placesMeant';

/** Misprints that only their context tells: by debate, the printed place and the one that is meant. */
const MISPRINTS: Record<string, [printed: string, meant: Place]> = {
  'campion-fulke': ['John 2:9', [42, 21, 25, 0]],
  'charles-henderson': ['Matthew 15:16-17', [39, 18, 16, 17]],
  'porter-haggar': ['Acts 27:11', [43, 17, 11, 0]],
  'pratt-newman': ['Exodus 31:10', [1, 21, 10, 0]],
};

/** What the speakers cite, and what is cited beside them. */
export function scriptureUsage(
  text: DebateText,
  verseExists: VerseExists,
  withPlacesMeant: WithPlacesMeant,
  key = '',
): Required<ScriptureUsageShard> {
  const speakers: string[] = [];
  const cites: ScriptureCiteRow[] = [];
  const beside: ScriptureCiteRow[] = [];
  const [misprint, meant] = MISPRINTS[key] ?? [];
  normalizeDebateContent(text).forEach(({ kind, content = [] }, tab) => {
    content.forEach((item, para) => {
      const speaker = kind ? undefined : item.speaker;
      if (speaker && !speakers.includes(speaker)) speakers.push(speaker);
      const by = speaker ? speakers.indexOf(speaker) : -1;
      const cited = withPlacesMeant(
        item,
        debateCitations(item, verseExists).map(({ ref, index, length }) => ({
          place: meant && ref.formatted === misprint ? meant : numbersOf(ref),
          index,
          length,
        })),
      );
      const rows = speaker ? cites : beside;
      for (const { place, index, length } of cited)
        rows.push([...place, tab, para, by, index, index + length]);
    });
  });
  return { cites, speakers, beside };
}

function numbersOf({ book, chapter, verse, rangeEnd }: ScriptureRef): Place {
  const position = (findBook(book)?.id ?? 1) - 1;
  return [position, Number(chapter), Number(verse ?? 0), Number(rangeEnd ?? 0)];
}
