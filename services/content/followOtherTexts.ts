import { join } from 'node:path';
import { DEBATE_CATALOG_FILE, type Debate, type DebateText, debateFile } from '@contract/debates';
import type { BdbEntry, GreekArticles, HebrewMasterLexicon } from '@contract/lexicons';
import { WORD_SOUNDS_FILES, type WordSounds } from '@contract/searchIndexes';
import { type RenderingsShard, renderingsFile, type StrongsGreekFile } from '@contract/wordStudy';
import { normalizeDebateContent } from '@core/debates/readingText';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { soundKey } from '@core/morphology/words/transliterations';
import { plainWords } from '@core/text/plainWords';
import { strongsKey } from '@core/text/wordLanguage';
import { followEach, followFile, followJson } from './followedFiles';

/** A paragraph of a debate, or an article of a lexicon. */
export interface OtherText {
  author: string;
  title: string;
  text: string;
  /** The number of the word that an article is on */
  strongs?: string;
}

const MOST_FILES = 100;
const GREEK = { author: 'G. Abbott-Smith', title: 'A Manual Greek Lexicon' };
const HEBREW = { author: 'Brown, Driver and Briggs', title: 'A Hebrew and English Lexicon' };
const STRONG = { author: 'James Strong', title: 'A Dictionary of the Greek Testament' };
const STRONG_HEBREW = { ...STRONG, title: 'A Dictionary of the Hebrew Bible' };
/** What the other versions have for a word is found by statistics. */
const VERSIONS = ['KJV', 'BSB'];

interface Texts {
  texts: readonly OtherText[];
  /** Of all of them, to see at once whether they have some. */
  words: string;
}

/** What the program has in print beside the library. */
export interface OtherTexts {
  /** The paragraphs of the debates and the lexicons' articles that have the words */
  findElsewhere(words: string): OtherText[];
  /** What the lexicons have on a Greek or Hebrew word, in whatever letters, and how the Bibles render it */
  meaningsOf(word: string): string[];
}

export function followOtherTexts(contentFolder: string): OtherTexts {
  const follow = (read: (json: string) => OtherText[]) => (file: string) =>
    followFile(join(contentFolder, file), (json): Texts => {
      const texts = read(json);
      return { texts, words: texts.map(({ text }) => plainWords(text)).join('\n') };
    });
  const followArticles = <Entry>(
    file: string,
    book: { author: string; title: string },
    entriesOf: (json: string) => Record<string, Entry>,
    textsOf: (entry: Entry) => unknown[],
  ) =>
    follow((json) =>
      Object.entries(entriesOf(json)).flatMap(([number, entry]) =>
        textsOf(entry)
          .filter((text) => typeof text === 'string')
          .map((text) => ({ ...book, text, strongs: strongsKey(number) })),
      ),
    )(file);
  const followContent = <T>(file: string) => followJson<T>(join(contentFolder, file));

  const readCatalog = followContent<Debate[]>(DEBATE_CATALOG_FILE);
  const readDebate = followEach(follow(textsOfDebate), MOST_FILES);
  const readRenderings = followEach(followContent<RenderingsShard>, MOST_FILES);
  const sounds = Object.values(WORD_SOUNDS_FILES).map((it) => followContent<WordSounds>(it));
  const lexicons = [
    followArticles(
      '/data/lexicon-greek.json',
      GREEK,
      (json) => JSON.parse(json) as GreekArticles,
      ({ gloss, article }) => [gloss, article],
    ),
    followArticles(
      '/lexicon/bdb.json',
      HEBREW,
      (json) => JSON.parse(json) as Record<string, BdbEntry>,
      ({ glosses, full_text }) => [...glosses, full_text],
    ),
    followArticles(
      '/data/wordstudy/strongs-greek.json',
      STRONG,
      (json) => (JSON.parse(json) as StrongsGreekFile).entries,
      ({ d = [], def = [] }) => [[...d, ...def].filter((it) => typeof it === 'string').join(' ')],
    ),
    followArticles(
      '/lexicon/hebrew-lexicon-master.json',
      STRONG_HEBREW,
      (json) => (JSON.parse(json) as HebrewMasterLexicon).lexicon,
      ({ definition }) => [definition],
    ),
  ];

  function findElsewhere(asked: string): OtherText[] {
    const wanted = plainWords(asked);
    const textsWith = (file: Texts | undefined) =>
      file?.words.includes(wanted)
        ? file.texts.filter(({ text }) => plainWords(text).includes(wanted))
        : [];
    return [
      ...(readCatalog() ?? []).flatMap(({ id, title }) =>
        textsWith(readDebate(debateFile('text', id))).map((text) => ({ ...text, title })),
      ),
      ...lexicons.flatMap((read) => textsWith(read())),
    ];
  }

  function meaningsOf(word: string): string[] {
    const sound = soundKey(/\p{Script=Greek}/u.test(word) ? transliterateGreek(word) : word);
    const numbers = sounds.flatMap((read) => read()?.[sound] ?? []);
    const articles = lexicons
      .flatMap(
        (read) => read()?.texts.filter(({ strongs = '' }) => numbers.includes(strongs)) ?? [],
      )
      .map(({ text }) => text);
    return [...articles, ...numbers.flatMap(renderingsOf)];
  }

  function renderingsOf(strongs: string): string[] {
    const versions = readRenderings(renderingsFile(strongs))?.strongs[strongs] ?? {};
    return VERSIONS.flatMap((it) => versions[it]?.r.map(([english]) => english) ?? []);
  }

  return { findElsewhere, meaningsOf };
}

const textsOfDebate = (json: string): OtherText[] =>
  normalizeDebateContent(JSON.parse(json) as DebateText).flatMap(({ content, speaker = '' }) =>
    (content ?? []).map((item) => ({
      author: item.quoted ? '' : (item.speaker ?? speaker),
      title: '',
      text: item.text ?? '',
    })),
  );
