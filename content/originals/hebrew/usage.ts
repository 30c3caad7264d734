import { wordKey } from '@core/bible/words';
import { type Bible, mapVerses, type VerseRef } from '../../formats/bible';
import { isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import type { Rendering } from './glosses';
import type { SourceWord } from './oshbText';

/** What the translation has for a word of a verse. */
export type RenderingsAt = (ref: VerseRef, word: number) => Rendering[];

/** A word of the same verse that an English word renders so much oftener is the one it means. */
const FEWER = 0.2;
const OFTEN = 5;
/** Unless it is also a known rendering of the word itself. */
const KNOWN_SHARE = 0.05;

/** What the translation has for each Strong's number all through the text. */
export function learnUsage(text: Bible<SourceWord[]>, renderingsAt: RenderingsAt) {
  const [phrases, single] = [new Tally(), new Tally()];
  mapVerses(text, (sources, ref) => {
    for (const [index, { word, prefixes }] of sources.entries()) {
      for (const { words, morphemes } of renderingsAt(ref, index)) {
        const english = words.filter(isContentWord);
        if (english.length === 0 || !morphemes.includes(prefixes.length)) continue;
        phrases.add(word.s, english.join(' '));
        for (const one of english) single.add(word.s, wordKey(one));
      }
    }
  });
  const usual = new Map(
    phrases.keys().flatMap((strongs): [string, string][] => {
      const [english = '', count = 0] = phrases.ranked(strongs)[0] ?? [];
      return count >= 2 && count * 5 >= phrases.total(strongs) ? [[strongs, english]] : [];
    }),
  );

  const totals = new Map(single.keys().map((strongs) => [strongs, single.total(strongs)]));
  /**
   * In some verses the links have slipped by a word, and in others a small word shares the link of
   * its neighbour: "David" for "saying". `others` has the numbers of the verse.
   */
  function isMisplaced(
    { words }: Rendering,
    { word: { s: strongs, m }, prefixes }: SourceWord,
    others: string[],
  ): boolean {
    const isParticle = /^[RCTP]/.test(m.slice(1).split('/')[prefixes.length] ?? '');
    const english = words.filter(isContentWord).map(wordKey);
    const belongsToOther = (word: string) => {
      const own = single.count(strongs, word);
      if (!isParticle && own > 1 && own >= KNOWN_SHARE * (totals.get(strongs) ?? 0)) return false;
      return others.some((other) => {
        const count = other === strongs ? 0 : single.count(other, word);
        return count >= OFTEN && own < count * FEWER;
      });
    };
    return english.length > 0 && english.every(belongsToOther);
  }
  return { usual, isMisplaced };
}
