import type { SavedItem } from '@contract/savedItem';
import type { ScreenProps } from '@/kit/screenProps';
import { openCitationPreferences } from '@/shared/library/bibliography/accountSection';
import { requestMemoryList } from '@/store/memoryLists';

/** Opens what was saved in the screen that it was made in. */
export function openSavedItem({ open }: SavedItem, navigate: ScreenProps['onNavigate']): void {
  const data = { ...open.data, _ts: Date.now() };
  if (open.module === 'MEMORIZE' && open.data?.openMemoryList) {
    requestMemoryList(open.data.openMemoryList);
  }
  if (open.module === 'ACCOUNT' && open.data?.citations) openCitationPreferences();
  navigate(open.module, data);
}
