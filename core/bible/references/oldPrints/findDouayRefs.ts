/*
 * Reads psalm references printed in the Douay numbering and gives them back in the English one,
 * while other books pass unchanged. The finder works on the numbers as printed, with an existence
 * check that converts them first, and its finished references are renumbered afterwards.
 */
import { douayToEnglishPsalm } from '../../versification';
import { type FindOptions, formatScriptureRef, type ScriptureRef } from '../scriptureRef';
import { findOldPrintRefs } from './findOldPrintRefs';

/** The references of a Catholic's book, whose psalms have other numbers, in the English ones. */
export function findDouayRefs(text: string, options: FindOptions): ScriptureRef[] {
  const verseExists: FindOptions['verseExists'] = (book, chapter, verse) => {
    const place = book === 'Psalms' ? douayToEnglishPsalm(chapter, verse) : { chapter, verse };
    return options.verseExists(book, place.chapter, place.verse);
  };
  return findOldPrintRefs(text, { ...options, verseExists }).map(inEnglishNumbers);
}

function inEnglishNumbers(ref: ScriptureRef): ScriptureRef {
  if (ref.book !== 'Psalms') return ref;
  const verseOf = (verse: string | null) =>
    verse && String(douayToEnglishPsalm(ref.chapter, verse).verse);
  const english = {
    ...ref,
    chapter: String(douayToEnglishPsalm(ref.chapter).chapter),
    verse: verseOf(ref.verse),
    rangeEnd: verseOf(ref.rangeEnd),
    commaVerse: verseOf(ref.commaVerse),
  };
  // The spread still holds `formatted` with the printed numbers, so it is built anew; `raw` and
  // the span keep pointing at the text.
  return { ...english, formatted: formatScriptureRef(english) };
}
