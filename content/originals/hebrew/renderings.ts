/*
 * Pairs each word of a Hebrew verse with a King James phrase by Strong's number, then has the
 * glosser draw a verb or noun from it.
 */
import { hebrewToEnglishRef } from '@core/bible/versification';
import { type VerseRef, verseAt } from '../../formats/bible';
import type { English } from '../english/english';
import { type StemGloss, stemCode } from './affixes';
import { OBJECT_MARKER } from './fixedGlosses';
import type { SourceWord } from './oshbText';

/** What the King James Version has for each word of a Hebrew verse; empty where it has nothing. */
export function kjvRenderings(words: SourceWord[], ref: VerseRef, english: English): StemGloss[] {
  const verse = verseAt(english.kjv, inEnglish(ref));
  const unused = (verse?.phrases ?? []).flatMap((phrase) => {
    // The object marker doesn't count: a phrase with it and one other number stays, but one with
    // two others is dropped.
    const [original, other] = phrase.originals.filter(({ strongs }) => strongs !== OBJECT_MARKER);
    return original && !other ? { strongs: original.strongs, phrase } : [];
  });
  return words.map((source) => {
    // Words of the same number take their phrases in order; -1 leaves `phrase` undefined.
    const at = unused.findIndex(({ strongs }) => strongs === source.word.s);
    const phrase = unused[at]?.phrase;
    if (!verse || !phrase) return { text: '' };
    // A ketiv shares its phrase with the qere that follows.
    if (!source.word.k) unused.splice(at, 1);
    const code = stemCode(source);
    const verb = code.startsWith('V') ? english.glosser(verse, phrase, 'verb') : '';
    // Only a participle (`r` or `s`) without a verb goes on to be glossed as a noun.
    if (verb || /^V.[^rs]/.test(code)) return { text: verb };
    return { text: english.glosser(verse, phrase, 'noun'), isNoun: code.startsWith('V') };
  });
}

function inEnglish({ book, chapter, verse }: VerseRef): VerseRef {
  const english = hebrewToEnglishRef(book.name, chapter, verse);
  return { book, chapter: english.chapter, verse: english.verse ?? 1 };
}
