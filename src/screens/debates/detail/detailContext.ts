/*
 * Carries the navigation data, back action and tab id from the detail screen to its parts, so that
 * views need only the tag as a prop.
 */
import type { DebateTag } from '@contract/debates';
import type { PassageDetailNav } from '@contract/screens/debates';
import { createContext, useContext } from 'react';
import type { ScreenProps } from '@/kit/screenProps';

export interface DetailProps {
  tag: DebateTag;
}

interface Detail extends Pick<ScreenProps, 'onBack' | 'panelTabId'> {
  nav: PassageDetailNav;
}

export const DetailContext = createContext<Detail | null>(null);

export function useDetail(): Detail {
  const detail = useContext(DetailContext);
  // The default null marks a missing provider, so a part used outside the page fails at once with
  // a clear message.
  if (!detail) throw new Error('useDetail is for the parts of Passage Detail');
  return detail;
}
