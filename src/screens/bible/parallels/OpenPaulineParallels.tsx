/*
 * Renders the Pauline parallels beneath a verse only while the shared context names that verse as
 * the open one.
 */
import { onDemand } from '@/kit/onDemand';
import type { VerseText } from '@/scripture/bibleService';
import { useParallels } from './ParallelsProvider';

const PaulineParallelsPanel = onDemand(() => import('./PaulineParallelsPanel'));

export function OpenPaulineParallels({ verse: { num } }: { verse: VerseText }) {
  return useParallels()?.open === num && <PaulineParallelsPanel verse={num} />;
}
