/*
 * Lays a chapter out as one card per verse, its words grouped for the chosen mode, with a panel
 * beside them for the selected word. The grouping comes from groupWords. A click on a word is
 * caught once on the table, led back to the word through its data-key and handed up through
 * onChooseWord. No selection is kept here: word, verse and mode come in as props, so the caller
 * has to pass the chosen word back before the panel shows it.
 */
import type { InterlinearVerse, InterlinearWord } from '@contract/interlinear';
import { marks } from '@contract/marks';
import { decodeMorphCode } from '@core/morphology/decodeMorphCode';
import { withoutPunctuation } from '@core/morphology/greekForms';
import { posColor } from '@core/morphology/posColor';
import Button from '@mui/material/Button';
import { type MouseEvent, memo, useLayoutEffect, useRef } from 'react';
import { chapterWords, wordKey } from '@/shared/words/wordElements';
import { scrollToElement } from '../../interlinear/verseElements';
import type { ShownChapter } from '../greekChapter';
import styles from './GreekWorkspace.module.css';
import { groupWords, type WorkspaceMode } from './wordClasses';

interface Props {
  /**
   * While there is none, a hint takes the place of the table and the panel.
   */
  chapter?: ShownChapter;
  mode: WorkspaceMode;
  /**
   * The card of this verse gets aria-current, by which the scroll effect finds it.
   */
  currentVerse: number;
  /**
   * Without a word, or with one that has no text, the detail panel is left out.
   */
  word?: InterlinearWord;
  onChooseWord(word: InterlinearWord): void;
  /**
   * Gets the lemma, not the form that stands in the verse.
   */
  onViewLexicon(lemma: string): void;
}

const EXPLANATIONS = {
  discourse:
    'Each verse grouped by discourse function: connectives that join the argument, foreground mainline (indicative/imperative verbs), and backgrounded material (participles, subjunctives, infinitives).',
  functional:
    'Each verse grouped by clause role derived from case and mood: subject (nominative), verb, object (accusative), recipient (dative), and modifiers (genitive, adjectives, adverbs, participles).',
};

/** The chapter's words, sorted within each verse by what they do there. */
export function GreekWorkspace(props: Props) {
  const { chapter, mode, currentVerse, word, onChooseWord } = props;
  // Undefined without a chapter, and React then draws nothing after the dash in the heading.
  const name = chapter && `${chapter.book} ${chapter.chapter}`;
  const table = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another verse or chapter is scrolled to.
  useLayoutEffect(() => {
    // Over the first verse stands what the groups mean.
    const verse = table.current?.querySelector('[aria-current]:not(:first-of-type)');
    // The layout effect runs when the cards are in the DOM but before the paint, so the table is
    // not seen to jump. For the first verse the selector finds nothing and the table stays where
    // it is. A change of mode alone does not scroll either.
    if (table.current && verse) scrollToElement(table.current, verse);
  }, [chapter, currentVerse]);

  function onClick({ target }: MouseEvent): void {
    // The click may land on the text or the gloss inside a button, so the nearest element with a
    // key counts. A click between the buttons finds none and is ignored.
    const chosen = target instanceof Element && target.closest<HTMLElement>('[data-key]');
    // The keys of this map have to match those that VerseCard puts on its buttons.
    const found = chosen && chapterWords(chapter?.verses).get(chosen.dataset.key ?? '');
    if (found) onChooseWord(found);
  }

  return (
    <div className={styles.workspace}>
      <h2>Workspace — {name}</h2>
      <p>Auto-synced with the Interlinear • Click a word in the Interlinear to select it</p>
      {chapter ? (
        <div className={styles.columns}>
          <section>
            <h3>Word Table — {name}</h3>
            {/* biome-ignore lint/a11y: the words inside are buttons. */}
            <div
              ref={table}
              className={styles.table}
              onClick={onClick}
              {...{ [marks.sidewaysScroll]: '1' }}
            >
              <p>
                <i>{EXPLANATIONS[mode]}</i>
              </p>
              {chapter.verses.map((verse) => (
                <VerseCard
                  key={verse.v}
                  verse={verse}
                  mode={mode}
                  isCurrent={verse.v === currentVerse}
                />
              ))}
            </div>
          </section>
          {word?.t && <WordDetail word={word} onViewLexicon={props.onViewLexicon} />}
        </div>
      ) : (
        <p>Navigate to a chapter in the Interlinear first.</p>
      )}
    </div>
  );
}

interface CardProps {
  verse: InterlinearVerse;
  mode: WorkspaceMode;
  isCurrent: boolean;
}

/**
 * Memoized, so that a move to another verse redraws just the cards whose isCurrent flips. This
 * holds as long as the verse objects stay the same between renders.
 */
const VerseCard = memo(function VerseCard({ verse, mode, isCurrent }: CardProps) {
  // Grouping loses a word's position in the verse, so its key is fixed here from the original
  // index and looked up by object identity. A form that occurs twice keeps two keys as long as
  // each is its own object, and groupWords has to hand on the same objects, not copies.
  const keys = new Map(verse.words.map((word, index) => [word, wordKey(verse.v, index)]));
  return (
    <article className={styles.card} aria-current={isCurrent || undefined}>
      <h4>Verse {verse.v}</h4>
      {groupWords(verse.words, mode).map(({ label, color, words }) => (
        <div key={label} className={styles.group}>
          <span className={styles.label} style={{ background: color }}>
            {label}
          </span>
          <span className={styles.words}>
            {words.map((word) => (
              <button
                key={keys.get(word)}
                type="button"
                data-key={keys.get(word)}
                title={`${decodeMorphCode(word.m)} — ${word.g}`}
              >
                <span lang="grc" style={{ color: posColor(word.m) }}>
                  {word.t}
                </span>{' '}
                <small>{word.g}</small>
              </button>
            ))}
          </span>
        </div>
      ))}
    </article>
  );
});

/**
 * Shows the form without the punctuation it has in the verse. The row for the Strong's number
 * needs both its title and its value, so both are left out when the word has none.
 */
function WordDetail({
  word,
  onViewLexicon,
}: { word: InterlinearWord } & Pick<Props, 'onViewLexicon'>) {
  const { t, l, m, g, s } = word;
  return (
    <section className={styles.detail} aria-label="Word">
      <div lang="grc" className={styles.form} style={{ color: posColor(m) }}>
        {withoutPunctuation(t)}
      </div>
      <dl>
        <dt>Lemma:</dt>
        <dd lang="grc">{l}</dd>
        <dt>Parsing:</dt>
        <dd>{decodeMorphCode(m)}</dd>
        <dt>Gloss:</dt>
        <dd>{g}</dd>
        {s && <dt>{"Strong's:"}</dt>}
        {s && <dd>{s}</dd>}
      </dl>
      <Button variant="outlined" size="small" onClick={() => onViewLexicon(l)}>
        Open in Lexicon
      </Button>
    </section>
  );
}
