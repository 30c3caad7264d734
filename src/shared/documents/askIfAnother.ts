import { askToChoose } from '@/kit/askToConfirm';
import { type StoredValue, storedValue } from '@/store/storedValue';

const MOST = 100;
const SAME = 'The same one';

/** Old and new titles of which the user has said that both are those of one work. */
const betterTitles: StoredValue<string[]> = storedValue('qm_better_titles', { fallback: [] });

const asked = new Map<string, Promise<number>>();

/**
 * A new title over an old work may be a better one, or that of the next work, which is about to be typed
 * over the old. Only its writer knows, and is asked once. Null when they would rather not say: then nothing
 * may be written over the old one.
 */
export async function askIfAnother(
  screen: string,
  kind: string,
  before: string,
  now: string,
): Promise<boolean | null> {
  const [old, next] = [before.trim(), now.trim()];
  const titles = `${old}\n${next}`;
  if (!old || !next || old.toLowerCase() === next.toLowerCase()) return false;
  if (betterTitles.get().includes(titles)) return false;
  const question = `Is “${next}” another ${kind}? Then “${old}” stays in My Study as it was.`;
  const another = `Another ${kind}`;
  const buttons = [another, SAME, 'Cancel'];
  const answer = asked.get(titles) ?? askToChoose(screen, question, buttons);
  asked.set(titles, answer);
  const pressed = buttons[await answer];
  // Two that ask at one time get one answer, which is noted once.
  const isFirst = asked.delete(titles);
  if (pressed === SAME && isFirst) betterTitles.update((all) => [...all, titles].slice(-MOST));
  if (pressed === SAME) return false;
  return pressed === another || null;
}
