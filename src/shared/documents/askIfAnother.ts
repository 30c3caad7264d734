import { askToConfirm } from '@/kit/askToConfirm';
import { type StoredValue, storedValue } from '@/store/storedValue';

const MOST = 100;

/** Old and new titles of which the user has said that both are those of one work. */
const betterTitles: StoredValue<string[]> = storedValue('qm_better_titles', { fallback: [] });

const asked = new Map<string, Promise<boolean>>();

/**
 * A new title over an old work may be a better one, or that of the next work, which is about to be typed
 * over the old. Only its writer knows, and is asked once.
 */
export async function askIfAnother(screen: string, kind: string, before: string, now: string) {
  const [old, next] = [before.trim(), now.trim()];
  const titles = `${old}\n${next}`;
  if (!old || !next || old.toLowerCase() === next.toLowerCase()) return false;
  if (betterTitles.get().includes(titles)) return false;
  const question = `Is “${next}” another ${kind}? Then “${old}” stays in My Study as it was.`;
  const answer =
    asked.get(titles) ?? askToConfirm(screen, question, [`Another ${kind}`, 'The same one']);
  asked.set(titles, answer);
  const isAnother = await answer;
  if (asked.delete(titles) && !isAnother)
    betterTitles.update((all) => [...all, titles].slice(-MOST));
  return isAnother;
}
