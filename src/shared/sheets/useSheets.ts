import { useSyncExternalStore } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { subscribeSheets } from '@/store/study/sheets';

const never = () => () => {};

/** What `read` gives of the sheets, drawn anew after each change while the tab is on view. */
export function useSheets<T>(read: () => T): T {
  return useSyncExternalStore(useTabVisible() ? subscribeSheets : never, read);
}
