import { isFailure, type NoteFailure } from '@contract/notes';
import {
  fromSyncPath,
  isSyncPath,
  noteTitleFromPath,
  numberedTitle,
  splitPath,
  toSyncPath,
} from './noteNames';
import type { NoteStorage } from './noteStorage';

type Moved = Promise<string | NoteFailure>;

/** In the trash, a note lies in a folder of the same name as before, and so finds back. */
export function moveToTrash(
  storage: NoteStorage,
  path: string,
  { folder, trash, expected }: { folder: string; trash: string; expected?: string | null },
): Moved {
  return moveBelow(storage, path, { from: folder, to: trash, expected });
}

/** To where it came from, but inside `folder`. */
export function moveFromTrash(
  storage: NoteStorage,
  path: string,
  { folder, trash }: { folder: string; trash: string },
): Moved {
  return moveBelow(storage, path, { from: trash, to: folder });
}

async function moveBelow(
  storage: NoteStorage,
  path: string,
  { from, to, ...how }: { from: string; to: string; expected?: string | null },
): Moved {
  const below = toSyncPath(path, from);
  const inside = isSyncPath(below) ? splitPath(below).folder.slice(0, -1) : '';
  const [spelled = inside] = inside ? await storage.respell(to, [inside]) : [];
  const folder = fromSyncPath(spelled, to);
  const isThere = inside !== '' && (await storage.makeFolder(folder));
  return moveInto(storage, path, { folder: isThere ? folder : to, ...how });
}

/** Moves a note to the top of a folder, with a number where its name is taken there. Gives the new path. */
async function moveInto(
  storage: NoteStorage,
  path: string,
  { folder, expected }: { folder: string; expected?: string | null },
): Moved {
  const { name } = splitPath(path);
  const title = noteTitleFromPath(name);
  const ending = name.slice(title.length);
  for (let number = 1; ; number += 1) {
    const wanted = numberedTitle(title, number) + ending;
    // A name that exists in another letter case is spelled so here, and is then found taken.
    const [spelled = wanted] = await storage.respell(folder, [wanted]);
    const moveTo = fromSyncPath(spelled, folder);
    const [outcome] = await storage.edit([{ path, text: null, moveTo, expected }]);
    if (!outcome || !isFailure(outcome)) return moveTo;
    if (outcome.failure !== 'taken') return outcome;
  }
}
