import { SPEAKERS_FILE, type Speakers } from '@contract/speakers';
import { bookCode, findBook } from '@core/bible/books';
import { parseVerseLabel } from '@/scripture/verseRef';
import { contentFile } from '@/store/contentLoader';

const file = contentFile<Speakers>(SPEAKERS_FILE);
const GOD = ['God', 'LORD', 'Lord', 'Jesus', 'Scripture'];

/** Whether nobody else speaks in the verse: Scripture also tells what men, and the serpent, demand. */
export async function isOfGod(reference: string): Promise<boolean> {
  const place = parseVerseLabel(reference);
  const book = findBook(place?.book);
  if (!place || !book) return false;
  const speakers = await file.find();
  const names = speakers?.[bookCode(book)]?.[`${place.chapter}:${place.verse}`] ?? [];
  return names.length > 0 && names.every((name) => GOD.includes(name));
}
