/*
 * Looks up who speaks in a verse and answers true just when each speech recorded there is by one
 * of the names below and none is marked as misleading. An unreadable label, an unknown book or a
 * verse without an entry gives false.
 */
import { namesOfSpeaker, SPEAKERS_FILE, type Speakers } from '@contract/speakers';
import { bookCode, findBook } from '@core/bible/books';
import { parseVerseLabel } from '@/scripture/verseRef';
import { contentFile } from '@/store/contentLoader';

const file = contentFile<Speakers>(SPEAKERS_FILE);
const GOD = ['god', 'jehovah', 'jesus', 'scripture'];

/** Whether nobody else speaks in the verse: Scripture also tells what men, and the serpent, demand. */
export async function isOfGod(reference: string): Promise<boolean> {
  const place = parseVerseLabel(reference);
  const book = findBook(place?.book);
  if (!place || !book) return false;
  const speakers = await file.find();
  // An empty list needs its own check below, since `every` holds for one.
  const spoken = speakers?.[bookCode(book)]?.[`${place.chapter}:${place.verse}`] ?? [];
  return (
    spoken.length > 0 &&
    spoken.every((it) => !it.misleads && namesOfSpeaker(it.by).some((name) => GOD.includes(name)))
  );
}
