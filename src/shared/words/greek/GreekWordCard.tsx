import { emit } from '@contract/events';
import type { InterlinearWord } from '@contract/interlinear';
import type { GreekLexiconEntry } from '@contract/lexicons';
import { explainMorphology } from '@core/morphology/explainMorphology';
import { FEATURE_COLORS } from '@core/morphology/posColor';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import BookIcon from '@mui/icons-material/MenuBook';
import { lookupLemma } from '@/data/greekLexicon/entries';
import { useLemmaShard } from '@/data/greekLexicon/lemmaIndex';
import { MiniMarkdown } from '@/kit/MiniMarkdown';
import { canOpenScreen } from '@/kit/openable';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { CardSection } from '../CardSection';
import { WordCardButton, WordCardHeader } from '../frame/WordCardHeader';
import { MorphBreakdown } from '../MorphBreakdown';
import { Pronunciation } from '../pronunciation';
import styles from './GreekWordCard.module.css';
import { WordSensesSection } from './WordSensesSection';

interface Props {
  word: InterlinearWord;
  /** Given, the word can be opened as a tab; called when it was. */
  onPin?: () => void;
  onViewEntry?: () => void;
}

/** What is known of one word of a verse. It also stands by itself, without a frame. */
export function GreekWordCard({ word, onPin, onViewEntry }: Props) {
  useLemmaShard(word.l);
  const entry = lookupLemma(word.l, word.s);
  const { elements = [], fullRendering } = explainMorphology(word.m, word.g) ?? {};

  function pin() {
    emit('qm-pin-word', { word, currentRef: null });
    onPin?.();
  }

  return (
    <article className={styles.card}>
      <WordCardHeader
        className={styles.header}
        buttons={
          onPin &&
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
        <h2 lang="grc">{word.t}</h2>
        <p>
          <span lang="grc">{word.l}</span> <i>{transliterateGreek(word.t)}</i>{' '}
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
      {entry?.definition && <LexiconSection entry={entry} />}
      {onViewEntry && (
        <button type="button" className={styles.viewEntry} onClick={onViewEntry}>
          <BookIcon fontSize="inherit" /> View Full Lexicon Entry
        </button>
      )}
    </article>
  );
}

function LexiconSection({ entry }: { entry: GreekLexiconEntry }) {
  return (
    <details className={styles.lexicon}>
      <summary>
        <BookIcon fontSize="inherit" /> Lexicon
      </summary>
      <MiniMarkdown text={entry.definition} renderText={(run) => <ScriptureText text={run} />} />
    </details>
  );
}
