import { emit } from '@contract/events';
import { useEffect } from 'react';
import type { ScreenProps } from './screenProps';

/**
 * Keeps where the user is in the screen; after a restart `savedPlace` gives it back. A screen that another
 * one shows inside has no tab.
 */
export function useTabPlace(
  {
    panelTabId: tabId,
    navigationData,
  }: Partial<Pick<ScreenProps, 'panelTabId' | 'navigationData'>>,
  place: object | undefined,
): void {
  const text = JSON.stringify(place);
  // A request for something else has made the tab forget its place.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above; the text stands for the place.
  useEffect(() => {
    if (tabId) emit('qm-tab-place', { tabId, place });
  }, [tabId, text, navigationData]);
}
