import type { InterlinearWord } from '@contract/interlinear';
import { readGreekCode } from '@core/bible/greekCodes';
import type { Glosser, WordClass } from '../english/glosses';
import { Tally } from '../tally';
import type { LinkedVerse } from './kjvLinks';
import type { LexiconEntry } from './lexicon';
import { IMPERSONAL } from './strongs';

const ARTICLE = 'G3588';

/** A word's gloss is what the King James Version has for it in that verse, where it has something. */
export function glossGreek(verses: LinkedVerse[], glosser: Glosser, lexicon: LexiconEntry[]): void {
  const renderings = new Tally();
  for (const { words, english, links } of verses) {
    for (const [index, word] of words.entries()) {
      const phrase = links[index]?.phrase;
      // A phrase for several words, like "in no wise" for οὐ μή, is the gloss of none.
      const isOwn = phrase?.originals.filter(({ strongs }) => strongs !== ARTICLE).length === 1;
      if (word.m.startsWith('ART')) word.g = 'the';
      else if (word.s === IMPERSONAL) word.g = 'be necessary';
      else if (phrase && isOwn) word.g = glosser(english, phrase, classOf(word));
      if (word.g) for (const key of [senseOf(word), formOf(word)]) renderings.add(key, word.g);
    }
  }

  const entries = lexicon.filter(({ gloss }) => gloss).toReversed();
  const listed = new Map(
    entries.flatMap(({ lemma, strongs, gloss }) => [
      [strongs, gloss] as const,
      [lemma, gloss] as const,
    ]),
  );
  for (const word of verses.flatMap(({ words }) => words)) {
    if (word.g && !isIdiom(renderings, senseOf(word), word.g)) continue;
    const usual = [formOf(word), senseOf(word)]
      .map((key) => renderings.usual(key))
      .find((gloss) => gloss && !isIdiom(renderings, senseOf(word), gloss));
    word.g = usual ?? listed.get(word.l) ?? listed.get(word.s) ?? '';
  }
}

/** What a common word is rendered by once or twice, as "believeth" for πίστεως, is not its meaning. */
function isIdiom(renderings: Tally, sense: string, gloss: string): boolean {
  const count = renderings.count(sense, gloss);
  return count <= 2 && renderings.total(sense) > 60 * count;
}

function classOf({ m }: InterlinearWord): WordClass {
  const { pos, voice } = readGreekCode(m);
  if (pos === 'V') return voice === 'P' ? 'passive' : 'verb';
  return pos === 'N' || pos === 'A' ? 'noun' : 'other';
}

function senseOf({ l, s }: InterlinearWord): string {
  return `${l} ${s}`;
}

function formOf(word: InterlinearWord): string {
  return `${senseOf(word)} ${word.m}`;
}
