import { isWord, splitTokens } from '@core/bible/words';
import { isVerseText, kjvRuns } from '../../bibles/kjv';
import { attribute, enclosing, type Tag } from '../../formats/osis';

export interface TaggedVerse {
  /** With their punctuation, each at its word index. */
  words: string[];
  phrases: Phrase[];
}

/** English words and the Hebrew or Greek ones that they render. */
export interface Phrase {
  /** Word indexes; none where the translators left a word untranslated. */
  english: number[];
  originals: Original[];
  /** Not by a tag, but since the two keep company. */
  isInferred?: true;
}

export interface Original {
  strongs: string;
  /** Of a Greek word: its spelling without accents, and its position in the verse. */
  form: string;
  position: number;
}

/** "Sober" in 1 Timothy 3:11 is tagged as "pasture". */
const MISTAGGED: Record<string, string> = { 'G3542 νηφαλεους': 'G3524' };

/** Nine tags stand behind the words that they should enclose: "the conversation" in 1 Peter 3:1. */
const SLIPPED_TAG = /(?<=^|\/>|<\/\w+>)([^<>]*[a-z][^<>]*)(<w (?!lemma="strong:G3588 )[^>]*)\/>/gi;

export function readTaggedVerse(osis: string): TaggedVerse {
  const words: string[] = [];
  // The pieces of a split phrase, "should (not) perish", name the same Greek positions.
  const phrases = new Map<Tag | string, Phrase>();
  let isInWord = false;

  function phraseOf(tag: Tag): Phrase {
    const key = attribute(tag, 'src') || tag;
    const phrase = phrases.get(key) ?? { english: [], originals: readOriginals(tag) };
    phrases.set(key, phrase);
    return phrase;
  }

  for (const run of kjvRuns(osis.replace(SLIPPED_TAG, '$2>$1</w>')).filter(isVerseText)) {
    const tag = enclosing(run, 'w');
    const english = tag && !enclosing(run, 'transChange') ? phraseOf(tag).english : [];
    for (const token of splitTokens(run.text.replaceAll('-', ''))) {
      if (token.trim() === '') isInWord = false;
      else if (isInWord) words[words.length - 1] += token;
      else if (isWord(token)) {
        words.push(token);
        isInWord = true;
      }
      if (isWord(token) && english.at(-1) !== words.length - 1) english.push(words.length - 1);
    }
  }
  return { words, phrases: [...phrases.values()] };
}

function readOriginals(tag: Tag): Original[] {
  const lemma = attribute(tag, 'lemma');
  const forms = [...lemma.matchAll(/lemma\.TR:(\S+)/g)];
  const positions = attribute(tag, 'src').split(' ');
  return [...lemma.matchAll(/strong:([GH])0*(\d+)/g)].map(([, language, digits], index) => {
    const strongs = `${language}${digits}`;
    const form = forms[index]?.[1] ?? '';
    return {
      strongs: MISTAGGED[`${strongs} ${form}`] ?? strongs,
      form,
      position: Number.parseInt(positions[index] ?? '', 10) || 0,
    };
  });
}
