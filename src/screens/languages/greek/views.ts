/*
 * Picks the views of the Greek screen that suit the device at hand, keeping the order in which
 * they are listed.
 */
import { isDesktopHost, isPhoneApp } from '@/store/platform';
import type { GreekView } from './state';

interface ViewChoice {
  key: GreekView;
  label: string;
  desktopOnly?: boolean;
}

const VIEWS: ViewChoice[] = [
  { key: 'reader', label: 'Interlinear' },
  { key: 'workspace', label: 'Workspace' },
  { key: 'lexicon', label: 'Lexicon' },
  { key: 'reading', label: 'Reading', desktopOnly: true },
  { key: 'breakdown', label: 'Sentence Breakdown', desktopOnly: true },
];

const DESKTOP_FROM_PX = 1024;

export function offeredViews(): ViewChoice[] {
  // The width is read at each call, so a resized window changes the answer only when this is
  // called again.
  const isDesktop = !isPhoneApp() && (isDesktopHost() || innerWidth >= DESKTOP_FROM_PX);
  return VIEWS.filter(({ desktopOnly }) => isDesktop || !desktopOnly);
}
