/*
 * Walks the normalized text tab by tab and paragraph by paragraph, and turns each citation found
 * into a row of numbers. A row goes to one of two lists, and a speaker is stored once and then
 * meant by his index, so the rows make sense only together with the speakers list.
 */
import type {
  DebateContentItem,
  DebateText,
  ScriptureCiteRow,
  ScriptureUsageShard,
} from '@contract/debates';
import type { VerseExists } from '@core/bible/verseCounts';
import { debateCitations } from '@core/debates/citations';
import { normalizeDebateContent } from '@core/debates/readingText';
import type { Span } from '@core/text/spans';
import { placeOf } from './placesMeant';

/** What the speakers cite, and what is cited beside them. */
export function scriptureUsage(
  text: DebateText,
  verseExists: VerseExists,
): Required<ScriptureUsageShard> {
  const speakers: string[] = [];
  const cites: ScriptureCiteRow[] = [];
  const beside: ScriptureCiteRow[] = [];
  normalizeDebateContent(text).forEach(({ kind, content = [] }, tab) => {
    content.forEach((item, para) => {
      const speaker = kind ? undefined : item.speaker;
      if (speaker && !speakers.includes(speaker)) speakers.push(speaker);
      for (const { ref, index, length } of debateCitations(item, verseExists)) {
        const isOwn = speaker && !isObjection(item, { index, length });
        const by = isOwn ? speakers.indexOf(speaker) : -1;
        const rows = isOwn ? cites : beside;
        rows.push([...placeOf(ref), tab, para, by, index, index + length]);
      }
    });
  });
  return { cites, speakers, beside };
}

/**
 * A citation comes from an objection's note when it covers exactly the keyword: "No" at 0 matches
 * index 0 and length 2.
 */
function isObjection({ annotations = [] }: DebateContentItem, { index, length }: Span): boolean {
  return annotations.some(
    (note) => note.isObjection && note.at === index && note.keyword.length === length,
  );
}
