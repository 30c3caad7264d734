import '../originalFonts.css';

import { Component, type ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { recentTappedLink } from '../../utils/navigationLog';
import { reportLinkFailure } from '../linkFailures';
import { fullRangeEnd, type PopupState } from './popupState';
import { popupVersion } from './popupVersion';
import { VersePopup } from './VersePopup';
import { loadPopupVerseText } from './verseText';

/** Each request is a pop-up of its own: nothing of an earlier one, nor its late text, reaches it. */
export function openPopup(asked: PopupState, request: number, onClose: () => void) {
  const popup = { ...asked, rangeEnd: fullRangeEnd(asked) };
  const version = popupVersion();
  const text = loadPopupVerseText(popup, version);
  const element = (
    <VersePopupBoundary key={request} onFail={onClose}>
      <VersePopup popup={popup} first={{ version, text }} onClose={onClose} />
    </VersePopupBoundary>
  );
  return { element: createPortal(element, document.body), loaded: text };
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
