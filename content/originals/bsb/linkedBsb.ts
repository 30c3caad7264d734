import { type BookInfo, books } from '@core/bible/books';
import type { Folder } from '../../step';
import { readAlignments } from './alignments';
import type { Originals } from './originals';
import { linkPhrases, type Phrase, readPhrases } from './phrases';
import { type BsbVerse, readBsbVerses, verseKey } from './verses';
import { learnVocabulary } from './vocabulary';

/**
 * A book of the Berean Standard Bible, linked word by word to the original: by hand where that has
 * been done, otherwise through the phrases that are tagged with Strong's numbers.
 */
export function linkedBsb(
  { alignments, phrases }: { alignments: Folder; phrases: Folder },
  book: BookInfo,
  originals: Originals,
): BsbVerse[] {
  const verses = readBsbVerses(alignments, book);
  const byHand = readAlignments(alignments, book);
  const linked = verses.flatMap((verse) => {
    const links = byHand?.get(verseKey(verse.chapter, verse.verse));
    return links ? { ...verse, links } : [];
  });
  const rest = verses.filter(({ chapter, verse }) => !byHand?.has(verseKey(chapter, verse)));
  if (rest.length === 0) return linked;

  const tagged = readPhrases(phrases, book);
  const isTagged = rest.every(({ chapter, verse }) => tagged.has(verseKey(chapter, verse)));
  const guess = learnVocabulary(isTagged ? [] : phrasesOfTestament(phrases, book));
  const unlinked = rest.map(({ chapter, verse, tokens }) => {
    const words = originals.wordsOf(chapter, verse);
    const numbers = new Set(words.map(({ strongs }) => strongs));
    const known = tagged.get(verseKey(chapter, verse));
    return { chapter, verse, words, phrases: known ?? guess(tokens, numbers) };
  });
  return [...linked, ...linkPhrases(unlinked)];
}

function phrasesOfTestament(source: Folder, { testament }: BookInfo): Phrase[] {
  return books
    .filter((book) => book.testament === testament)
    .flatMap((book) => [...readPhrases(source, book).values()].flat());
}
