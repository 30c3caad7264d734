/*
 * Draws the content of one side pane, chosen by its kind, inside an error boundary of its own. The
 * lexicon, the sentence breakdown and the side-by-side view are wrapped by `onDemand` with a
 * shared spinner, while the English verse is drawn here. From that verse the user can open the
 * other kinds through the pane stack's context, which gets the same reference and word, or go to
 * the reader. The small wrapper components translate a pane into the props that each view takes.
 */
import { findBook } from '@core/bible/books';
import { plainVerseText } from '@core/bible/verseMarkup';
import { hebrewVersesOf, psalmTitleMessage } from '@core/bible/versification';
import { normalizeWordKey } from '@core/text/wordLanguage';
import CircularProgress from '@mui/material/CircularProgress';
import { useMemo } from 'react';
import { ErrorBoundary } from '@/kit/ErrorBoundary';
import { onDemand } from '@/kit/onDemand';
import { findVerseText } from '@/scripture/bibleService';
import { openAtVerse } from '@/scripture/navigation';
import { refLabel } from '@/scripture/verseRef';
import styles from './PaneStack.module.css';
import {
  PANE_KINDS,
  type PaneKind,
  type PaneRef,
  usePaneStackApi,
  type WordStudyPane,
} from './paneContext';

const spinner = (
  <div className={styles.loading}>
    <CircularProgress size={22} />
  </div>
);
const LexiconPane = onDemand(() => import('../../lexicon/LexiconPane'), spinner);
const SideBySide = onDemand(() => import('../../sideBySide/SideBySide'), spinner);
/**
 * This module exports its view by name, so it is repacked as the `default` that the two imports
 * above already supply.
 */
const SentenceBreakdown = onDemand(async () => {
  const { SentenceBreakdownView } = await import('../../breakdown/SentenceBreakdownView');
  return { default: SentenceBreakdownView };
}, spinner);

interface Props {
  pane: WordStudyPane;
  isAlone: boolean;
  /** Where the lexicon puts its controls. */
  headSlot: Element | null;
}

/** A pane that fails leaves the study and the other panes as they are. */
export function PaneBody({ pane, isAlone, headSlot }: Props) {
  // Only the lexicon can do without a verse. For the other kinds a null `ref` leaves the body
  // empty.
  const { kind, ref, word } = pane;
  return (
    <ErrorBoundary
      variant="pane"
      label={PANE_KINDS[kind]}
      moduleKey={`WORD STUDY pane: ${kind}`}
      info={{ kind, ref, word }}
    >
      <div data-testid="ws-pane-body" className={styles.body}>
        {kind === 'lexicon' && <Lexicon pane={pane} fill={isAlone} headSlot={headSlot} />}
        {kind === 'english' && ref && <EnglishVerse pane={pane} verse={ref} />}
        {kind === 'breakdown' && ref && <Breakdown verse={ref} ts={pane.ts} />}
        {kind === 'sbs' && ref && <BothTexts verse={ref} ts={pane.ts} />}
      </div>
    </ErrorBoundary>
  );
}

interface LexiconProps extends Pick<Props, 'pane' | 'headSlot'> {
  fill: boolean;
}

function Lexicon({ pane: { word }, fill, headSlot }: LexiconProps) {
  // Memoized so that a render for another reason, such as a change of `fill`, hands the lexicon
  // the same request object and not a new one.
  const request = useMemo(() => normalizeWordKey(word), [word]);
  return <LexiconPane fill={fill} headSlot={headSlot} navigationData={request} />;
}

const FURTHER: { kind: PaneKind; label: string }[] = [
  { kind: 'lexicon', label: 'Lexicon' },
  { kind: 'breakdown', label: 'Breakdown' },
  { kind: 'sbs', label: 'Side by side' },
];

function EnglishVerse({ pane: { word }, verse: ref }: { pane: WordStudyPane; verse: PaneRef }) {
  const panes = usePaneStackApi();
  const { book, chapter, verse, title, heb } = ref;
  // A reference to a whole chapter has a null verse and shows the text of verse 1.
  const text = plainVerseText(findVerseText(book, chapter, verse ?? 1));
  const strong = word?.strong;

  function openReader() {
    // Without a Strong's number there is nothing to highlight, and the reader opens at the verse
    // with no options.
    const highlight = strong ? { strong, lemma: word.lemma ?? null } : undefined;
    openAtVerse('bible', ref, highlight && { highlight });
  }

  return (
    <div className={styles.english}>
      {title && heb && (
        <p data-testid="ws-pane-title-note" className={styles.note}>
          {psalmTitleMessage(book, heb)}
        </p>
      )}
      <p data-testid="ws-pane-text">
        {text || 'The English of this verse is not in the bundled KJV.'}
      </p>
      <small>KJV</small>
      <nav>
        {FURTHER.filter(({ kind }) => kind !== 'lexicon' || strong).map(({ kind, label }) => (
          <button
            key={kind}
            type="button"
            data-testid={`ws-pane-${kind}`}
            onClick={() => panes?.open(kind, ref, word)}
          >
            {label}
          </button>
        ))}
        <button type="button" data-testid="ws-pane-reader" onClick={openReader}>
          Open in the reader ↗
        </button>
      </nav>
    </div>
  );
}

function Breakdown({ verse: ref, ts }: { verse: PaneRef; ts: number }) {
  const { book, chapter, verse, heb } = ref;
  // A book that `findBook` doesn't know also takes this Greek path, since its testament is then
  // undefined.
  if (findBook(book)?.testament !== 'OT')
    return (
      <SentenceBreakdown lang="greek" book={book} chapter={chapter} verse={verse} verseTs={ts} />
    );
  // A reference that already carries a Hebrew verse, as a psalm title does, is used as it stands.
  // Otherwise the English numbers are converted, because the two can differ: English Malachi 4:1
  // is Hebrew 3:19. If several Hebrew verses come back, only the first is shown.
  const [hebrew] = heb?.verse ? [heb] : hebrewVersesOf(book, chapter, verse ?? 1);
  if (!hebrew) return <p className={styles.note}>The Hebrew text has no {refLabel(ref)}.</p>;
  // The spread supplies the chapter and verse in Hebrew numbers; passing the English ones here
  // would open the wrong verse.
  return <SentenceBreakdown lang="hebrew" book={book} {...hebrew} verseTs={ts} />;
}

function BothTexts({ verse: { book, chapter, verse }, ts }: { verse: PaneRef; ts: number }) {
  // `ts` is part of the request so that opening the same verse again makes a new object, while
  // ordinary renders keep the old one.
  const request = useMemo(() => ({ book, chapter, verse, _ts: ts }), [book, chapter, verse, ts]);
  return <SideBySide embedded navigationData={request} />;
}
