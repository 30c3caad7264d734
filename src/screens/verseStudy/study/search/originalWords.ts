/*
 * Turns typed text into entries of the Greek and Hebrew word lists. A number or text in the
 * original script is looked up form by form. Other text goes first through its English renderings
 * and, when these give nothing, through a corrected spelling and the sound of the word. The lists
 * found are merged in turns, so that neither language crowds out the other.
 */
import { hasGreekOrHebrew, isStrongsNumber } from '@core/search/lemmas';
import { isTelling } from '@core/search/oldWordFamily';
import { writtenWords } from '@core/search/words';
import { findNumbersOfForm } from '@/shared/search/bible/lemmaSearch';
import { correctQuery } from '@/shared/search/bible/readQuestion';
import { corpusIndex, type StrongsWord } from '@/shared/search/corpusIndex/corpusIndex';
import { findNumbersBySound } from '@/shared/words/wordSounds';
import { lemmasForWord } from '../../threads/engine/bibleQueries';

/**
 * The Greek and Hebrew words behind a text, those first that the English Bible renders so most often.
 * They may also be typed themselves, in Latin letters too: "agape".
 */
export async function findOriginalWords(typed: string, limit: number): Promise<StrongsWord[]> {
  const [greek, hebrew] = await Promise.all([
    corpusIndex.wordsByNumber('greek'),
    corpusIndex.wordsByNumber('hebrew'),
  ]);
  // Cut before the lookup, so a number that is in neither map leaves the result shorter than the
  // limit.
  const numbers = (await numbersFor(typed)).slice(0, limit);
  return numbers.flatMap((number) => greek.get(number) ?? hebrew.get(number) ?? []);
}

async function numbersFor(typed: string): Promise<string[]> {
  if (isStrongsNumber(typed) || hasGreekOrHebrew(typed))
    return inTurns(await Promise.all(typed.split(/\s+/).map(findNumbersOfForm)));
  const written = await numbersRenderedAs(typed);
  if (written.length > 0) return written;
  const meant = await numbersRenderedAs((await correctQuery(typed)).text);
  const isOneWord = !/\s/.test(typed);
  const sounds = await Promise.all(
    isOneWord ? [findNumbersBySound(typed, 'greek'), findNumbersBySound(typed, 'hebrew')] : [],
  );
  // Corrected renderings go before words of like sound; a number found both ways stays at its
  // first place.
  return [...new Set([...meant, ...inTurns(sounds)])];
}

async function numbersRenderedAs(text: string): Promise<string[]> {
  const lists = writtenWords(text)
    .filter(isTelling)
    .flatMap((word) => [lemmasForWord(word, 'G'), lemmasForWord(word, 'H')]);
  const found = await Promise.all(lists);
  const byCount = found.map((matches) =>
    matches.sort((a, b) => (b.kjvCount ?? 0) - (a.kjvCount ?? 0)).map(({ strongs }) => strongs),
  );
  return inTurns(byCount);
}

/** The first of each list, then the second of each. */
function inTurns(lists: string[][]): string[] {
  const longest = Math.max(0, ...lists.map(({ length }) => length));
  // With [a, b, c] and [d] the turns are [a, d], [b] and [c]: a list that has run out adds
  // nothing.
  const turns = Array.from({ length: longest }, (_, at) => lists.flatMap((list) => list[at] ?? []));
  return [...new Set(turns.flat())];
}
