/*
 * Cuts the tabs of a debate into speeches, leaving out front and back matter. Each tab is walked
 * once with two open speeches in hand, the main one and an interjection, so a main speech can go
 * on after somebody breaks in. Speeches come out in the order of their first paragraphs, and their
 * ids rest on tab and paragraph positions, so moving either changes the ids.
 */
import type { Debate, DebateContentItem, DebateTab } from '@contract/debates';
import { plainTabTitle } from './catalogText';
import { isSpeechParagraph } from './paragraphs';
import { resolveSpeaker } from './speakers';
import { paragraphKey } from './tagPlaces';
import { cleanDebateText } from './text';

/** What one debater says without a break. */
export interface DebateSpeech {
  /** Its tab, a colon and its first paragraph: "3:17". Summaries and reply links name it so. */
  id: string;
  /**
   * Position in the tabs as passed in; skipped tabs still count.
   */
  tab: number;
  tabTitle: string;
  speaker: string;
  interjection: boolean;
  /** The speaker's label as printed. */
  printed: string;
  /** Both paragraphs belong to it; interjections may stand between them. */
  first: number;
  last: number;
  page: number | string | null;
  heading: string | null;
  /**
   * Only the speech's own paragraphs. If B breaks in at 2 while A speaks from 0 to 3, A has first
   * 0, last 3 and items 0, 1 and 3.
   */
  items: { item: DebateContentItem; idx: number }[];
}

export function debateSpeeches(
  debate: Debate,
  tabs: readonly (DebateTab | undefined)[] | null | undefined,
): DebateSpeech[] {
  const speeches: DebateSpeech[] = [];
  for (const [index, tab] of (tabs ?? []).entries()) {
    if (tab && tab.kind !== 'front' && tab.kind !== 'back') {
      speeches.push(...speechesOfTab(debate, tab, index));
    }
  }
  return speeches;
}

function speechesOfTab(debate: Debate, tab: DebateTab, tabIndex: number): DebateSpeech[] {
  const speeches: DebateSpeech[] = [];
  const tabTitle = plainTabTitle(tab, tabIndex);
  let main: DebateSpeech | undefined;
  let interjection: DebateSpeech | undefined;

  const open = (item: DebateContentItem, idx: number, speaker: string): DebateSpeech => {
    const speech: DebateSpeech = {
      id: paragraphKey(tabIndex, idx),
      tab: tabIndex,
      tabTitle,
      speaker,
      interjection: !!item.interjection?.speaker,
      printed: cleanDebateText(item.speaker),
      first: idx,
      last: idx,
      page: item.pageStart ?? null,
      heading: item.speechHeading ?? null,
      items: [{ item, idx }],
    };
    speeches.push(speech);
    return speech;
  };

  for (const [idx, item] of (tab.content ?? []).entries()) {
    // Null for moderators, notes and the audience as well as for paragraphs that are no speech.
    const speaker = isSpeechParagraph(item) ? resolveSpeaker(item, debate) : null;
    const interrupts = isSpeechParagraph(item) && !!item.interjection?.speaker;
    if (!speaker) {
      // A call from the audience doesn't end the speech.
      if (!interrupts) main = undefined;
      // Whatever comes between two interjections parts them, even when the same man makes both.
      interjection = undefined;
    } else if (interrupts) {
      if (interjection?.speaker === speaker && interjection.last === idx - 1) {
        extend(interjection, item, idx);
      } else {
        interjection = open(item, idx, speaker);
      }
    } else {
      interjection = undefined;
      // A change of the printed label begins a new speech, and so does `speechStart` under the
      // same label.
      const goesOn = main?.speaker === speaker && main.printed === cleanDebateText(item.speaker);
      if (main && goesOn && !item.speechStart) extend(main, item, idx);
      else main = open(item, idx, speaker);
    }
  }
  return speeches;
}

function extend(speech: DebateSpeech, item: DebateContentItem, idx: number): void {
  speech.items.push({ item, idx });
  speech.last = idx;
}

/** The speech that holds each paragraph. */
export function speechesByParagraph<Speech extends Pick<DebateSpeech, 'tab' | 'items'>>(
  speeches: readonly Speech[],
): Map<string, Speech> {
  // Keyed by items and not by first to last, so an interjected paragraph leads to its own speech.
  // Paragraphs that nobody speaks have no entry.
  return new Map(
    speeches.flatMap((speech) =>
      speech.items.map(({ idx }) => [paragraphKey(speech.tab, idx), speech] as const),
    ),
  );
}
