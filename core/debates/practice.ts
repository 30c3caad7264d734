/*
 * Turns the links of a dialectic model into exchanges for practice, each pairing an objection with
 * its printed reply. Every link is traced to an item in the paragraph it answers, and links
 * without one are skipped. The result is free of duplicates and sorted.
 */
import type { Printed } from '@contract/printed';
import type { DialecticItem, DialecticLink, DialecticModel } from './dialecticModel';

/** An objection and the reply that the debate prints to it. */
export interface PracticeExchange {
  id: string;
  objection: DialecticItem;
  link: DialecticLink;
  replyQuote: Printed;
  replySpeaker: string;
  replyTab: number;
  replyPara: number;
}

export function practiceExchanges(model: DialecticModel): PracticeExchange[] {
  const exchanges = new Map<string, PracticeExchange>();
  for (const link of model.links) {
    const objection = objectionAt(model, link);
    if (!objection) continue;
    const { rTab: replyTab, rPara: replyPara, rQuote: replyQuote, rSpeaker: replySpeaker } = link;
    const id = `${objection.key}>${replyTab}:${replyPara}`;
    // Several links may join the same objection to the same reply paragraph; the first supplies
    // the quote and speaker.
    if (exchanges.has(id)) continue;
    exchanges.set(id, { id, objection, link, replyQuote, replySpeaker, replyTab, replyPara });
  }
  // The highest scripture value comes first, then printed order. Ties keep the order of the links.
  return [...exchanges.values()].sort(
    ({ objection: a }, { objection: b }) =>
      b.scripture - a.scripture || a.tab - b.tab || a.para - b.para,
  );
}

/** The first counter-move of the point's paragraph, else its first claim; summaries go first. */
function objectionAt(model: DialecticModel, link: DialecticLink): DialecticItem | undefined {
  const here = model.items.filter((item) => item.tab === link.aTab && item.para === link.aPara);
  const isSummary = (item: DialecticItem) => item.kind === 'summary';
  const candidates = [...here.filter(isSummary), ...here.filter((item) => !isSummary(item))];
  // Role outranks kind: a claim that counters beats a summary that does not.
  return candidates.find(({ role }) => role === 'counter') ?? candidates[0];
}
