import type { Printed } from '@contract/printed';
import { oneLine } from '@core/text/oneLine';
import { loadDebateCatalog } from './debateData';
import { debateTabs, loadDebate } from './loadDebate';
import { citationLine, citedTabTitle, type Passage, signatureOf } from './records';

/** Who spoke words that were found in a debate, in which sitting and paragraph; null where they are not in it. */
export async function citeWords(debateId: string, words: Printed): Promise<string | null> {
  const [passage] = await findWords(debateId, [words]);
  return passage ? citationLine(passage) : null;
}

/** Who spoke each of them; empty where nobody is named. */
export async function speakersOf(debateId: string, words: Printed[]): Promise<string[]> {
  const passages = await findWords(debateId, words);
  return passages.map((passage) => (passage ? signatureOf(passage) : ''));
}

async function findWords(debateId: string, all: Printed[]): Promise<(Passage | undefined)[]> {
  await loadDebateCatalog();
  const debate = await loadDebate(debateId);
  if (!debate) return [];
  const places = debateTabs(debate).flatMap((tab) =>
    tab.content.map((item, paraIndex) => ({ item, paraIndex, sessionTitle: citedTabTitle(tab) })),
  );
  const texts = places.map(({ item }) => oneLine(item.text ?? ''));
  return all.map((words) => {
    const place = places[texts.findIndex((text) => text.includes(oneLine(words)))];
    return place && { ...place, debate, words };
  });
}
