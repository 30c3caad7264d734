import { isSoundText } from '@core/text/isDamagedText';

export type NoteAction =
  /** The file stays as it is. */
  | 'keep'
  /** The file gets the account's text. */
  | 'overwrite'
  /** The file goes to the trash. */
  | 'trash'
  /** The file stays, and the account's text is saved beside it. */
  | 'copy'
  /** The account's note gets a name that can stand beside this device's. */
  | 'rename';

/** A note that has changed at the account. A text is null where there is no such note. */
interface NoteVersions {
  mine: string | null;
  theirs: string | null;
  /** This device's text differs from the base. The queue has no say in that. */
  isEdited: boolean;
  /** There is none at a first sync, and after the account has been restored from a backup. */
  hasBase: boolean;
  /** A note or folder here has the same name in another letter case. */
  hasTwin: boolean;
}

/** Whose words survive. The first case that fits decides. */
export function chooseAction(note: NoteVersions): NoteAction {
  const { mine, theirs, isEdited, hasBase, hasTwin } = note;
  const cases: [name: string, fits: boolean, action: NoteAction][] = [
    ['the same on both sides', mine === theirs, 'keep'],
    ['deleted there, not edited here', theirs === null && !isEdited, 'trash'],
    ['deleted or emptied there, edited here', !theirs && isEdited, 'keep'],
    ['the name is taken here', hasTwin, 'rename'],
    ['emptied or damaged there, sound here', !isSound(theirs) && isSound(mine), 'keep'],
    ['not edited here', !isEdited, 'overwrite'],
    ['emptied or damaged here', mine !== null && !isSound(mine), 'overwrite'],
    ['no base, and theirs holds all of mine', !hasBase && holds(theirs, mine), 'overwrite'],
    ['no base, and mine holds all of theirs', !hasBase && holds(mine, theirs), 'keep'],
    ['both have words of their own', true, 'copy'],
  ];
  return cases.find(([, fits]) => fits)?.[2] ?? 'copy';
}

function isSound(text: string | null): boolean {
  return text !== null && isSoundText(text);
}

function holds(whole: string | null, part: string | null): boolean {
  return whole !== null && part !== null && whole.includes(part);
}
