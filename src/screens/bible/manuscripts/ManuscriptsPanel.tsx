// biome-ignore-all lint/suspicious/noArrayIndexKey: readings and words have only their order
import { ABSENT_VERSE, type VerseReadings } from '@contract/editions';
import { marks } from '@contract/marks';
import Tooltip from '@mui/material/Tooltip';
import { Fragment, useState } from 'react';
import '@/scripture/originalFonts.css';
import { useReader } from '../reader';
import { GlossCard } from './GlossCard';
import styles from './Manuscripts.module.css';
import { type Manuscripts, useManuscripts } from './ManuscriptsProvider';
import { ManuscriptWordInfo } from './ManuscriptWordInfo';
import { WitnessChip } from './WitnessChip';
import { describeWitness, readingWords, summarize } from './witnesses';

/**
 * Compared with the pane's width, not the window's: 599 is narrow and 600 is wide.
 */
const WIDE_FROM_PX = 600;

/**
 * Both readings and manuscripts have passed the checks of ManuscriptsPanel, so OpenPanel need not
 * allow for null.
 */
interface Props {
  verse: number;
  readings: VerseReadings;
  manuscripts: Manuscripts;
}

/** What the manuscripts read in a verse, and which of them. */
export default function ManuscriptsPanel({ verse }: { verse: number }) {
  const manuscripts = useManuscripts();
  const readings = manuscripts?.readingsOf(verse);
  // The check stands outside OpenPanel so that closing a verse unmounts it. Its selected word goes
  // with it, and a panel opened again starts with none.
  if (!manuscripts || !readings?.r.length || !manuscripts.open.has(verse)) return null;
  return <OpenPanel verse={verse} readings={readings} manuscripts={manuscripts} />;
}

/**
 * Draws a row for each reading, with its witnesses and its text, then the fragments. In a narrow
 * pane a clicked word sets the selection, and its card appears under the reading that holds it; in
 * a wide one the glosses are tooltips.
 */
function OpenPanel({ verse, readings, manuscripts }: Props) {
  // From here toggle closes the verse, since the panel is drawn while that verse is open.
  const { witnesses, toggle } = manuscripts;
  const { paneWidth } = useReader();
  // A width of 0 counts as wide.
  const isNarrow = paneWidth > 0 && paneWidth < WIDE_FROM_PX;
  // One word at most for the whole panel, so choosing a word in another reading moves the card
  // there. The choice outlasts a widening of the pane, though nothing shows it until the pane is
  // narrow again.
  const [selected, setSelected] = useState<{ reading: number; word: number }>();

  // A second click on the chosen word clears it: with reading 1 and word 2 chosen, select(1, 2)
  // closes the card and select(0, 2) moves it to the first reading.
  function select(reading: number, word: number): void {
    const isSelected = selected?.reading === reading && selected.word === word;
    setSelected(isSelected ? undefined : { reading, word });
  }

  return (
    <section
      className={styles.panel}
      aria-label={`Manuscripts of verse ${verse}`}
      data-testid="ms-panel"
      {...{ [marks.noAutolink]: '' }}
    >
      <button
        type="button"
        className={styles.heading}
        data-agrees={readings.r.length < 2 || undefined}
        aria-expanded
        onClick={() => toggle(verse)}
      >
        ▾ <b>Manuscripts</b> {summarize(readings, witnesses)}
      </button>
      {readings.r.map((reading, index) => (
        <div
          key={index}
          className={styles.reading}
          data-testid="ms-reading"
          data-ms-narrow={isNarrow ? '1' : '0'}
        >
          <div
            className={styles.chips}
            data-testid="ms-chips"
            {...{ [marks.sidewaysScroll]: isNarrow ? '' : undefined }}
          >
            {reading.w.map((code) => (
              <WitnessChip key={code} witness={describeWitness(code, witnesses)} />
            ))}
          </div>
          <div>
            <p lang="grc" className={styles.text} data-testid="ms-text">
              {reading.t === ABSENT_VERSE ? (
                <i lang="en">verse absent</i>
              ) : (
                <ReadingText
                  readings={readings}
                  index={index}
                  glosses={manuscripts.glosses}
                  selected={selected?.reading === index ? selected.word : undefined}
                  onSelect={isNarrow ? (word) => select(index, word) : undefined}
                />
              )}
            </p>
            {isNarrow && selected?.reading === index && (
              <ManuscriptWordInfo
                readings={readings}
                reading={index}
                word={selected.word}
                manuscripts={manuscripts}
                onClose={() => setSelected(undefined)}
              />
            )}
          </div>
        </div>
      ))}
      {readings.f && readings.f.length > 0 && (
        <p className={styles.fragments}>
          <b>Fragmentary</b>{' '}
          {readings.f.map(({ w, t }, index) => (
            <Fragment key={index}>
              <abbr title={describeWitness(w, witnesses).name}>{w}</abbr>:{' '}
              <span lang="grc">{t}</span>{' '}
            </Fragment>
          ))}
        </p>
      )}
      <small className={styles.credit}>
        Transcriptions: Center for New Testament Restoration (CC BY-SA 4.0). Glosses: Berean
        Interlinear Bible and Dodson’s lexicon.
      </small>
    </section>
  );
}

interface TextProps {
  readings: VerseReadings;
  index: number;
  /**
   * Looked up by a word's gloss index; -1 finds no entry, and the word gets no card.
   */
  glosses: readonly string[];
  /**
   * The place of the chosen word, undefined while the choice lies in another reading.
   */
  selected?: number;
  /** In a narrow pane, which has no room for tooltips, a word is clicked. */
  onSelect?: (word: number) => void;
}

/**
 * Gives each word one of three forms: a button, a span with a tooltip or a bare span. The space
 * after each replaces the white space that readingWords split away.
 */
function ReadingText({ readings, index, glosses, selected, onSelect }: TextProps) {
  // The place is also what onSelect reports and what ManuscriptWordInfo looks up in its own call
  // of readingWords, so words must not be filtered out or reordered here.
  return readingWords(readings, index).map(({ text, isDifferent, gloss }, place) => {
    const diff = { 'data-ms-diff': isDifferent ? '1' : '0' };
    const entry = glosses[gloss];
    // A word becomes a button if it has a gloss or departs from the first reading. In the first
    // reading itself no word is different, so there the gloss alone decides.
    if (onSelect && (isDifferent || entry))
      return (
        <Fragment key={place}>
          <button
            type="button"
            {...diff}
            aria-pressed={place === selected}
            onClick={() => onSelect(place)}
          >
            {text}
          </button>{' '}
        </Fragment>
      );
    // Reached by the words of a wide pane, and in a narrow one by those with neither a gloss nor a
    // difference.
    const word = <span {...diff}>{text}</span>;
    return (
      <Fragment key={place}>
        {entry && !onSelect ? (
          <Tooltip title={<GlossCard entry={entry} />} placement="top" enterDelay={80}>
            {word}
          </Tooltip>
        ) : (
          word
        )}{' '}
      </Fragment>
    );
  });
}
