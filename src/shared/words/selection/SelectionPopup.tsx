/*
 * Opens a dialog beside the selected text, with its dictionary entry and, where the language
 * allows, a translation. The lookup may still be running: until it settles only a busy line shows,
 * then the entry if there is one. A translation starts on request and takes the place of its
 * button. Placement runs apart from rendering, by an observer that moves the element whenever its
 * size changes, as it does when either answer arrives.
 */
import '@/scripture/originalFonts.css';

import { marks } from '@contract/marks';
import { Button, CircularProgress } from '@mui/material';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useSettled } from '@/kit/useSettled';
import { currentViewport } from '@/scripture/popup/placement';
import { type Attempt, attempt } from '@/utils/attempt';
import { LookupResult } from './LookupResult';
import { languageLabel } from './languages';
import type { SelectionLookup } from './lookupSelection';
import { placePopup } from './placement';
import styles from './SelectionPopup.module.css';
import type { SelectedPassage } from './selectedPassage';
import { TranslatedPassage } from './TranslatedPassage';
import { canTranslate, type Translation, translatePassage } from './translatePassage';

/**
 * In characters: a text of 80 keeps the width of 300 pixels, one of 81 gets 380.
 */
const LONG_TEXT = 80;

export interface SelectionPopupProps {
  passage: SelectedPassage;
  /**
   * Null means that nothing was found, which is different from a promise that has not settled.
   */
  lookup: SelectionLookup | null | Promise<SelectionLookup | null>;
  onClose(): void;
}

export function SelectionPopup({ passage, lookup, onClose }: SelectionPopupProps) {
  const popup = useRef<HTMLDivElement>(null);
  // Null until the user asks. Afterwards it holds the promise itself, which `TranslatedPassage`
  // follows, so a pending translation already hides the button and widens the pop-up.
  const [translation, setTranslation] = useState<Promise<Attempt<Translation>> | null>(null);
  const result = useSettled(lookup);
  // Only undefined means waiting. A test for falsy values would leave the pop-up busy for good
  // when the lookup gives null.
  const isBusy = result === undefined;
  // The passage's own language wins; the lookup's fills in where the passage has none.
  const lang = passage.lang || result?.lang || '';
  usePlacement(popup, passage);
  useEscapeKey(onClose);

  const translate = () => {
    const { text, hit } = passage;
    setTranslation(attempt(translatePassage({ text, lang, word: hit })));
  };

  // Rendered into `body`, so that no container around the text can clip it.
  return createPortal(
    <div
      ref={popup}
      role="dialog"
      aria-label={`Selected: ${passage.text}`}
      data-seltranslate="1"
      {...{ [marks.overlay]: 'selection', [marks.noAutolink]: '' }}
      className={styles.popup}
      style={{ width: translation || passage.text.length > LONG_TEXT ? 380 : 300 }}
    >
      <header className={styles.header}>
        <h2>{isBusy ? 'Looking up…' : languageLabel(lang || 'selection')}</h2>
        <button type="button" aria-label="Close" data-testid="seltranslate-close" onClick={onClose}>
          ×
        </button>
      </header>
      {isBusy && (
        <p className={styles.busy}>
          <CircularProgress size={14} /> looking up…
        </p>
      )}
      {result && <LookupResult result={result} selected={passage.text} onDone={onClose} />}
      {!isBusy && !translation && canTranslate(lang) && (
        <Button
          variant="outlined"
          size="small"
          data-testid="seltranslate-translate"
          className={styles.translate}
          onClick={translate}
        >
          Translate this passage
        </Button>
      )}
      {translation && <TranslatedPassage passage={passage} translation={translation} />}
    </div>,
    document.body,
  );
}

/** Straight onto the element, so that no picture shows a new size at the old place. */
function usePlacement(popup: { current: HTMLElement | null }, { box }: SelectedPassage): void {
  // An observer reports once as soon as it starts to observe, so this also does the first
  // placement, before the pop-up is painted.
  useLayoutEffect(() => {
    const element = popup.current;
    if (!element) return;
    const observer = new ResizeObserver(() => {
      const size = { width: element.offsetWidth, height: element.offsetHeight };
      const { left, top } = placePopup(box, size, currentViewport());
      Object.assign(element.style, { left: `${left}px`, top: `${top}px` });
    });
    observer.observe(element);
    // The root element is watched too, since a resized window can change the room available while
    // the pop-up keeps its size.
    observer.observe(document.documentElement);
    return () => observer.disconnect();
  }, [popup, box]);
}

/** The key closes the pop-up only, and not also what lies under it. */
function useEscapeKey(onClose: () => void): void {
  // Lets the listener be added once and still call the latest `onClose`.
  const close = useEffectEvent(onClose);
  useEffect(() => {
    function handleKey(event: KeyboardEvent) {
      if (event.key !== 'Escape') return;
      event.preventDefault();
      event.stopPropagation();
      close();
    }
    // Capturing on `window` comes before any listener on the document or its elements, so stopping
    // the event here keeps it from them all. The removal needs the same `true`, or it would not
    // match this listener.
    window.addEventListener('keydown', handleKey, true);
    return () => window.removeEventListener('keydown', handleKey, true);
  }, []);
}
