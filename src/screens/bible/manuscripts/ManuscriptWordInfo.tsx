/*
 * Shows what is known of one chosen word: its gloss, the reading it stands in, the first reading
 * to compare with, and the witnesses by name. It holds no state: the caller picks the word and
 * closes the card.
 */
import type { VerseReadings } from '@contract/editions';
import CloseIcon from '@mui/icons-material/Close';
import { GlossCard } from './GlossCard';
import styles from './Manuscripts.module.css';
import type { Manuscripts } from './ManuscriptsProvider';
import { describeWitness, readingWords } from './witnesses';

interface Props {
  readings: VerseReadings;
  /** The indexes of a reading and of a word in it. */
  reading: number;
  word: number;
  manuscripts: Manuscripts;
  onClose(): void;
}

/** In a narrow pane: all that a tooltip and the chips of a wide one tell. */
export function ManuscriptWordInfo({ readings, reading, word, manuscripts, onClose }: Props) {
  // The word index counts in the list that readingWords makes. An unknown reading or an absent
  // verse gives an empty list, so nothing is drawn; the defaults below keep the destructuring from
  // failing before that check.
  const shown = readingWords(readings, reading)[word];
  const { t = '', w = [] } = readings.r[reading] ?? {};
  if (!shown) return null;
  return (
    <div className={styles.wordInfo} data-testid="ms-word-info">
      <div className={styles.wordInfoHead}>
        <b lang="grc">{shown.text}</b>
        <span>
          Reading {reading + 1} of {readings.r.length}
        </span>
        <button type="button" aria-label="Close" onClick={onClose}>
          <CloseIcon fontSize="inherit" />
        </button>
      </div>
      <GlossCard entry={manuscripts.glosses[shown.gloss]} />
      <p data-testid="ms-word-info-reading">
        Reading: <span lang="grc">{t}</span>
      </p>
      {reading > 0 && (
        <p>
          Reading 1 has: <span lang="grc">{readings.r[0]?.t}</span>
        </p>
      )}
      <p>Witnesses ({w.length})</p>
      <ul data-testid="ms-word-info-witnesses">
        {w.map((code) => {
          // Without a name in the table the id serves as the name. For a bare code such as "P75"
          // it then equals the label, and is not printed twice.
          const { label, name, isEdition } = describeWitness(code, manuscripts.witnesses);
          return (
            <li key={code}>
              <b>{label}</b>
              {name !== label && ` — ${name}`}
              {isEdition && ' (printed edition)'}
            </li>
          );
        })}
      </ul>
    </div>
  );
}
