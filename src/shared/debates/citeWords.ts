import type { Printed } from '@contract/printed';
import { oneLine } from '@core/text/oneLine';
import { loadDebateCatalog } from './debateData';
import { debateTabs, loadDebate } from './loadDebate';
import { citationLine, citedTabTitle } from './records';

/** Who spoke words that were found in a debate, in which sitting and paragraph; null where they are not in it. */
export async function citeWords(debateId: string, words: Printed): Promise<string | null> {
  await loadDebateCatalog();
  const debate = await loadDebate(debateId);
  const wanted = oneLine(words);
  for (const tab of debate ? debateTabs(debate) : []) {
    const paraIndex = tab.content.findIndex(({ text = '' }) => oneLine(text).includes(wanted));
    const item = tab.content[paraIndex];
    if (debate && item)
      return citationLine({ debate, item, sessionTitle: citedTabTitle(tab), paraIndex, words });
  }
  return null;
}
