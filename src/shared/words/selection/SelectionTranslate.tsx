import { useEffect, useState } from 'react';
import { failedTo } from '@/utils/errorReports';
import { sleep } from '@/utils/sleep';
import { lookupSelection, mayBeForeign } from './lookupSelection';
import { SelectionPopup, type SelectionPopupProps } from './SelectionPopup';
import { readSelectedPassage } from './selectedPassage';
import { canTranslate } from './translatePassage';

/** After this time a double click is over, and its selection made. */
const SETTLE_MS = 180;
/** A result that comes this soon opens with the pop-up, which then does not flicker. */
const RESULT_WAIT_MS = 60;

type Opened = Pick<SelectionPopupProps, 'passage' | 'lookup'> & { request: number };

/** Explains the foreign words that the user selects, anywhere in the page. */
export default function SelectionTranslate() {
  const [opened, setOpened] = useState<Opened | null>(null);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let request = 0;
    /** A press that leaves the selection as it was, as one on a button does, asks for nothing. */
    let hasChanged = true;

    function close() {
      request += 1;
      setOpened(null);
    }

    async function open() {
      const passage = hasChanged ? readSelectedPassage() : null;
      if (!passage) return;
      const { text, textLanguage } = passage;
      if (!passage.lang && !mayBeForeign(text, textLanguage)) return;
      request += 1;
      const ours = request;
      const lookup = lookupSelection(text, textLanguage).catch(failedTo('look up the words', null));
      // Without a result there is only a translation to offer, and that for a known language.
      const offersTranslation = canTranslate(passage.lang);
      const wait = offersTranslation ? sleep(RESULT_WAIT_MS) : lookup;
      const result = await Promise.race([lookup, wait]);
      if (ours !== request || (!result && !offersTranslation)) return;
      setOpened({ request, passage, lookup: result === undefined ? lookup : result });
    }

    function schedule({ target }: { target: EventTarget | null }) {
      clearTimeout(timer);
      if (!isInPopup(target)) timer = setTimeout(open, SETTLE_MS);
    }

    function handlePress({ target }: MouseEvent) {
      clearTimeout(timer);
      if (isInPopup(target)) return;
      hasChanged = false;
      close();
    }

    const listening = new AbortController();
    const { signal } = listening;
    document.addEventListener('mousedown', handlePress, { capture: true, signal });
    document.addEventListener('mouseup', schedule, { capture: true, signal });
    document.addEventListener('dblclick', schedule, { capture: true, signal });
    document.addEventListener('selectionchange', () => (hasChanged = true), { signal });
    // This code was loaded for the selection that the user has just made.
    schedule({ target: null });
    return () => {
      clearTimeout(timer);
      close();
      listening.abort();
    };
  }, []);

  if (!opened) return null;
  return <SelectionPopup key={opened.request} {...opened} onClose={() => setOpened(null)} />;
}

function isInPopup(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest('[data-seltranslate]') !== null;
}
