/**
 * A document holds its pictures, and is saved whole after every change. Each picture travels to the
 * host once; later writes only name it.
 */
import type { StoreWrite } from './storeFiles';

const START = 'data:image/';
/** Shorter ones are not worth the trouble. */
const LONG = 10_000;
const NAME = /qm-picture:[\w-]+;/g;

export function newPictureName(): string {
  return `qm-picture:${crypto.randomUUID()};`;
}

/** `nameOf` gives a picture's name, or the picture itself. */
export function namePictures(write: StoreWrite, nameOf: (picture: string) => string): StoreWrite {
  const names = new Set<string>();
  const named = withTexts(write, (text) =>
    nameEachPicture(text, (picture) => {
      const name = nameOf(picture);
      if (name !== picture) names.add(name);
      return name;
    }),
  );
  return names.size > 0 ? { ...named, pictures: [...names] } : named;
}

/** Of the long pictures in a text. */
export function nameEachPicture(text: string, nameOf: (picture: string) => string): string {
  let done = 0;
  let result = '';
  for (let at = text.indexOf(START); at >= 0; at = text.indexOf(START, done)) {
    const end = text.indexOf('"', at);
    if (end < 0) break;
    const picture = text.slice(at, end);
    result += text.slice(done, at) + (picture.length < LONG ? picture : nameOf(picture));
    done = end;
  }
  return result + text.slice(done);
}

/** Null when the write names a picture that is not there. */
export function insertPictures(
  { pictures: names = [], ...write }: StoreWrite,
  pictures: Map<string, string>,
): StoreWrite | null {
  if (!names.every((name) => pictures.has(name))) return null;
  const isPicture = new Set(names);
  return withTexts(write, (text) =>
    text.replace(NAME, (name) => (isPicture.has(name) && pictures.get(name)) || name),
  );
}

function withTexts(write: StoreWrite, change: (text: string) => string): StoreWrite {
  const changes = write.changes.map((it) => (it.text ? { ...it, text: change(it.text) } : it));
  return { ...write, changes };
}
