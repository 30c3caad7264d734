/**
 * keep: the file stays as it is. overwrite: it gets the account's text. trash: it goes to the trash.
 * copy: it stays, and the account's text is saved beside it.
 */
export type NoteAction = 'keep' | 'overwrite' | 'trash' | 'copy';

/** A note that has changed at the account. A text is null where there is no such note. */
export interface NoteVersions {
  mine: string | null;
  theirs: string | null;
  /** This device's text differs from the base. The queue has no say in that. */
  isEdited: boolean;
}

/** Whose words survive. The first case that fits decides. */
const CASES: [name: string, fits: (note: NoteVersions) => boolean, action: NoteAction][] = [
  ['the same on both sides', ({ mine, theirs }) => mine === theirs, 'keep'],
  [
    'deleted there, not edited here',
    ({ theirs, isEdited }) => theirs === null && !isEdited,
    'trash',
  ],
  ['not edited here', ({ isEdited }) => !isEdited, 'overwrite'],
  ['deleted or emptied there, edited here', ({ theirs }) => !theirs, 'keep'],
  ['emptied here', ({ mine }) => mine === '', 'overwrite'],
];

/** Where no case fits, both sides have words of their own. */
export function chooseAction(note: NoteVersions): NoteAction {
  const [, , action = 'copy'] = CASES.find(([, fits]) => fits(note)) ?? [];
  return action;
}
