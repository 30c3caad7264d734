/*
 * Turns the topics from readNaves into two files: an index that leads from words to topics and
 * from topics to verse keys, and a description of the topics with readable references. Both use
 * the headword as their key, so an entry of one can be looked up in the other. The encyclopedia is
 * optional: without it, the descriptions have no article title and name one source less.
 */
import type { Topics, TopicsIndex } from '@contract/searchIndexes';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { addToGroup } from '@core/groupBy';
import { stemWord } from '@core/search/stemWord';
import { writeJsonLines } from '@core/text/jsonLines';
import { verseKey } from '../formats/verseKey';
import { type Article, articleSection } from '../library/encyclopedia/articles';
import type { Folder, StepContext } from '../step';
import { type NavesTopic, readNaves } from './naves';
import { shownName } from './shownName';
import type { topics as step } from './step';

/** Such a topic's verses speak of too much to be found by one word: "Jesus, the Christ" has them all. */
const MANY_SUBTOPICS = 20;

export function build({ sources, outputOf, output }: StepContext<typeof step>): void {
  const counts = JSON.parse(outputOf('bibles').text(VERSE_COUNTS_PATH));
  const naves = readNaves(sources.naves, counts);
  output.write('/data/naves-topics-index.json', writeJsonLines(indexTopics(naves)));
  output.json('/data/topics.json', describeTopics(naves, readEncyclopediaTitles(sources.isbe)));
  // A verse under two topics counts twice, and whole chapters are not counted.
  const references = naves.reduce((sum, { verses }) => sum + verses.length, 0);
  console.log(`Topics: ${naves.length} with ${references} verses`);
}

/** A topic that only points to others has their verses. */
function indexTopics(naves: NavesTopic[]): TopicsIndex {
  const byName = new Map(naves.map((topic) => [topic.headword, topic]));
  const isPointer = ({ verses, chapters }: NavesTopic) => verses.length + chapters.length === 0;
  // Goes at most two links on, so that pointers in a ring come to an end. From A by way of B to C,
  // A gets the verses of C; if C is a pointer too, it is returned as it is and adds nothing.
  const follow = (topic: NavesTopic, steps = 2): NavesTopic[] => {
    if (!isPointer(topic) || steps === 0) return [topic];
    const found = topic.related.flatMap((name) => byName.get(name) ?? []);
    return found.flatMap((next) => follow(next, steps - 1));
  };
  const index: TopicsIndex = { topics: {}, keywords: indexKeywords(naves) };
  for (const topic of naves) {
    const from = follow(topic);
    index.topics[topic.headword] = {
      verses: [...new Set(from.flatMap(({ verses }) => verses.map(verseKey)))],
      chapters: [...new Set(from.flatMap(({ chapters }) => chapters))],
    };
  }
  return index;
}

/** The topics that have a word, or another form of it, in their names, and those with it below. */
function indexKeywords(naves: NavesTopic[]): TopicsIndex['keywords'] {
  const words = new Set<string>();
  const byNameStem = new Map<string, string[]>();
  const bySubtopic = new Map<string, string[]>();
  for (const { headword, subtopics } of naves) {
    const ofName = wordsOf(headword);
    const ofSubtopics = wordsOf(subtopics.join(' '));
    // Done before the big topics are passed over, so a word that stands only below such a topic is
    // still a key, though its list may be empty.
    for (const word of [...ofName, ...ofSubtopics]) words.add(word);
    for (const word of ofName) addToGroup(byNameStem, stemWord(word), headword);
    if (subtopics.length > MANY_SUBTOPICS) continue;
    // Below a topic the word itself must be the same; the stem counts for names alone.
    for (const word of ofSubtopics) addToGroup(bySubtopic, word, headword);
  }
  const topicsOf = (word: string) => [
    ...new Set([...(byNameStem.get(stemWord(word)) ?? []), ...(bySubtopic.get(word) ?? [])]),
  ];
  return Object.fromEntries([...words].map((word) => [word, topicsOf(word)]));
}

/**
 * Runs of fewer than three letters drop out: "JOHN'S" gives just "john".
 */
function wordsOf(text: string): string[] {
  return text.toLowerCase().match(/[a-z]{3,}/g) ?? [];
}

function describeTopics(naves: NavesTopic[], articles: Map<string, string>): Topics {
  return Object.fromEntries(
    naves.map(({ headword, subtopics, related, verses }) => {
      // The headwords of the articles are cut at the bracket as well, so both sides meet without
      // it.
      const isbeSection = articles.get(headword.replace(/ \(.*/, ''));
      const sources = ['Nave’s', ...(isbeSection ? ['ISBE'] : [])];
      const refs = verses.map(({ book, chapter, verse }) => `${book.name} ${chapter}:${verse}`);
      const name = shownName(headword);
      // These are the topic's own verses: unlike in the index, a pointer stays empty here and
      // shows by its related names where it leads.
      const topic = { name, verses: refs, related: related.map(shownName), subtopics, sources };
      return [headword, isbeSection ? { ...topic, isbeSection } : topic];
    }),
  );
}

/** By headword in capitals, the titles of the encyclopedia's articles; "Abgar; Abgarus" has two. */
function readEncyclopediaTitles(source: Folder | undefined): Map<string, string> {
  const titles = new Map<string, string>();
  for (const path of source?.list() ?? []) {
    const article: Article = JSON.parse(source?.text(path) ?? '');
    const { title, blocks } = articleSection(article);
    // The library leaves out an article without words.
    if (blocks.length === 0) continue;
    for (const name of article.term.split(';')) {
      const headword = name.replace(/\(.*/, '').trim().toUpperCase();
      // Where two articles claim a headword, the first one listed keeps it.
      if (!titles.has(headword)) titles.set(headword, title);
    }
  }
  return titles;
}
