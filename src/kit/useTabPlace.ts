import { emit } from '@contract/events';
import { useEffect } from 'react';
import type { ScreenProps } from './screenProps';

/** Keeps where the user is in the screen; after a restart `savedPlace` gives it back. */
export function useTabPlace(
  { panelTabId: tabId, navigationData }: Pick<ScreenProps, 'panelTabId' | 'navigationData'>,
  place: object | undefined,
): void {
  const text = JSON.stringify(place);
  // A request for something else has made the tab forget its place.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above; the text stands for the place.
  useEffect(() => emit('qm-tab-place', { tabId, place }), [tabId, text, navigationData]);
}
