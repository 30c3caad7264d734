import { LRUCache } from 'lru-cache';
import type { Passages } from './passages';

const SPOKEN = ['said', 'says', 'saith', 'wrote', 'writes', 'answered', 'replied', 'asked'];
const MOST_READ = 60;
const MOST_KEPT = 5000;

/**
 * Tells whether a word is the name of one who speaks: within their sentences the books write it with a
 * capital, and have him say something. "Polycarp said" is in print, "Critics said" begins a sentence.
 */
export function createSpeakingNames(connect: () => Passages): (name: string) => boolean {
  const known = new LRUCache<string, boolean>({ max: MOST_KEPT });

  function read(name: string): boolean {
    const passages = connect();
    const phrases = SPOKEN.flatMap((said) => [`"${name} ${said}"`, `"${said} ${name}"`]);
    const texts = passages
      .rank(`text : (${phrases.join(' OR ')})`, MOST_READ)
      .map(({ id }) => passages.read(id).text)
      .join('\n');
    const spoken = SPOKEN.join('|');
    const count = (word: string) =>
      texts.match(
        new RegExp(
          `(?<=(?!\\bof )\\p{Ll}{2}[\\p{Ll},;] )${word},? (?:${spoken})\\b|\\b(?:${spoken}) ${word}\\b`,
          'gu',
        ),
      )?.length ?? 0;
    return count(name.charAt(0).toUpperCase() + name.slice(1)) > count(name);
  }

  return (name) => {
    const speaks = known.get(name) ?? (/^[a-z]{2,}$/.test(name) && read(name));
    known.set(name, speaks);
    return speaks;
  };
}
