/*
 * Renders a text as React spans, with the references found in it as clickable pieces. The search
 * runs in a memo, the text is cut at the spans found, and a click or key on a piece goes to
 * `open`, which first tries the way of the lexicon's word and else calls the pop-up plainly. The
 * outer span carries the mark that makes the autolinker pass it by.
 */
import { marks } from '@contract/marks';
import { findSchemeRefs, type RefScheme } from '@core/bible/references/lexicons/schemes';
import { formatScriptureRef, type ScriptureRef } from '@core/bible/references/scriptureRef';
import { cutAtSpans, textOf } from '@core/text/spans';
import { type CSSProperties, type SyntheticEvent, useMemo } from 'react';
import { asLink } from '@/utils/asLink';
import { inOrder } from '@/utils/inOrder';
import { useVersePopup } from '../popup/useVersePopup';
import { verseExists } from '../verseCounts';
import { openLexiconRef, useLexiconRefContext } from './lexiconRefs';
import './links.css';

interface ScriptureTextProps {
  text?: string | null;
  style?: CSSProperties;
  scheme?: RefScheme | null;
  /** For the references that it has misprinted. */
  placesMeant?: Record<string, string>;
}

/** A text whose references open the pop-up; inside a lexicon's entry, with its word marked. */
export function ScriptureText({ text, style, scheme, placesMeant }: ScriptureTextProps) {
  const popup = useVersePopup();
  const word = useLexiconRefContext();
  const refs = useMemo(
    () => findSchemeRefs(text ?? '', scheme, { verseExists, placesMeant }),
    [text, scheme, placesMeant],
  );
  // Stands below the hooks, since React needs the same hooks on each render; the search above
  // therefore has to cope with a missing text.
  if (!text) return null;

  function open(ref: ScriptureRef, event: SyntheticEvent): void {
    const label = formatScriptureRef({ ...ref, commaVerse: null });
    // A chapter alone, such as "1 Cor 13", is refused by `openLexiconRef`, which wants a verse,
    // and goes on to the plain call below.
    if (word && openLexiconRef(popup, label, event, word)) return;
    const { book, chapter, laterEnd } = ref;
    // The parts are digits as text; an absent one becomes 0 and then null, so a whole chapter
    // opens with verse null.
    const [verse, rangeEnd, commaVerse] = [ref.verse, ref.rangeEnd, ref.commaVerse].map(
      (digits) => Number(digits) || null,
    );
    popup?.showPopup(book, Number(chapter), verse, event, rangeEnd, commaVerse, { laterEnd });
  }

  const link = (ref: ScriptureRef) => (
    <span
      className="scripture-link-bold"
      data-testid="scripture-link"
      {...asLink((event) => open(ref, event))}
    >
      {textOf(text, ref)}
    </span>
  );
  // Unmarked, the autolinker would link in English what a scheme has left plain on purpose.
  return (
    <span
      style={{ fontFamily: 'Verdana, sans-serif', ...style }}
      {...{ [marks.scriptureLinked]: '' }}
    >
      {inOrder(cutAtSpans(text, refs).map((it) => (typeof it === 'string' ? it : link(it))))}
    </span>
  );
}
