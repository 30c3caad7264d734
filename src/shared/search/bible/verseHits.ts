import type { BibleSearchOptions, BibleSearchResult } from '@contract/bibleSearch';
import { getBookById } from '@core/bible/books';
import { plainVerseText } from '@core/bible/verseMarkup';
import type { VersePlace } from '@core/search/verseNumbers';
import { bibleBookModules } from '@/data/bibleBookModules';
import { isRemoteVersion } from '@/scripture/remoteBooks';
import { builtInVerse } from './bibleIndex';

type HitKind = Omit<
  BibleSearchResult,
  'reference' | 'ref' | 'book' | 'chapter' | 'verse' | 'text' | 'version'
>;

/**
 * The verse with its text in the version, or else in the KJV or the ASV; none without any text, or
 * outside the testament.
 */
export function verseHits(
  place: VersePlace,
  { translation = 'kjv', testament }: BibleSearchOptions,
  kind: HitKind,
): BibleSearchResult[] {
  const { chapter, verse } = place;
  const info = getBookById(place.bookId);
  if (!info || (testament && info.testament !== testament)) return [];
  const book = info.name;
  const reference = `${book} ${chapter}:${verse}`;
  for (const id of new Set([translation.toLowerCase(), 'kjv', 'asv'])) {
    const text = verseText(place, id);
    if (!text) continue;
    const name = { reference, ref: reference, book, chapter, verse };
    return [{ ...name, text, version: id.toUpperCase(), ...kind }];
  }
  return [];
}

/** The KJV and the ASV as they are stored, other versions without their markup. */
export function verseText(place: VersePlace, version: string): string | undefined {
  if (!isRemoteVersion(version)) return builtInVerse(place, version);
  const { bookId, chapter, verse } = place;
  const verses = bibleBookModules[bookId - 1]?.text[version]?.[chapter]?.verses;
  const at = verses?.[verse - 1];
  const text = (at?.num === verse ? at : verses?.find(({ num }) => num === verse))?.text;
  return text && plainVerseText(text);
}
