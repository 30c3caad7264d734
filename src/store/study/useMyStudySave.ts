import { useState, useSyncExternalStore } from 'react';
import { tryTo } from '@/utils/errorReports';
import { useIsOnDisk } from '../useIsOnDisk';
import { getMyStudyItem, type MyStudyItem, subscribeMyStudy } from './myStudy';

/** For a button that saves something to My Study. What is deleted there can be saved again. */
export function useMyStudySave(what: string, save: () => MyStudyItem | null) {
  /** Of what was saved; null after a failure. */
  const [id, setId] = useState<string | null>();
  const isOnDisk = useIsOnDisk();
  const isThere = useSyncExternalStore(subscribeMyStudy, () => !!id && !!getMyStudyItem(id));
  const stored = isOnDisk ? 'saved' : 'failed';
  const outcome: 'none' | 'saved' | 'failed' = id === null ? 'failed' : isThere ? stored : 'none';
  return { outcome, save: () => setId(tryTo(`save ${what}`, save)?.id ?? null) };
}
