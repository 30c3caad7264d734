/*
 * Gives each Hebrew morpheme of a chapter its own parsing, and the main one of each word also the
 * lemma, number and code of the whole word. The hook loads the text, the morpheme ids and the
 * lexicon together, and `joinMorphemes` matches them by position into a map by id.
 */
import type { HebrewChapter, HebrewMorphemes } from '@contract/interlinear';
import type { HebrewLexiconEntry } from '@contract/lexicons';
import type { MorphFeats } from '@contract/morphology';
import type { ChapterRef } from '@core/bible/chapters';
import { mainMorpheme, parseHebrewCode } from '@core/morphology/corpus/parsingCodes';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { loadHebrewChapter, loadHebrewMorphemes } from '@/scripture/originalChapters';
import { loadWordNames } from '@/shared/lexicon/wordNames';

/** What a morpheme says by itself and, when it is the main one of its word, what the word is. */
interface MorphemeDetails {
  /**
   * Null when the word's code has no part at this morpheme's place.
   */
  feats: MorphFeats | null;
  word?: { lemma: string; strong: string; morph: string };
}

/** By the id that a sentence gives to each morpheme. */
export type HebrewDetails = ReadonlyMap<string, MorphemeDetails>;

type Lexicon = Record<string, HebrewLexiconEntry>;

/**
 * The accents and the meteg. The vowel points lie between them, from 05b0 to 05bc, and are kept.
 */
const CANTILLATION = /[\u0591-\u05af\u05bd]/g;

/** Undefined while it loads, and without a chapter. */
export function useHebrewDetails(place: ChapterRef | undefined): HebrewDetails | undefined {
  // The caller may pass a new object on each drawing, so the memo depends on the book and the
  // chapter themselves.
  const { book, chapter } = place ?? {};
  return useSettled(
    useMemo(() => (book && chapter ? loadDetails({ book, chapter }) : undefined), [book, chapter]),
  );
}

async function loadDetails({ book, chapter }: ChapterRef): Promise<HebrewDetails> {
  const [text, morphemes, lexicon] = await Promise.all([
    loadHebrewChapter(book, chapter),
    loadHebrewMorphemes(book, chapter),
    loadWordNames('hebrew'),
  ]);
  // Without the text or the morphemes the map is empty, which differs from the undefined of
  // loading. A missing lexicon costs only the lemmas.
  return text && morphemes ? joinMorphemes(text, morphemes, lexicon ?? {}) : new Map();
}

export function joinMorphemes(
  { verses }: HebrewChapter,
  morphemes: HebrewMorphemes,
  lexicon: Lexicon,
): HebrewDetails {
  const details = new Map<string, MorphemeDetails>();
  for (const { v, words } of verses)
    for (const [index, { s: strong, m: morph }] of words.entries()) {
      // The first letter holds for the whole word and is put back before each part: "HC/Vqw3ms"
      // splits into "C" and "Vqw3ms", which are parsed as "HC" and "HVqw3ms".
      const codes = morph.slice(1).split('/');
      const main = mainMorpheme(codes);
      const lemma = lexicon[strong]?.hebrew?.replace(CANTILLATION, '') ?? '';
      // Words are matched by their place in the verse and morphemes by their place in the word, so
      // both sources must divide the text alike. A word without morphemes adds nothing.
      for (const [at, [id]] of (morphemes.verses[v]?.[index] ?? []).entries())
        details.set(id, {
          feats: codes[at] ? parseHebrewCode(morph.charAt(0) + codes[at]) : null,
          word: at === main && strong ? { lemma, strong, morph } : undefined,
        });
    }
  return details;
}
