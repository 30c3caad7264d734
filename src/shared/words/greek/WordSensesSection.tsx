/*
 * Shows the senses of a Greek lemma, loaded only for words marked as having them. The section
 * draws nothing until the load gives at least one sense. Senses are numbered in file order before
 * the one used in this verse is moved to the front, so number and colour stay with a sense
 * wherever it stands. The list of senses and the verses of each sense fold separately.
 */
import type { InterlinearWord } from '@contract/interlinear';
import type { GreekSense } from '@contract/lexicons';
import SensesIcon from '@mui/icons-material/AccountTree';
import { Fragment, useMemo, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { CardSection } from '../CardSection';
import { loadGreekSenses, type WordSenses } from './senses';
import styles from './WordSensesSection.module.css';

const COLORS = [
  { bar: '#185FA5', fill: '#E6F1FB', text: '#0C447C' },
  { bar: '#1D9E75', fill: '#E1F5EE', text: '#085041' },
  { bar: '#D85A30', fill: '#FAECE7', text: '#712B13' },
  { bar: '#7A4FB5', fill: '#EFE7FA', text: '#3E2270' },
];

/**
 * Limits both the senses of a word and the verses of a sense. The buttons appear only above it, so
 * exactly three items get none.
 */
const SHOWN_AT_FIRST = 3;

type Token = Pick<InterlinearWord, 's' | 'l' | 'sense' | 'hasSenses'>;

/** What a lemma can mean, with the meaning that it has here first. */
export function WordSensesSection({ token }: { token: Token }) {
  const { sense, hasSenses } = token;
  // A word with an empty Strong's number is looked up by its lemma.
  const key = token.s || token.l;
  // The memo keeps one promise for each key; without it every render would start a new load. Null
  // stands for nothing to load.
  const found = useSettled(
    useMemo(() => (hasSenses ? loadGreekSenses(key) : null), [hasSenses, key]),
  );
  return found?.senses.length ? <Senses word={found} here={sense} /> : null;
}

function Senses({ word, here }: { word: WordSenses; here?: string }) {
  const [isExpanded, setExpanded] = useState(false);
  const numbered = word.senses.map((sense, at) => ({ sense, number: at + 1 }));
  // With senses s1 to s5 and `here` "s4", the order becomes 4, 1, 2, 3, 5. An unknown or absent id
  // leaves the file order, and an unknown one shows a dash in the line about this verse.
  const current = numbered.find(({ sense }) => sense.id === here);
  const ordered = current ? [current, ...numbered.filter((it) => it !== current)] : numbered;
  // The count given with the word wins over the length of the list, while the button below counts
  // the senses really listed.
  const count = word.senseCount ?? numbered.length;

  return (
    <CardSection
      title={
        <>
          <SensesIcon fontSize="inherit" /> Word Senses
        </>
      }
    >
      <p className={styles.summary}>
        {count > 1 ? `This word carries ${count} distinct senses.` : 'Sense and cross-references.'}
      </p>
      {(isExpanded ? ordered : ordered.slice(0, SHOWN_AT_FIRST)).map(({ sense, number }) => (
        <Sense key={sense.id} sense={sense} number={number} isHere={sense.id === here} />
      ))}
      {ordered.length > SHOWN_AT_FIRST && (
        <MoreButton
          isExpanded={isExpanded}
          more={`Show all ${ordered.length} senses`}
          fewer="Show fewer senses"
          toggle={() => setExpanded(!isExpanded)}
        />
      )}
      {here && (
        <p className={styles.here}>
          <b>In this verse:</b> {current ? `Sense ${current.number} — ${current.sense.label}` : '—'}
        </p>
      )}
      <p className={styles.credit}>{word.credit}</p>
    </CardSection>
  );
}

function Sense({ sense, number, isHere }: { sense: GreekSense; number: number; isHere: boolean }) {
  // Belongs to one sense. Folding the list unmounts the senses past the third, and they come back
  // with their verses folded.
  const [isExpanded, setExpanded] = useState(false);
  // Numbers start at 1 and the colours repeat: sense 5 gives (5 - 1) % 4 = 0, the first colour
  // again.
  const color = COLORS[(number - 1) % COLORS.length];
  const verses = sense.verses ?? [];

  return (
    <div
      className={styles.sense}
      style={{ borderColor: color?.bar, background: isHere ? color?.fill : undefined }}
    >
      <h4>
        <span style={{ background: color?.fill, color: color?.text }}>Sense {number}</span>{' '}
        {sense.label}
      </h4>
      {sense.definition && (
        <p>
          {sense.definition} <span className={styles.domain}>{describeDomain(sense)}</span>
        </p>
      )}
      <div className={styles.verses}>
        {(isExpanded ? verses : verses.slice(0, SHOWN_AT_FIRST)).map(({ ref }) => (
          <Fragment key={ref}>
            <ScriptureText text={ref} />
          </Fragment>
        ))}
      </div>
      {verses.length > SHOWN_AT_FIRST && (
        <MoreButton
          isExpanded={isExpanded}
          more={`Show all ${verses.length} references`}
          fewer="Show fewer"
          toggle={() => setExpanded(!isExpanded)}
        />
      )}
    </div>
  );
}

/**
 * Lexicon "LN" with domain "25" and name "Love" gives "[Louw-Nida 25 · Love]". Without a domain
 * nothing is shown, even if there is a name.
 */
function describeDomain({ lexicon, domain, domainName }: GreekSense): string {
  if (!domain) return '';
  const system = lexicon === 'LN' ? 'Louw-Nida' : lexicon;
  return `[${system} ${domain}${domainName ? ` · ${domainName}` : ''}]`;
}

interface MoreButtonProps {
  isExpanded: boolean;
  more: string;
  fewer: string;
  toggle(): void;
}

/**
 * Keeps no state: the list that it unfolds owns `isExpanded` and passes both labels.
 */
function MoreButton({ isExpanded, more, fewer, toggle }: MoreButtonProps) {
  return (
    <button type="button" aria-expanded={isExpanded} className={styles.more} onClick={toggle}>
      {isExpanded ? fewer : more}
    </button>
  );
}
