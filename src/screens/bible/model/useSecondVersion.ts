import { VERSION_IDS } from '@core/bible/versions';
import { versionContent } from '@/data/installed';
import { useContentStatus } from '@/kit/ContentGate';

/** The first installed version that can stand beside the KJV, if there is any. */
export function useSecondVersion(): string | undefined {
  const whyMissing = useContentStatus();
  return VERSION_IDS.find((id) => id !== 'KJV' && !whyMissing(versionContent(id)));
}
