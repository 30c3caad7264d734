/*
 * Gives the page the controls of its single verse pop-up and draws whatever is open after the
 * page's own children. Showing checks the reference, loads the pop-up's code, has the element
 * built and puts it into state. Showing and hiding share one counter, by which a slow request
 * learns that it has been overtaken.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { markTappedLink } from '@/utils/navigationLog';
import { idleTime } from '@/utils/slices';
import { reportLinkFailure } from '../linkFailures';
import { checkVerseRef, refLabel } from '../verseRef';
import { anchorOf } from './placement';
import { VersePopupContext, type VersePopupControls } from './useVersePopup';

const loadPopupCode = () => import('./openPopup');

/** The page's one scripture pop-up. Its code is loaded apart, when the page first has time. */
export function VersePopupProvider({ children }: { children: ReactNode }) {
  const [popup, setPopup] = useState<ReactNode>(null);
  const requests = useRef(0);

  const controls = useMemo<VersePopupControls>(() => {
    function hidePopup() {
      // Raising the counter outdates a request that is still loading: if request 1 is hidden, the
      // counter is 2 and its element is dropped.
      requests.current += 1;
      setPopup(null);
    }
    return {
      hidePopup,
      async showPopup(book, chapter, verse, event, rangeEnd, commaVerse, opts) {
        const ref = { book, chapter, verse, rangeEnd, commaVerse };
        const label = refLabel(ref);
        markTappedLink(label);
        // The range check is skipped here, yet a chapter of 0 is still refused.
        const check = checkVerseRef(ref, { skipRange: true });
        if (!check.ok) return reportLinkFailure(label, check.reason, 'verse-popup', check.message);

        const request = ++requests.current;
        const isNewest = () => request === requests.current;
        // A pop-up that is being replaced must not close its successor.
        const close = () => isNewest() && hidePopup();
        const state = { ...ref, ...opts, ...anchorOf(event, 12) };
        try {
          const { openPopup } = await loadPopupCode();
          const { element, loaded } = await openPopup(state, request, close);
          if (isNewest()) setPopup(element);
          // Awaited after the element is set, so that a failure while it loads or draws also
          // reaches the catch.
          await loaded;
        } catch (error) {
          // Closes only if this request is still the newest, but the failure is reported either
          // way.
          close();
          reportLinkFailure(label, error, 'verse-popup');
        }
      },
    };
  }, []);

  useEffect(() => {
    idleTime()
      .then(loadPopupCode)
      .then(({ loadFonts }) => loadFonts())
      // Ignored: the click on a reference reports it.
      .catch(() => {});
  }, []);

  return (
    <VersePopupContext value={controls}>
      {children}
      {popup}
    </VersePopupContext>
  );
}
