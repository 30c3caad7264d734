/*
 * Lays out what is known of one Greek word: header, gloss, parsing, senses, principal parts,
 * lexicon and search. The word itself comes in as a prop, and the sections are fed from its
 * Strong's number, lemma and morphology code. Sections without data are mostly left out, and the
 * two callbacks decide which ways out of the card are offered. The lexicon article is mounted only
 * while its section is open.
 */
import type { InterlinearWord } from '@contract/interlinear';
import type { GreekLexiconEntry } from '@contract/lexicons';
import { readGreekCode } from '@core/bible/greekCodes';
import { withoutPunctuation } from '@core/morphology/greekForms';
import { FEATURE_COLORS } from '@core/morphology/posColor';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import BookIcon from '@mui/icons-material/MenuBook';
import { useState } from 'react';
import { lookupLemma } from '@/data/greekLexicon/entries';
import { explainWord } from '@/data/greekLexicon/explainWord';
import { useLemmaShard } from '@/data/greekLexicon/lemmaIndex';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { LexiconRefContext, toWordHighlight } from '@/scripture/links/lexiconRefs';
import { GreekDefinition, LinkedText } from '../../lexicon/GreekDefinition';
import { CardSection } from '../CardSection';
import { WordCardButton, WordCardHeader } from '../frame/WordCardHeader';
import { MorphBreakdown } from '../MorphBreakdown';
import { PrincipalPartsSection } from '../PrincipalPartsSection';
import { Pronunciation } from '../pronunciation';
import { WordSearchCard } from '../WordSearchCard';
import styles from './GreekWordCard.module.css';
import { WordSensesSection } from './WordSensesSection';

interface Props {
  word: InterlinearWord;
  /** Called when the word was opened elsewhere. Without it, the word cannot be opened as a tab. */
  onDone?: () => void;
  /**
   * Receives the lemma, not the form in the verse. Without it the button for the full entry is not
   * drawn.
   */
  onViewEntry?: (lemma: string) => void;
}

/** What is known of one word of a verse. It also stands by itself, without a frame. */
export function GreekWordCard({ word, onDone, onViewEntry }: Props) {
  // The result is not used here; the entry itself is read by `lookupLemma` during the same render.
  useLemmaShard(word.l);
  const entry = lookupLemma(word.l, word.s);
  // A word that cannot be explained gives an empty list of features and no rendering, so the card
  // still draws.
  const { elements = [], fullRendering } = explainWord(word) ?? {};
  // Tense and voice matter only when `pos` is "V": they are handed to the principal parts, which
  // other words do not show.
  const { pos, tense, voice } = readGreekCode(word.m);
  const form = withoutPunctuation(word.t);

  // Opens the tab first and then reports that the word is done with, which in a floating card
  // closes it.
  function pin() {
    openScreen('WORD STUDY', { word }, 'newTab');
    onDone?.();
  }

  // Here the card is closed before the entry is shown, the reverse of `pin`. The lemma comes from
  // this render's props, so it is still at hand after the close.
  function viewEntry() {
    onDone?.();
    onViewEntry?.(word.l);
  }

  // The context tells the links inside which word the card is about. The tab button needs both
  // `onDone` and a screen that can be opened; a card standing by itself has neither the button nor
  // anything to close.
  return (
    <LexiconRefContext value={toWordHighlight({ strongs: word.s, lemma: word.l, lang: 'greek' })}>
      <article className={styles.card}>
        <WordCardHeader
          className={styles.header}
          buttons={
            onDone &&
            canOpenScreen('WORD STUDY') && (
              <WordCardButton
                testid="word-card-open-tab"
                title="Open this word as a tab"
                onClick={pin}
              >
                OPEN AS TAB
              </WordCardButton>
            )
          }
        >
          <h2 lang="grc">{form}</h2>
          <p>
            <span lang="grc">{word.l}</span> <i>{transliterateGreek(form)}</i>{' '}
            {word.s && <span className={styles.strongs}>{word.s}</span>}
          </p>
          <Pronunciation lang="greek" word={word.s} />
        </WordCardHeader>

        <p className={styles.gloss}>"{word.g}"</p>
        {fullRendering && (
          <CardSection title="Full Rendering">
            <p className={styles.rendering}>{fullRendering}</p>
          </CardSection>
        )}
        <MorphBreakdown features={elements} colorOf={(category) => FEATURE_COLORS[category]} />
        <WordSensesSection token={word} />
        {pos === 'V' && <PrincipalPartsSection lemma={word.l} tense={tense} voice={voice} />}
        {entry?.definition && <LexiconSection entry={entry} />}
        {onViewEntry && (
          <button type="button" className={styles.viewEntry} onClick={viewEntry}>
            <BookIcon fontSize="inherit" /> View Full Lexicon Entry
          </button>
        )}
        <WordSearchCard
          lang="greek"
          strongs={word.s}
          lemma={word.l}
          morph={word.m}
          onDone={onDone}
        />
      </article>
    </LexiconRefContext>
  );
}

/** Closed at first; only then does it load the article of the chosen lexicon. */
function LexiconSection({ entry }: { entry: GreekLexiconEntry }) {
  // Follows the browser's own open state through `onToggle` and does not control it. Closing the
  // section unmounts the article, so whatever state it held is gone when it opens again.
  const [isOpen, setIsOpen] = useState(false);
  // Both notes are optional and go inside the definition as children, so they too appear only once
  // the section is open.
  const { traditionNote, thpiayers } = entry;
  return (
    <details
      className={styles.lexicon}
      onToggle={({ currentTarget }) => setIsOpen(currentTarget.open)}
    >
      <summary>
        <BookIcon fontSize="inherit" /> Lexicon
      </summary>
      {isOpen && (
        <GreekDefinition entry={entry}>
          {traditionNote && (
            <div className={styles.traditionNote}>
              <h4>Theological note</h4>
              <LinkedText text={traditionNote} />
            </div>
          )}
          {thpiayers && (
            <div className={styles.ownNote}>
              <h4>Quillmeridian</h4>
              {thpiayers}
            </div>
          )}
        </GreekDefinition>
      )}
    </details>
  );
}
