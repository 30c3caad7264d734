import { emit } from '@contract/events';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { addVerseToMemory, type MemoryVerse } from '@/store/memoryLists';

/** Adds verses to those that the user learns by heart, and shows them there. */
export function addToMemory(verses: readonly MemoryVerse[]): void {
  const added = verses.filter((verse) => addVerseToMemory(verse));
  const [first] = added;
  if (!first) return;
  // The verse that was added last is opened, and a passage is learned from its beginning.
  if (added.length > 1) addVerseToMemory(first);
  if (canOpenScreen('MEMORIZE')) openScreen('MEMORIZE');
  else emit('qm-link-toast', { message: 'Added to your memory verses.' });
}
