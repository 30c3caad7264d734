/*
 * Shows the article of the chosen lexicon for one entry, below its card. The outer section is
 * drawn at once and watched; only when it comes near is the article mounted, and that starts the
 * loading. Long texts are cut and can be opened.
 */
import type { GreekLexiconEntry } from '@contract/lexicons';
import { refSchemeForSource } from '@core/bible/references/lexicons/schemes';
import Button from '@mui/material/Button';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { LexiconGate } from '@/shared/lexicon/LexiconGate';
import { findLexiconSource } from '@/shared/lexicon/sources';
import { lexiconSourceText } from '@/shared/lexicon/sourceText';
import { attempt } from '@/utils/attempt';
import { whenNear } from '@/utils/whenNear';
import styles from './GreekLexiconBrowser.module.css';

/**
 * In characters of the text, not counting the ellipsis.
 */
const SHORT = 420;

interface Props {
  sourceId: string;
  entry: GreekLexiconEntry;
}

/** What the chosen lexicon says of a listed word. It loads when the user comes near it. */
export function LexiconSourceArticle({ sourceId, entry }: Props) {
  const place = useRef<HTMLElement>(null);
  const [isNear, setIsNear] = useState(false);
  // What whenNear returns goes to React as the cleanup. Once near, a section stays so, and its
  // article is not dropped on scrolling away.
  useEffect(() => (place.current ? whenNear(place.current, () => setIsNear(true)) : undefined), []);
  const source = findLexiconSource(sourceId, 'greek');
  return (
    <section ref={place} className={styles.article}>
      <h4>{source?.label}</h4>
      {isNear && (
        <LexiconGate source={source}>
          <Article key={sourceId} sourceId={sourceId} entry={entry} />
        </LexiconGate>
      )}
    </section>
  );
}

function Article({ sourceId, entry: { strongs, lemma } }: Props) {
  // Kept between renders, so that opening or closing the text does not start another load.
  const loading = useMemo(
    () => attempt(lexiconSourceText(sourceId, { strongs, lemma })),
    [sourceId, strongs, lemma],
  );
  const loaded = useSettled(loading);
  const [isWhole, setIsWhole] = useState(false);
  if (!loaded) return null;
  const label = findLexiconSource(sourceId, 'greek')?.label;
  // A failed load is told apart from a lexicon that has no article for the word.
  if (loaded.error) return <p>{label} could not be loaded.</p>;
  const text = loaded.value;
  if (!text) return <p>Not in {label}.</p>;
  // A text of 420 characters is shown whole and without a button; one of 421 is cut to 420 and
  // gets one.
  const shown = isWhole || text.length <= SHORT ? text : `${text.slice(0, SHORT)}…`;
  return (
    <>
      <ScriptureText
        text={shown}
        scheme={refSchemeForSource(sourceId)}
        style={{ fontFamily: 'inherit' }}
      />
      {text.length > SHORT && (
        <Button size="small" onClick={() => setIsWhole(!isWhole)}>
          {isWhole ? 'Less' : 'More'}
        </Button>
      )}
    </>
  );
}
