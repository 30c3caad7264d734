import type { DebateText, ScriptureCiteRow, ScriptureUsageShard } from '@contract/debates';
import type { VerseExists } from '@core/bible/verseCounts';
import { debateCitations } from '@core/debates/citations';
import { normalizeDebateContent } from '@core/debates/readingText';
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
      const by = speaker ? speakers.indexOf(speaker) : -1;
      const rows = speaker ? cites : beside;
      for (const { ref, index, length } of debateCitations(item, verseExists))
        rows.push([...placeOf(ref), tab, para, by, index, index + length]);
    });
  });
  return { cites, speakers, beside };
}
