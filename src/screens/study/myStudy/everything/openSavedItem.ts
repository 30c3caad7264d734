import type { SavedItem } from '@contract/savedItem';
import { openScreen } from '@/kit/openScreen';

/** Opens what was saved in the screen that it was made in. */
export function openSavedItem({ open }: SavedItem): void {
  openScreen(open.module, { ...open.data, _ts: Date.now() });
}
