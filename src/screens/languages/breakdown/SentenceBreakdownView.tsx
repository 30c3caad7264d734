/*
 * Draws a chapter as a column of sentence cards in one of three modes, inside a gate on the
 * content for its language. The loaded breakdown is undefined while it is on its way, a string
 * when there is only a reason to show, and otherwise the data. The mode is kept in a stored value
 * and decides which view each card draws from its tree. The index of the wanted sentence goes two
 * ways: to the staged drawing, as the number of cards needed, and to the effect that scrolls to
 * that card among the container's children.
 */
import '@/scripture/originalFonts.css';

import type { BreakdownSentence, SentenceBreakdown } from '@contract/breakdown';
import type { Language } from '@core/text/wordLanguage';
import CircularProgress from '@mui/material/CircularProgress';
import ToggleButton from '@mui/material/ToggleButton';
import ToggleButtonGroup from '@mui/material/ToggleButtonGroup';
import { memo, type RefObject, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { focusPassage } from '@/kit/focusPassage';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf, scrollToStart } from '@/kit/userScroll';
import { useSettled } from '@/kit/useSettled';
import { refHeading } from '@/scripture/verseRef';
import { storedValue } from '@/store/storedValue';
import { useVersesInStages } from '../interlinear/useVersesInStages';
import { scrollToElement } from '../interlinear/verseElements';
import { type HebrewDetails, useHebrewDetails } from './hebrewWords';
import { BREAKDOWNS, loadBreakdown } from './loadBreakdown';
import styles from './SentenceBreakdownView.module.css';
import { SentenceOutline } from './SentenceOutline';
import { SentenceTree } from './SentenceTree';
import { SentenceWords } from './SentenceWords';
import { sentenceAt, verseOf } from './sentences';

interface Props {
  /** In the numbers of the language's own text, as is the verse. */
  book: string;
  chapter: number;
  lang: Language;
  /** Is scrolled to once for each new `verseTs`. */
  verse?: number | null;
  verseTs?: number;
}

/**
 * The order is that of the buttons. A further mode also needs a height in `LEAST_HEIGHT_PX` and a
 * line in `SentenceCard`, without which its cards would show nothing but their heading.
 */
const MODES = ['outline', 'tree', 'sentence'] as const;
type Mode = (typeof MODES)[number];

/** No sentence is lower. */
const LEAST_HEIGHT_PX = { outline: 110, tree: 140, sentence: 270 };

/**
 * The key names neither language nor chapter, so one choice holds for both languages.
 */
const breakdownMode = storedValue('qm_breakdown_mode', { fallback: 'outline' });

const ABOUT = {
  greek:
    "Clause structure, constituent roles, semantic roles and who each pronoun refers to. Labels and links are MACULA's, not generated.",
  hebrew:
    "Clause structure and constituent roles. Labels are those of the ETCBC's database of the Hebrew text; where each clause begins is worked out from them.",
};

/**
 * A shadow takes up no room, so the ring fades out without moving the cards around it.
 */
const FLASH = [{ boxShadow: '0 0 0 3px #c9a227' }, { boxShadow: '0 0 0 3px transparent' }];
const FLASH_MS = 1600;
const ABOVE_CARD_PX = 8;

/** A chapter sentence by sentence: its clauses, and what each part does in them. */
export function SentenceBreakdownView(props: Props) {
  // The hooks of `ChapterBreakdown`, and with them the loading, start only when the gate draws its
  // children.
  return (
    <ContentGate needs={BREAKDOWNS[props.lang]}>
      <ChapterBreakdown {...props} />
    </ContentGate>
  );
}

