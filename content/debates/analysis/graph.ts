/** Which debates name a person, dispute a Greek word or call on a commentary of the library. */
import type { DebateGraph, DebateTag } from '@contract/debates';
import { participantNames } from '@core/debates/catalogText';
import { tagVerses, verseKeysOf } from '@core/debates/references';
import { decodeScriptureCites } from '@core/debates/scriptureUsage';
import { withoutRemarks } from '@core/debates/speakers';
import { groupBy } from '@core/groupBy';
import { ROWS } from '../../library/commentaries/rows';
import { type AnalysedDebate, participantOf } from './analysedDebate';

/** As the debates cite the commentaries. */
const CITED_AS: Partial<Record<keyof typeof ROWS, RegExp>> = {
  'jamieson-fausset-brown': /Jamieson, Fauss?ett?/,
  barnes: /\b(?:Albert|A\.|or) Barnes\b/,
  'adam-clarke': /\b(?:Adam|A\.|as) Clarke\b|\bof Clark, Henry\b/,
  wesley: /\bWesley, N\. T\./,
  'matthew-henry': /\bMatthew Henry\b|\bof Clark, Henry\b/,
  tdavid: /Treasury of David/,
};

/**
 * The three indexes have one shape, from a key to the ids of the debates that have it; they differ
 * only in the function that draws the keys from a debate.
 */
export function debateGraph(debates: readonly AnalysedDebate[]): DebateGraph {
  return {
    voicesByAuthor: debatesBy(debates, ({ debate, tags }) =>
      [
        ...participantNames(debate),
        // Allies are named only in the text.
        ...tags.flatMap(({ speaker }) =>
          speaker && participantOf(debate, speaker) ? speaker : [],
        ),
      ].map(withoutRemarks),
    ),
    debatesByStrongs: debatesBy(debates, ({ tags }) => tags.flatMap(disputedWord)),
    debatesByBook: debatesBy(debates, commentariesCited),
  };
}

/** Each with the verse on which it is called, the last one that is cited before its name. */
function commentariesCited({ tabs, usage }: AnalysedDebate): string[] {
  const cites = groupBy(decodeScriptureCites(usage), ({ tab, para }) => `${tab}:${para}`);
  return tabs.flatMap(({ content }, tab) =>
    content.flatMap(({ text = '', annotations = [] }, para) => {
      // Sorted by position because findLast below takes the last match in the list, which is the
      // nearest citation only when the starts rise.
      const own = [...(cites.get(`${tab}:${para}`) ?? [])].sort((a, b) => a.start - b.start);
      return Object.entries(CITED_AS).flatMap(([name, pattern]) => {
        // The patterns have no g flag, so test() keeps no position from one note to the next.
        // Adding the flag would make it miss matches.
        const notes = annotations.filter(({ note }) => pattern.test(note));
        const named = [text.search(pattern), ...notes.map(({ at = -1 }) => at)];
        // With citations at 10 and 80 and the name at 50, the verse at 10 is taken. A name that
        // isn't found has position -1, before any start, and so gives no verse; the same goes for
        // a name that comes before the first citation of its paragraph. In the running text only
        // the first mention counts, in the notes each one that matches.
        const verses = named.flatMap((at) => own.findLast(({ start }) => start <= at) ?? []);
        const slug = ROWS[name as keyof typeof ROWS].slug.replaceAll('-', '_');
        return verseKeysOf(verses.filter(({ verse }) => verse)).map((verse) => `${slug} ${verse}`);
      });
    }),
  );
}

function disputedWord(tag: DebateTag): string[] {
  if (!tag.strongs) return [];
  const verses = verseKeysOf(tagVerses(tag));
  // The index therefore has two kinds of key: the number with a verse, or the bare number when the
  // tag names no verse.
  return verses.length > 0 ? verses.map((verse) => `${tag.strongs} ${verse}`) : [tag.strongs];
}

function debatesBy(
  debates: readonly AnalysedDebate[],
  keysOf: (analysed: AnalysedDebate) => readonly string[],
): Record<string, string[]> {
  // The set lists a debate once under a key, however many of its tags or paragraphs give that key.
  // The ids keep the order of the debates passed in.
  const pairs = debates.flatMap((analysed) =>
    [...new Set(keysOf(analysed))].map((key) => ({ key, id: analysed.debate.id })),
  );
  const groups = [...groupBy(pairs, ({ key }) => key)];
  return Object.fromEntries(groups.map(([key, own]) => [key, own.map(({ id }) => id)]));
}
