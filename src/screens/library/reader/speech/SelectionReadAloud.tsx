/*
 * Offers to read aloud the words selected in the reader's text, through a small popup drawn into
 * the document body. While the tab is visible, a mouse or touch release asks offerIn for an offer;
 * a collapsed selection, a scroll or the effect's cleanup takes it away. The offer keeps its own
 * copy of the text, so pressing the button needs no second look at the selection.
 */
import { marks } from '@contract/marks';
import { useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useTabVisible } from '@/kit/tabVisible';
import { useReader } from '../context';
import styles from './speech.module.css';
import { speechEngine } from './speechEngine';

/**
 * Counted after trimming: ten characters bring no offer, eleven do.
 */
const SHORTEST_SELECTION = 11;
const HEIGHT_ABOVE = 44;

interface Offer {
  text: string;
  left: number;
  top: number;
}

/** Offers to read what is selected in this reader's text. */
export function SelectionReadAloud() {
  const { viewRef } = useReader();
  const isVisible = useTabVisible();
  const popupRef = useRef<HTMLDivElement>(null);
  const [offer, setOffer] = useState<Offer | null>(null);

  useEffect(() => {
    if (!isVisible) return;
    // One abort removes all four listeners, so none needs its own removal.
    const listening = new AbortController();
    const options = { signal: listening.signal, passive: true };
    const hide = () => setOffer(null);
    // A click on a button leaves the selection, and the offer would stand over the button's dialog.
    const look = ({ target }: Event) => {
      // A release on the popup's own button would otherwise count as one on a control, and the
      // popup would be gone before the click arrived.
      if (popupRef.current?.contains(target as Node)) return;
      const isOnControl = (target as Element).closest?.('button, [role="presentation"]');
      setOffer(isOnControl ? null : offerIn(viewRef.current));
    };
    document.addEventListener('mouseup', look, options);
    document.addEventListener('touchend', look, options);
    document.addEventListener(
      'selectionchange',
      () => getSelection()?.isCollapsed && hide(),
      options,
    );
    // The position is worked out once, in window coordinates, so a scroll would part the popup
    // from its words.
    viewRef.current?.addEventListener('scroll', hide, options);
    return () => {
      listening.abort();
      hide();
    };
  }, [isVisible, viewRef]);

  if (!offer) return null;
  const read = () => {
    speechEngine.speak(offer.text);
    setOffer(null);
  };
  return createPortal(
    <div
      ref={popupRef}
      className={styles.selection}
      style={{ left: offer.left, top: offer.top }}
      onPointerDown={(event) => event.preventDefault()}
      {...{ [marks.overlay]: '' }}
    >
      <button type="button" onClick={read}>
        ▶ Read aloud
      </button>
      <button type="button" aria-label="Close" onClick={() => setOffer(null)}>
        ✕
      </button>
    </div>,
    document.body,
  );
}

function offerIn(view: HTMLElement | null): Offer | null {
  const selection = getSelection();
  const text = selection?.toString().trim() ?? '';
  if (!selection || text.length < SHORTEST_SELECTION) return null;
  // Without any range this would throw; the length check above has already turned an empty
  // selection away.
  const range = selection.getRangeAt(0);
  if (!view?.contains(range.commonAncestorContainer)) return null;
  // Over a note that is being written it would cover the editor's own buttons.
  if (document.activeElement?.matches('[contenteditable]')) return null;
  const { left, width, top } = range.getBoundingClientRect();
  // When the selection begins above the visible text, the view's edge counts: tops of -200 and 60
  // give 60, and the popup stands at 16.
  const visibleTop = Math.max(top, view.getBoundingClientRect().top);
  return { text, left: left + width / 2, top: visibleTop - HEIGHT_ABOVE };
}
