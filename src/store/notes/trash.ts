import { isFailure, type NoteFailure } from '@contract/notes';
import { fromSyncPath, splitPath } from './noteNames';
import type { NoteStorage } from './noteStorage';

/**
 * Moves a note to the top of a folder. Where its name is taken there, the mark and the time are put
 * in before its ending. Gives the new path.
 */
export async function moveInto(
  storage: NoteStorage,
  path: string,
  { folder, mark, expected }: { folder: string; mark: string; expected?: string | null },
): Promise<string | NoteFailure> {
  const { name } = splitPath(path);
  const dot = name.lastIndexOf('.');
  let wanted = name;
  for (let time = Date.now(); ; time += 1) {
    // A name that exists in another letter case is spelled so here, and is then found taken.
    const [spelled = wanted] = await storage.respell(folder, [wanted]);
    const moveTo = fromSyncPath(spelled, folder);
    const [outcome] = await storage.edit([{ path, text: null, moveTo, expected }]);
    if (!outcome || !isFailure(outcome)) return moveTo;
    if (outcome.failure !== 'taken') return outcome;
    wanted = `${name.slice(0, dot)}${mark}${time}${name.slice(dot)}`;
  }
}
