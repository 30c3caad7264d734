import { capitalize } from '@core/text/capitalize';
import { LRUCache } from 'lru-cache';
import { anyOf, inText, quote } from './matchExpressions';
import type { Passages } from './passages';

const SPOKEN = ['said', 'says', 'saith', 'wrote', 'writes', 'answered', 'replied', 'asked'];
const MOST_READ = 60;
const MOST_KEPT = 5000;

/** The passages that have one of the phrases. */
function textsWith(passages: Passages, ...phrases: string[]): string {
  return passages
    .rank(inText(anyOf(phrases.map(quote))), MOST_READ)
    .map(({ id }) => passages.read(id).text)
    .join('\n');
}

/** Whoever checks an answer asks for the same words again and again. */
function remember(read: (word: string) => boolean): (word: string) => boolean {
  const known = new LRUCache<string, boolean>({ max: MOST_KEPT });
  return (word) => {
    const found = known.get(word) ?? read(word);
    known.set(word, found);
    return found;
  };
}

const count = (text: string, form: string) => text.match(new RegExp(form, 'gu'))?.length ?? 0;
/** Of a name's places, in how many at most it may stand otherwise. */
const MOST_OTHERWISE = 0.1;

/**
 * Tells whether a word can only be a name: the books have it with a capital and without "the", or not
 * at all. So "Kierkegaard", but neither "Confession" nor "the Vulgate".
 */
export function createProperNames(connect: () => Passages): (word: string) => boolean {
  return remember((word) => {
    const text = textsWith(connect(), word);
    const name = capitalize(word);
    const otherwise = count(text, `\\b(?:${word}|[Tt]he ${name})\\b`);
    return otherwise <= count(text, `\\b${name}\\b`) * MOST_OTHERWISE;
  });
}

/**
 * Tells whether a word is the name of one who speaks: within their sentences the books write it with a
 * capital, and have him say something. "Polycarp said" is in print, but "many critics said".
 */
export function createSpeakingNames(connect: () => Passages): (name: string) => boolean {
  function read(word: string): boolean {
    const name = capitalize(word);
    const passages = connect();
    const texts = textsWith(passages, word);
    if (count(texts, `(?<=[\\p{Ll},;] )${name}\\b`) <= count(texts, `\\b${word}\\b`)) return false;
    const spoken = SPOKEN.join('|');
    // "Polycrates of Ephesus said"
    return (
      count(
        textsWith(passages, ...SPOKEN.flatMap((said) => [`${word} ${said}`, `${said} ${word}`])),
        `(?<!\\bof )\\b${name},? (?:${spoken})\\b|\\b(?:${spoken}) ${name}\\b`,
      ) > 0
    );
  }

  return remember((name) => /^[a-z]{2,}$/.test(name) && read(name));
}
