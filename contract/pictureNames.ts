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
  return withTexts(write, (text) => {
    let named = '';
    let done = 0;
    for (let at = text.indexOf(START); at >= 0; at = text.indexOf(START, done)) {
      const end = text.indexOf('"', at);
      if (end < 0) break;
      const picture = text.slice(at, end);
      named += text.slice(done, at) + (picture.length < LONG ? picture : nameOf(picture));
      done = end;
    }
    return named + text.slice(done);
  });
}

export function insertPictures(write: StoreWrite, pictures: Map<string, string>): StoreWrite {
  return withTexts(write, (text) => text.replace(NAME, (name) => pictures.get(name) ?? name));
}

function withTexts(write: StoreWrite, change: (text: string) => string): StoreWrite {
  const changes = write.changes.map((it) => (it.text ? { ...it, text: change(it.text) } : it));
  return { ...write, changes };
}