function ChapterBreakdown({ book, chapter, lang, verse, verseTs }: Props) {
  const cards = useRef<HTMLDivElement>(null);
  const [mode, setMode] = useState(() => breakdownMode.get());
  // The memo keeps one promise for each language, book and chapter. Without it every drawing would
  // start another load and hand `useSettled` a new promise.
  const breakdown = useSettled(
    useMemo(() => loadBreakdown(lang, { book, chapter }), [lang, book, chapter]),
  );
  // Only the word view of a Hebrew sentence reads the details, so the other modes and Greek pass
  // no place and start no load for them.
  const needsDetails = lang === 'hebrew' && mode === 'sentence';
  const details = useHebrewDetails(needsDetails ? { book, chapter } : undefined);

  const isShown = breakdown !== undefined && typeof breakdown !== 'string';
  const sentences = (isShown && breakdown.sentences) || [];
  // `sentenceAt` answers 0 even for an empty list, hence the check of the length. A verse of null
  // or 0 asks for nothing.
  const wanted = verse && sentences.length > 0 ? sentenceAt(sentences, verse) : undefined;
  // A newly settled chapter starts at its top. This must stay above `useSentenceTarget`: layout
  // effects of a component run in the order they are declared, and the other way round this one
  // would undo the jump to the verse.
  useLayoutEffect(() => {
    if (breakdown) scrollToStart(scrollerOf(cards.current));
  }, [breakdown]);
  useSentenceTarget(cards, wanted, verseTs);

  // Sets the state for this drawing and the stored value for the next time the view is mounted. A
  // press on the button already chosen arrives as null and is dropped before it gets here, so
  // there is no moment without a mode.
  function pickMode(next: Mode): void {
    setMode(next);
    breakdownMode.set(next);
  }

  // The early returns stand below all the hooks, which must run in the same order on each drawing.
  if (breakdown === undefined)
    return (
      <div role="status" className={styles.message}>
        <CircularProgress size={28} />
      </div>
    );
  if (!isShown)
    return (
      <div role="status" className={styles.message}>
        <p>{breakdown}</p>
        <p>Sentence Breakdown covers the Greek New Testament and the Hebrew Old Testament.</p>
      </div>
    );
  // The key on `Sentences` holds the book, the chapter and the mode, so a change in one of them
  // mounts it anew and its staged drawing begins again.
  return (
    <div className={styles.breakdown}>
      <h2>{refHeading({ book, chapter })} — Sentence Breakdown</h2>
      <p className={styles.about}>{ABOUT[lang]}</p>
      <div className={styles.modes}>
        <ToggleButtonGroup
          exclusive
          size="small"
          value={mode}
          onChange={(_event, next: Mode | null) => next && pickMode(next)}
        >
          {MODES.map((it) => (
            <ToggleButton key={it} value={it} sx={{ textTransform: 'capitalize' }}>
              {it}
            </ToggleButton>
          ))}
        </ToggleButtonGroup>
      </div>
      <div ref={cards}>
        <Sentences
          key={`${book} ${chapter} ${mode}`}
          sentences={sentences}
          wanted={wanted}
          mode={mode}
          lang={lang}
          details={details}
        />
      </div>
      <footer className={styles.about}>{breakdown.attribution}</footer>
    </div>
  );
}

interface Drawing {
  mode: Mode;
  lang: Language;
  details?: HebrewDetails;
}

interface SentencesProps extends Drawing {
  sentences: SentenceBreakdown['sentences'];
  /** The index of one that is to be scrolled to. */
  wanted?: number;
}

/**
 * The wanted index is turned into a count: for index 11 twelve cards are needed, and with no
 * wanted sentence one is.
 */
function Sentences({ sentences, wanted = 0, ...drawing }: SentencesProps) {
  const leastHeight = LEAST_HEIGHT_PX[drawing.mode];
  const drawn = useVersesInStages(sentences.length, wanted + 1, () => leastHeight);
  return sentences.slice(0, drawn).map((sentence, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a verse may hold several sentences.
    <SentenceCard key={index} sentence={sentence} {...drawing} />
  ));
}

/**
 * The memo spares cards already drawn when a further stage adds more below them. They draw again
 * when the mode changes or when the Hebrew details arrive, since both are props.
 */
const SentenceCard = memo(function SentenceCard(props: Drawing & { sentence: BreakdownSentence }) {
  const { sentence, mode, lang, details } = props;
  const { ref, tree } = sentence;
  return (
    <article className={styles.sentence} data-breakdown-verse={verseOf(sentence)}>
      <h3>{ref}</h3>
      {mode === 'outline' && <SentenceOutline nodes={tree} lang={lang} />}
      {mode === 'tree' && <SentenceTree nodes={tree} lang={lang} />}
      {mode === 'sentence' && <SentenceWords nodes={tree} lang={lang} details={details} />}
    </article>
  );
});

/** Brings a sentence into view, and lights it up, once for each request. */
function useSentenceTarget(
  cards: RefObject<HTMLElement | null>,
  index: number | undefined,
  request: number | undefined,
): void {
  const isVisible = useTabVisible();
  // Holds the last request that was carried out. It is a ref because noting it must not cause
  // another drawing.
  const answered = useRef<number>(undefined);
  // There is no dependency list on purpose: a request that finds no card yet, or a hidden tab,
  // stays open and is tried again after a later drawing. An undefined index becomes -1, where
  // there is no child.
  useLayoutEffect(() => {
    const card = cards.current?.children[index ?? -1];
    if (!(card instanceof HTMLElement) || !isVisible || !request || answered.current === request)
      return;
    // From here on the same request is ignored, so later drawings do not pull the reader back.
    // Going to the same verse again takes a new `verseTs`.
    answered.current = request;
    const pane = scrollerOf(card);
    if (pane) scrollToElement(pane, card, ABOVE_CARD_PX);
    card.animate(FLASH, FLASH_MS);
    focusPassage(card, true);
  });
}
