import '../originalFonts.css';

import { Component, type ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { recentTappedLink } from '@/utils/navigationLog';
import { reportLinkFailure } from '../linkFailures';
import { fullRangeEnd, type PopupState } from './popupState';
import { popupVersion } from './popupVersion';
import { VersePopup } from './VersePopup';
import { loadPopupVerseText } from './verseText';

/** Text that comes this soon opens with the pop-up, which then neither flickers nor jumps. */
const TEXT_WAIT_MS = 40;

/** The fonts in which a passage first appears. */
const FONTS = [
  '400 1em Inter',
  '500 1em Inter',
  '600 1em Inter',
  '700 1em Merriweather',
  '700 1em "Source Serif 4"',
];

export function loadFonts(): Promise<unknown> {
  return Promise.all(FONTS.map((face) => document.fonts.load(face)));
}

/** Each request is a pop-up of its own: nothing of an earlier one, nor its late text, reaches it. */
export async function openPopup(asked: PopupState, request: number, onClose: () => void) {
  const popup = { ...asked, rangeEnd: fullRangeEnd(asked) };
  const version = popupVersion();
  const loaded = loadPopupVerseText(popup, version);
  const soon = new Promise<null>((resolve) => setTimeout(resolve, TEXT_WAIT_MS, null));
  const text = (await Promise.race([loaded, soon])) ?? loaded;
  const element = (
    <VersePopupBoundary key={request} onFail={onClose}>
      <VersePopup popup={popup} first={{ version, text }} onClose={onClose} />
    </VersePopupBoundary>
  );
  return { element: createPortal(element, document.body), loaded };
}

class VersePopupBoundary extends Component<{ onFail: () => void; children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown): void {
    const link = recentTappedLink() ?? 'verse-popup';
    reportLinkFailure(link, error, 'verse-popup-render', 'That verse could not be shown.');
    this.props.onFail();
  }

  override render(): ReactNode {
    return this.state.hasFailed ? null : this.props.children;
  }
}
