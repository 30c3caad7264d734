/*
 * Looks up what the Berean Standard Bible prints for a word of the Hebrew text. Every book is read
 * and linked up front, and the function that is returned then only looks in nested maps: first by
 * book, then by chapter, verse and word. The links between English and Hebrew come from linkedBsb;
 * each usable one is split by Hebrew word, so that one link can add a rendering to several words.
 */
import type { BookInfo } from '@core/bible/books';
import { addToGroup, groupBy } from '@core/groupBy';
import type { Bible } from '../../formats/bible';
import type { Folder } from '../../step';
import { linkedBsb } from '../bsb/linkedBsb';
import { readOriginals } from '../bsb/originals';
import { createSpeller, type Speller } from '../bsb/spelling';
import { type OriginalWord, readBsbVerses, verseKey } from '../bsb/verses';
import { isContentWord } from '../english/smallWords';
import type { SourceWord } from './oshbText';
import type { Rendering, RenderingsAt } from './renderingCounts';

interface BsbSources {
  alignments: Folder;
  phrases: Folder;
}

/** What the Berean Standard Bible has for each word of the Hebrew text. */
export function readBsbRenderings(text: Bible<SourceWord[]>, bsb: BsbSources): RenderingsAt {
  // The speller is made from the verses of all books before the first book is rendered.
  const verses = [...text.keys()].flatMap((book) => readBsbVerses(bsb.alignments, book));
  const spell = createSpeller(verses);
  const renderings = new Map(
    [...text].map(([book, chapters]) => [book, readRenderings(bsb, book, chapters, spell)]),
  );
  // The key must be built just as byWord builds it, or nothing is found. A word without a
  // rendering gives an empty list.
  return ({ book, chapter, verse }, word) =>
    renderings.get(book)?.get(`${verseKey(chapter, verse)}:${word}`) ?? [];
}

/** By the place of the word in its book. */
function readRenderings(
  bsb: BsbSources,
  book: BookInfo,
  chapters: SourceWord[][][],
  spell: Speller,
): Map<string, Rendering[]> {
  const words = chapters.map((verses) => verses.map((sources) => sources.map(({ word }) => word)));
  const verses = linkedBsb(bsb, book, readOriginals(book, words));
  const renderings = new Map<string, Rendering[]>();
  for (const { tokens, links } of verses) {
    for (const { english, originals, isSupplied, isDisputed } of links) {
      if (isSupplied) continue;
      const parts = byWord(originals);
      // "59,300" stands for five words, of which each has its own meaning.
      if (parts.size > 1 && english.some((place) => /\d/.test(tokens[place] ?? ''))) continue;
      const printed = english.map((place) => tokens[place] ?? '');
      const spelled = spell(tokens, english);
      for (const [part, [key, ofWord]] of [...parts].entries()) {
        // Chapter and verse count from one, but the word from zero, so only the first two are
        // lowered.
        const { chapter, verse, word } = ofWord[0] as OriginalWord;
        const codes = chapters[chapter - 1]?.[verse - 1]?.[word]?.word.m.split('/') ?? [];
        // A link that names no morpheme stands for all morphemes of the word.
        const morphemes = ofWord.flatMap(({ morpheme }) => morpheme ?? [...codes.keys()]);
        // "Ram" is a name, and no ram.
        const name = codes.some((code) => /Np$/.test(code))
          ? printed.findLast(isContentWord)
          : undefined;
        // Names keep their printed form, whatever the speller gives.
        const words = spelled.flatMap((word, at) => {
          const isName = name && printed[at] === name;
          // "From Bethel" is "from Bethel | Bethel".
          return isName ? name : name && part > 0 && !/^[A-Z]/.test(word) ? [] : word;
        });
        addToGroup(renderings, key, { words, morphemes, isDisputed });
      }
    }
  }
  return renderings;
}

function byWord(originals: OriginalWord[]): Map<string, OriginalWord[]> {
  return groupBy(originals, ({ chapter, verse, word }) => `${verseKey(chapter, verse)}:${word}`);
}
