import { emit } from '@contract/events';
import { useEffect, useRef } from 'react';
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

/**
 * For a screen that notes its place now and then, as the user scrolls. A request makes the tab forget
 * it, and may lead to what is on view already, so the last one is told again.
 */
export function useNotedPlace({
  panelTabId: tabId,
  navigationData,
}: Pick<ScreenProps, 'panelTabId' | 'navigationData'>): (place: object) => void {
  const noted = useRef<object>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above.
  useEffect(() => {
    if (noted.current) emit('qm-tab-place', { tabId, place: noted.current });
  }, [tabId, navigationData]);
  return (place) => {
    noted.current = place;
    emit('qm-tab-place', { tabId, place });
  };
}
