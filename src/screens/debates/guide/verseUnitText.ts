/*
 * Writes the uses of a verse in a debate as one line of plain text, speaker by speaker.
 */
import type { Debate, DebateTab } from '@contract/debates';
import type { ScriptureUnit } from '@core/debates/scriptureUsage';
import { oneLine } from '@core/text/oneLine';
import { plural } from '@core/text/plural';

/** "Acts 2:38 in “The Debate”: A. Speaker 2 times (Day 1 ¶4; Day 2 ¶17). B. Speaker 1 time (Day 3 ¶5)." */
export function verseUnitText(
  debate: Pick<Debate, 'title'>,
  unit: ScriptureUnit,
  content: readonly DebateTab[],
): string {
  // A tab without a title is named by its date, and with neither only the paragraph is left, as in
  // "¶4".
  const placeOf = ({ tab, para }: ScriptureUnit['places'][number]) => {
    const { title, date } = content[tab] ?? {};
    return [oneLine(title || date || ''), `¶${para + 1}`].filter(Boolean).join(' ');
  };
  const uses = Object.entries(unit.bySpeaker).map(([speaker, count]) => {
    // Places are matched by the exact name, while the count comes from `bySpeaker`.
    const places = unit.places.filter((place) => place.speaker === speaker).map(placeOf);
    return `${speaker} ${plural(count, 'time')} (${places.join('; ')})`;
  });
  return `${unit.key} in “${debate.title}”: ${uses.join('. ')}.`;
}
