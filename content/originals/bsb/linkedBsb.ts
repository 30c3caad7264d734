import { type BookInfo, books } from '@core/bible/books';
import type { Folder } from '../../step';
import { addAligned, locate, moveTo, readAlignments } from './alignments';
import { handLinks } from './handLinks';
import { joinNames, returnToNeighbours } from './neighbours';
import type { Originals } from './originals';
import { pairPhrases } from './pairPhrases';
import { returnParticles } from './particles';
import { layOut, type Phrase, readPhrases } from './phrases';
import { type BsbVerse, isSameWord, type OriginalWord, readBsbVerses, verseKey } from './verses';
import { learnVocabulary } from './vocabulary';

/**
 * A book of the Berean Standard Bible, linked word by word to the original. Its phrases, which are
 * tagged with Strong's numbers, go first: the alignments made by hand have slipped by a word in many
 * verses, and only add what the phrases leave.
 */
export function linkedBsb(
  { alignments, phrases }: { alignments: Folder; phrases: Folder },
  book: BookInfo,
  originals: Originals,
): BsbVerse[] {
  const byHand = readAlignments(alignments, book);
  const tagged = readPhrases(phrases, book);
  const verses = readBsbVerses(alignments, book).map((verse) => {
    const key = verseKey(verse.chapter, verse.verse);
    const words = originals.wordsOf(verse.chapter, verse.verse);
    const own = handLinks(book, verse, words);
    const links = own ?? locate(byHand?.get(key) ?? [], words);
    return { ...verse, words, known: own ? undefined : tagged.get(key), links };
  });

  const isGuessed = verses.some(({ known, links }) => !known && links.length === 0);
  const guess = learnVocabulary(isGuessed ? phrasesOfTestament(phrases, book) : []);
  const laidOut = verses.map(({ chapter, verse, known, tokens, words, links }) => {
    const numbers = new Set(words.map(({ strongs }) => strongs));
    const isAligned = links.length > 0;
    const found = layOut(known ?? (isAligned ? [[tokens.join(' '), '']] : guess(tokens, numbers)));
    return { chapter, verse, ...found, words, aligned: moveTo(found.tokens, tokens, links) };
  });
  return pairPhrases(laidOut).map((verse, index) => {
    const { aligned = [], words = [] } = laidOut[index] ?? {};
    const linked = addAligned(verse, aligned);
    if (book.testament === 'NT') return withOthers(linked);
    const returned = returnToNeighbours(returnParticles(linked, words), words);
    return withOthers(joinNames(returned, words));
  });
}

/** A word that has English of its own is none of the others. */
function withOthers({ links, ...verse }: BsbVerse): BsbVerse {
  const own = links.flatMap(({ originals }) => originals);
  const hasOwn = (word: OriginalWord) => own.some((other) => isSameWord(word, other));
  return {
    ...verse,
    links: links.map((link) => ({
      ...link,
      others: link.others?.filter((word) => !hasOwn(word)),
    })),
  };
}

function phrasesOfTestament(source: Folder, { testament }: BookInfo): Phrase[] {
  return books
    .filter((book) => book.testament === testament)
    .flatMap((book) => [...readPhrases(source, book).values()].flat());
}
