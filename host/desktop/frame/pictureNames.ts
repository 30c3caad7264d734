import { namePictures, newPictureName } from '@contract/pictureNames';
import type { StoreWrite } from '@contract/storeFiles';
import { nextTask } from '@contract/wire';

/** Shorter texts are gone through in no time. */
const LONG_TEXT = 100_000;

/** Both give a write with the names of those pictures that the host has by now. */
export function createPictureNames(call: (channel: string, payload: object) => Promise<unknown>) {
  /** Without a name while it is being sent. */
  const names = new Map<string, string | undefined>();

  let sending = Promise.resolve();

  /** A new one goes along, and is sent by itself once the page has time. */
  function nameOf(picture: string): string {
    if (!names.has(picture)) {
      const kept = withoutParent(picture);
      names.set(kept, undefined);
      sending = sending.then(() => send(kept));
    }
    return names.get(picture) ?? picture;
  }

  async function send(picture: string): Promise<void> {
    const name = newPictureName();
    await new Promise((resolve) => requestIdleCallback(resolve));
    try {
      await call('picture-keep', { name, picture });
      names.set(picture, name);
    } catch {
      names.delete(picture);
    }
  }

  const namePicturesNow = (write: StoreWrite) => namePictures(write, nameOf);

  /** The page goes on before each long text. */
  async function namePicturesInSteps(write: StoreWrite): Promise<StoreWrite> {
    const changes: StoreWrite['changes'] = [];
    const pictures: string[] = [];
    for (const change of write.changes) {
      if (change.text && change.text.length > LONG_TEXT) await nextTask();
      const named = namePicturesNow({ changes: [change] });
      changes.push(...named.changes);
      pictures.push(...(named.pictures ?? []));
    }
    return { ...write, changes, pictures };
  }

  /** The host does not have them after all: they go along again. */
  const forgetPictures = () => names.clear();

  return { namePicturesNow, namePicturesInSteps, forgetPictures };
}

/** A part of a text keeps the whole text in memory. */
function withoutParent(text: string): string {
  return new TextDecoder().decode(new TextEncoder().encode(text));
}
