import { isSoundText } from '@core/text/isDamagedText';
import { noteStorage, notesStore } from '@/store/notes/notesStore';
import { partsLost } from '@/store/study/partsLost';
import { toPage } from './noteFile';

export const WRITTEN_OVER =
  'Most of this text was written over. What it was before is in the trash of the Notes screen.';
/** What stood for so long was not on its way to something else. */
const REST_MS = 5000;
const TITLE = /^# .*\n*/;
/** So few letters are sooner typed again than found in the trash. */
const FEW = 20;

/**
 * Follows the saves of an editor. Where most of a note is written over, what it held goes to the trash of the
 * notes: a key pressed while all is selected does that, and is saved as soon as another program comes to the
 * front. What is taken out letter by letter goes there whole.
 */
export function createTrashKeeper() {
  let whole = '';
  let last = { text: '', savedAt: 0 };

  /** Tells whether something went to the trash. */
  return async (before: string, now: string, title: string, folder = ''): Promise<boolean> => {
    const hasRested = Date.now() - last.savedAt >= REST_MS;
    if (before !== last.text || hasRested || before.length > whole.length) whole = before;
    last = { text: now, savedAt: Date.now() };
    const { trashFolder } = noteStorage;
    if (!trashFolder || !isMostlyLost(whole, now)) return false;
    const lost = whole;
    whole = now;
    await notesStore.ensureFolderExists(trashFolder);
    return (await notesStore.createNote(trashFolder, title, folder, lost)).ok;
  };
}

function isMostlyLost(before: string, now: string): boolean {
  const [text = '', after] = [before, now].map((it) => toPage(it).text.replace(TITLE, ''));
  const lost = partsLost(JSON.stringify({ text }), JSON.stringify({ text: after }));
  const letters = lost.reduce((sum, part) => sum + part.text.trim().length, 0);
  return isSoundText(text) && letters > Math.max(FEW, text.length / 2);
}
