import { join } from 'node:path';
import { DEBATE_CATALOG_FILE, type Debate, type DebateText, debateFile } from '@contract/debates';
import type { BdbEntry, GreekArticles } from '@contract/lexicons';
import type { StrongsGreekFile } from '@contract/wordStudy';
import { normalizeDebateContent } from '@core/debates/readingText';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { soundKey } from '@core/morphology/words/transliterations';
import { plainWords } from '@core/text/plainWords';
import { followEach, followFile, followJson } from './followedFiles';

/** A paragraph of a debate, or an article of a lexicon. */
export interface OtherText {
  author: string;
  title: string;
  text: string;
  /** How the Greek word sounds that an article is on */
  sound?: string;
}

const MOST_FILES = 100;
const GREEK = { author: 'G. Abbott-Smith', title: 'A Manual Greek Lexicon' };
const HEBREW = { author: 'Brown, Driver and Briggs', title: 'A Hebrew and English Lexicon' };

const STRONG = { author: 'James Strong', title: 'A Dictionary of the Greek Testament' };
/** What a title of a lexicon has, and no debate's */
export const IS_LEXICON = /Lexicon|Dictionary/;

interface Texts {
  texts: readonly OtherText[];
  /** Of all of them, to see at once whether they have some. */
  words: string;
}

/** Fewer letters are met in any English word. */
const SHORTEST_WORD = 4;
const soundOf = (word: string) =>
  soundKey(/\p{Script=Greek}/u.test(word) ? transliterateGreek(word) : word);
/** But not of Barak: the Hebrew word means something else. */
const soundOfLemma = (lemma: string) => (/^\p{Lu}/u.test(lemma) ? '' : soundOf(lemma));

/** What the program has in print beside the library. */
export interface OtherTexts {
  /** The paragraphs of the debates and the lexicons' articles that have the words */
  findElsewhere(words: string): OtherText[];
  /** What the lexicons have on each Greek word that a text names, in whatever letters */
  articlesOn(text: string): string[];
}

export function followOtherTexts(contentFolder: string): OtherTexts {
  const follow = (read: (json: string) => OtherText[]) => (file: string) =>
    followFile(join(contentFolder, file), (json): Texts => {
      const texts = read(json);
      return { texts, words: texts.map(({ text }) => plainWords(text)).join('\n') };
    });
  const readCatalog = followJson<Debate[]>(join(contentFolder, DEBATE_CATALOG_FILE));
  const readDebate = followEach(follow(textsOfDebate), MOST_FILES);
  const lexicons = [
    follow((json) =>
      Object.values(JSON.parse(json) as GreekArticles).flatMap(({ lemma, gloss, article }) =>
        [gloss, article].map((text) => ({ ...GREEK, text, sound: soundOfLemma(lemma) })),
      ),
    )('/data/lexicon-greek.json'),
    follow((json) =>
      Object.values(JSON.parse(json) as Record<string, BdbEntry>).flatMap((it) =>
        [...it.glosses, it.full_text].map((text) => ({ ...HEBREW, text })),
      ),
    )('/lexicon/bdb.json'),
    follow((json) =>
      Object.values((JSON.parse(json) as StrongsGreekFile).entries).map(
        ({ w, d = [], def = [] }) => ({
          ...STRONG,
          sound: soundOfLemma(w),
          text: [...d, ...def].filter((it) => typeof it === 'string').join(' '),
        }),
      ),
    )('/data/wordstudy/strongs-greek.json'),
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

  function articlesOn(text: string): string[] {
    const named = new Set((text.match(/[\p{L}\p{M}]+/gu) ?? []).map(soundOf));
    return lexicons
      .flatMap((read) => read()?.texts ?? [])
      .filter(({ sound = '' }) => sound.length >= SHORTEST_WORD && named.has(sound))
      .map((it) => it.text);
  }

  return { findElsewhere, articlesOn };
}

const textsOfDebate = (json: string): OtherText[] =>
  normalizeDebateContent(JSON.parse(json) as DebateText).flatMap(({ content, speaker = '' }) =>
    (content ?? []).map((item) => ({
      author: item.quoted ? '' : (item.speaker ?? speaker),
      title: '',
      text: item.text ?? '',
    })),
  );
