/*
 * Checks stored reply links against the present text of a debate and hangs those that still fit on
 * the speech they answer. Tabs are cut into speeches first, and interjections and words added in
 * print are left out, so a link to one of them is dropped. A link survives when both its ids are
 * found, the speakers differ and both quotes stand in the paragraphs named. The coverage counts
 * are taken last, from what was kept.
 */
import type { Debate, DebateTab, RebuttalsFile, ReplyLink } from '@contract/debates';
import { perParagraph } from './perParagraph';
import { isAddedInPrint } from './speakers';
import { type DebateSpeech, debateSpeeches } from './speeches';

export type VerifiedLink = Omit<ReplyLink, 'aSpeech' | 'rSpeech'> & {
  reply: Pick<DebateSpeech, 'id' | 'speaker' | 'tabTitle' | 'page'>;
};

export type SpeechWithReplies = Omit<DebateSpeech, 'items'> & { links: VerifiedLink[] };

interface RepliesCoverage {
  speeches: number;
  withLinks: number;
  links: number;
  stored: number;
  /** Links that no longer fit the text. */
  dropped: number;
}

/**
 * Counted in characters after `plainWords`: "It is so." becomes "it is so", 8 characters, and
 * fails. Without a minimum an empty quote would match, since every string includes "".
 */
const SHORTEST_QUOTE = 12;

/** The stored links that still fit the text, with the speeches whose points they answer. */
export function verifiedReplies(
  debate: Debate,
  tabs: readonly DebateTab[] | null | undefined,
  rebuttals: RebuttalsFile | null | undefined,
): { speeches: SpeechWithReplies[]; coverage: RepliesCoverage } {
  const speeches = debateSpeeches(debate, tabs)
    .filter(({ interjection, speaker }) => !interjection && !isAddedInPrint(speaker))
    .map(({ items, ...speech }) => ({ ...speech, links: [] as VerifiedLink[] }));
  const byId = new Map(speeches.map((speech) => [speech.id, speech]));
  const stored = Array.isArray(rebuttals?.links) ? rebuttals.links : [];
  for (const link of stored) {
    const point = byId.get(link?.aSpeech);
    const reply = byId.get(link?.rSpeech);
    // A null link also ends here, as its ids are undefined; the destructuring below relies on
    // that.
    if (!point || !reply || point.speaker === reply.speaker) continue;
    const { aTab, aPara, aQuote, rTab, rPara, rQuote } = link;
    if (!isQuoted(aQuote, point, aTab, aPara, tabs)) continue;
    if (!isQuoted(rQuote, reply, rTab, rPara, tabs)) continue;
    const { id, speaker, tabTitle, page } = reply;
    const place = { aTab, aPara, aQuote, rTab, rPara, rQuote };
    point.links.push({ ...place, reply: { id, speaker, tabTitle, page } });
  }
  // Sorts in place; links to the same paragraph keep their stored order.
  for (const speech of speeches) speech.links.sort((a, b) => a.aPara - b.aPara);
  const links = speeches.reduce((sum, speech) => sum + speech.links.length, 0);
  return {
    speeches,
    coverage: {
      speeches: speeches.length,
      withLinks: speeches.filter((speech) => speech.links.length).length,
      links,
      stored: stored.length,
      dropped: stored.length - links,
    },
  };
}

function isQuoted(
  quote: string,
  speech: Pick<DebateSpeech, 'tab' | 'first' | 'last'>,
  tab: number,
  para: number,
  tabs: readonly DebateTab[] | null | undefined,
): boolean {
  if (tab !== speech.tab || para < speech.first || para > speech.last) return false;
  const words = plainWords(quote);
  return (
    words.length >= SHORTEST_QUOTE && paragraphWords(tabs?.[tab]?.content[para]).includes(words)
  );
}

/** Printers differ in quotation marks, dashes and stops. */
function plainWords(text: string): string {
  // Apostrophes are unified before the rest becomes spaces, so "Man’s—End." gives "man's end" and
  // not "man s end".
  return text
    .toLowerCase()
    .replace(/[‘’ʼ`]/g, "'")
    .replace(/[^a-z0-9']+/g, ' ')
    .trim();
}

const paragraphWords = perParagraph(plainWords);
