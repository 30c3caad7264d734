/** How each verse and each topic was argued from debate to debate, the oldest first. */
import {
  DEBATES_FOLDER,
  type EvolutionEntry,
  type EvolutionIndex,
  type EvolutionRow,
} from '@contract/debates';
import { outlinePoint } from '@core/debates/outline';
import {
  expandVerses,
  formatVerseKey,
  parseDebateRef,
  tagVerses,
  verseKeyOrder,
  verseKeysOf,
} from '@core/debates/references';
import { decodeScriptureCites } from '@core/debates/scriptureUsage';
import type { SignWords } from '@core/debates/signWords';
import { paragraphKey } from '@core/debates/tagPlaces';
import { DEBATE_TOPICS, topicsOf } from '@core/debates/topics';
import { addToGroup, groupBy } from '@core/groupBy';
import { sentencesAround } from '@core/printed';
import type { Output } from '../../step';
import { type AnalysedDebate, yearOf } from './analysedDebate';
import { outlineAudit } from './tags';

const FOLDER = `${DEBATES_FOLDER}evolution/`;

type Entries = Map<string, EvolutionEntry[]>;

export function writeEvolution(
  debates: readonly AnalysedDebate[],
  signWords: SignWords,
  output: Pick<Output, 'json'>,
) {
  // Works on a copy, so the caller's list keeps its order. Debates without a year count as 9999
  // and come last.
  const oldestFirst = [...debates].sort(
    (a, b) => (yearOf(a.debate) ?? 9999) - (yearOf(b.debate) ?? 9999),
  );
  const verses: Entries = new Map();
  const topics: Entries = new Map();
  // The lists are not sorted afterwards, so this walk sets their order: by debate, and within a
  // debate the points before the citations.
  for (const debate of oldestFirst) {
    addPoints(debate, verses, topics);
    addCitations(debate, signWords, verses);
  }

  // Sorted once here, for both the keys within each book's file and the verse rows of the index.
  const verseKeys = [...verses.keys()].sort((a, b) => verseKeyOrder(a) - verseKeyOrder(b));
  const byFile = groupBy(verseKeys, verseFile);
  for (const [file, keys] of byFile) {
    output.json(
      `${FOLDER}verse/${file}.json`,
      Object.fromEntries(keys.map((key) => [key, verses.get(key)])),
    );
  }
  // Goes through the fixed list of topics to get a steady order, and leaves out those without
  // entries, so that neither a file nor a row is made for them.
  const topicNames = DEBATE_TOPICS.filter((topic) => topics.has(topic));
  for (const topic of topicNames) {
    output.json(`${FOLDER}topic/${topicFile(topic)}.json`, { entries: topics.get(topic) });
  }
  const index: EvolutionIndex = {
    debates: oldestFirst.map(({ debate }) => ({
      id: debate.id,
      title: debate.title,
      year: yearOf(debate),
    })),
    verses: verseKeys.map((key) => rowOf(key, verses, verseFile(key))),
    topics: topicNames.map((topic) => rowOf(topic, topics, topicFile(topic))),
  };
  output.json(`${FOLDER}index.json`, index);
}

/** "1-Corinthians" */
function verseFile(key: string): string {
  return (parseDebateRef(key)?.book ?? '').replaceAll(' ', '-');
}

function topicFile(topic: string): string {
  // Each run of characters other than the letters a to z, digits included, becomes one hyphen:
  // "Faith & Works" gives "faith-works". Two topics that differ only in such characters would
  // write to the same file.
  return topic.replace(/[^a-z]+/gi, '-').toLowerCase();
}

function rowOf(key: string, entries: Entries, file: string): EvolutionRow {
  const own = entries.get(key) ?? [];
  // The key, the number of different debates, the number of entries and the file to load. Three
  // entries, two of them from one debate, give 2 and 3.
  return [key, new Set(own.map(({ d }) => d)).size, own.length, file];
}

function addPoints(analysed: AnalysedDebate, verses: Entries, topics: Entries): void {
  const { debate, tabs, tags, usage } = analysed;
  const audit = outlineAudit(analysed);
  // Grouped by paragraph so that a point can tell, in `c`, how many citations stand in its
  // paragraph. In the entries of addCitations `c` counts something else: how often the speaker
  // cites that verse in the debate.
  const cites = groupBy(decodeScriptureCites(usage), ({ tab, para }) => paragraphKey(tab, para));
  for (const tag of tags) {
    const item = tabs[tag.sessionIndex ?? -1]?.content[tag.paragraphIndex ?? -1];
    const point = outlinePoint(tag, item, audit);
    if (!point) continue;
    const { tab, para, kind, label, text, excerpt } = point;
    // One object goes into the lists of several verses and topics, so it must not be changed once
    // it is added. A summary carries its own text; the other kinds carry an excerpt, with whose
    // words they are and the paragraph's reference scheme.
    const entry: EvolutionEntry = {
      d: debate.id,
      sp: tag.speaker ?? '',
      l: label,
      ...(kind === 'summary'
        ? { k: kind, t: text }
        : { k: kind, t: excerpt, by: tag.wordsBy, refScheme: item?.refScheme }),
      c: cites.get(paragraphKey(tab, para))?.length ?? 0,
      tab,
      para,
      pg: item?.pageStart ?? undefined,
    };
    for (const key of verseKeysOf(tagVerses(tag))) addToGroup(verses, key, entry);
    for (const topic of topicsOf(`${tag.verbatimText} ${text}`)) addToGroup(topics, topic, entry);
  }
}

/** One entry for each speaker who cites the verse, with the words around the first citation. */
function addCitations(
  { debate, tabs, usage }: AnalysedDebate,
  signWords: SignWords,
  verses: Entries,
): void {
  // A citation of several verses becomes one record for each, all with the same place in the text,
  // so a range counts towards every verse in it.
  const cites = decodeScriptureCites(usage).flatMap((cite) =>
    expandVerses(cite).map((verse) => ({ ...cite, key: formatVerseKey(verse) })),
  );
  for (const own of groupBy(cites, ({ key, speaker }) => `${key}|${speaker}`).values()) {
    const [first] = own;
    const item = tabs[first?.tab ?? -1]?.content[first?.para ?? -1];
    // Only the first citation of the group is looked up. If its paragraph has no text, the speaker
    // gets no citation entry for this verse.
    if (!first || !item?.text) continue;
    const { key, speaker, start, end, tab, para } = first;
    const words = sentencesAround(item.text, start, end);
    addToGroup(verses, key, {
      d: debate.id,
      sp: speaker,
      k: 'cite',
      t: words,
      by: signWords(speaker, item, words),
      refScheme: item.refScheme,
      c: own.length,
      tab,
      para,
      pg: item.pageStart ?? undefined,
    });
  }
}
