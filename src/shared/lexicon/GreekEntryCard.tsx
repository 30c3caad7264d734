/*
 * Shows a Greek lexicon entry as a card whose header button opens and closes its body. The header
 * draws on the entry as it was passed in, while the body, mounted only when open, asks for the
 * lemma's shard and reads the result of enrichGreekEntry. Sections built on optional data drop out
 * when that data is missing, so a sparse entry still renders. The navigation callbacks pass
 * through the card to the body, where their presence decides whether forms and books are buttons
 * or plain text.
 */
import '@/scripture/originalFonts.css';

import { COLORS } from '@contract/colors';
import type { GreekLexiconEntry } from '@contract/lexicons';
import { decodeMorphCode } from '@core/morphology/decodeMorphCode';
import ExpandIcon from '@mui/icons-material/ExpandMore';
import Collapse from '@mui/material/Collapse';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { enrichGreekEntry } from '@/data/greekLexicon/entries';
import { useLemmaShard } from '@/data/greekLexicon/lemmaIndex';
import {
  LexiconRefContext,
  toWordHighlight,
  useLexiconRefOpener,
} from '@/scripture/links/lexiconRefs';
import { ReadAhead } from '@/shared/corpus/occurrences/ReadAhead';
import { domainColor } from './domainColor';
import { GreekDefinition, LinkedText } from './GreekDefinition';
import styles from './GreekEntryCard.module.css';
import { KeyVerseChips } from './KeyVerseChips';

interface Props {
  entry: GreekLexiconEntry;
  /**
   * Read on the first render only; changing it later neither opens nor closes the card.
   */
  defaultExpanded?: boolean;
  /**
   * Without it the forms are plain text, and ReadAhead is not rendered below their table.
   */
  onNavigateToWord?: (lemma: string, form: string, code: string) => void;
  /**
   * Gets the book name exactly as it is keyed in the entry's distribution.
   */
  onNavigateToBook?: (lemma: string, bookName: string) => void;
  scrollIntoView?: boolean;
  /** The table of forms takes all the height it needs. */
  fill?: boolean;
}

/**
 * Matched by the exact string; a part of speech that isn't listed gets the muted text colour in
 * the header.
 */
const POS_COLORS = new Map<string | null, string>([
  ['verb', COLORS.blue],
  ['noun', COLORS.green],
  ['noun/adjective', COLORS.orange],
  ['adjective', COLORS.orange],
  ['adverb', COLORS.purple],
]);

/** A Greek lexicon entry that opens and closes. Only while it is open is its full entry loaded. */
export function GreekEntryCard({ entry, defaultExpanded = false, scrollIntoView, ...body }: Props) {
  const [isOpen, setIsOpen] = useState(defaultExpanded);
  const card = useRef<HTMLElement>(null);
  // Runs when the card mounts and whenever scrollIntoView changes, not on other renders, so
  // opening or closing the card does not scroll the page again.
  useEffect(() => {
    if (!scrollIntoView) return;
    // The cards above it take their places first.
    const timer = setTimeout(
      () => card.current?.scrollIntoView({ behavior: 'smooth', block: 'start' }),
      100,
    );
    // Unmounting, or a change of the prop within the 100 ms, cancels the pending scroll.
    return () => clearTimeout(timer);
  }, [scrollIntoView]);
  const { lemma, transliteration, strongs, glossShort, pos, occurrences } = entry;

  return (
    <LexiconRefContext value={toWordHighlight({ strongs, lemma, lang: 'greek' })}>
      <article
        ref={card}
        data-testid="greek-entry-card"
        data-open={isOpen || undefined}
        className={styles.card}
        style={{ borderLeftColor: domainColor(entry.semanticDomain) }}
      >
        <button
          type="button"
          aria-expanded={isOpen}
          className={styles.header}
          onClick={() => setIsOpen(!isOpen)}
        >
          <span className={styles.names}>
            <span className={styles.lemma} lang="grc">
              {lemma}
            </span>
            <i>{transliteration}</i>
            {strongs && <span className="qm-strongs">{strongs}</span>}
          </span>
          <span className={styles.gloss}>{glossShort}</span>
          <span className={styles.facts}>
            {pos && (
              <span
                className={styles.pos}
                style={{ background: POS_COLORS.get(pos) ?? COLORS.textMuted }}
              >
                {pos}
              </span>
            )}
            <span className={styles.count}>{occurrences.toLocaleString()}×</span>
            <ExpandIcon />
          </span>
        </button>
        <Collapse in={isOpen} mountOnEnter unmountOnExit>
          <EntryBody entry={entry} {...body} />
        </Collapse>
      </article>
    </LexiconRefContext>
  );
}

/**
 * The card passes on what is left of its props after taking out its own, so a new prop for the
 * body has to be named both in Props and here.
 */
type BodyProps = Pick<Props, 'entry' | 'onNavigateToWord' | 'onNavigateToBook' | 'fill'>;

/**
 * The entry from the list is renamed so that everything below the merge reads the enriched one
 * under the plain name.
 */
function EntryBody({ entry: listed, onNavigateToWord, onNavigateToBook, fill }: BodyProps) {
  // Called for its effect alone, as its result is dropped. The merge on the next line is not
  // memoized and runs on every render, so it picks up whatever is there at that time.
  useLemmaShard(listed.lemma);
  const entry = enrichGreekEntry(listed);
  // The defaults turn a missing list into an empty one, which the length checks below take as a
  // reason to leave out its section, heading included.
  const { lemma, strongs, principalParts = [], relatedWords = [], keyVerses = [] } = entry;
  // Pairs of a form and its code. The form is the property name, so it occurs once per entry and
  // can serve as the row's key.
  const forms = Object.entries(entry.forms ?? {});
  // Names the same word as the context around the card. It is passed to the key verses as a
  // function, while the linked texts are rendered inside that context.
  const openRef = useLexiconRefOpener({ strongs, lemma, lang: 'greek' });

  return (
    <div className={styles.body}>
      <Section title="Definition">
        <GreekDefinition entry={entry} />
      </Section>
      {principalParts.length > 0 && (
        <Section title="Principal Parts">
          <ol className={styles.chips} lang="grc">
            {principalParts.map((part, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: each place is a part of its own.
              <li key={at} data-missing={part === '—' || undefined}>
                {part}
              </li>
            ))}
          </ol>
        </Section>
      )}
      {entry.thpiayers && (
        <Section title="Quillmeridian summary">
          <p className={styles.source}>
            An outline written for Quillmeridian, not a quotation of Thayer's lexicon.
          </p>
          <LinkedText text={entry.thpiayers} />
        </Section>
      )}
      {entry.traditionNote && (
        <Section title="Theological note">
          <i>
            <LinkedText text={entry.traditionNote} />
          </i>
        </Section>
      )}
      {forms.length > 0 && (
        <Section title={`Attested NT Forms (${forms.length})`}>
          <div className={styles.forms} data-fill={fill || undefined}>
            <table>
              <thead>
                <tr>
                  <th>Form</th>
                  <th>Code</th>
                  <th>Parsing</th>
                </tr>
              </thead>
              <tbody>
                {forms.map(([form, code]) => (
                  <tr key={form}>
                    <td lang="grc">
                      <Action
                        onClick={onNavigateToWord && (() => onNavigateToWord(lemma, form, code))}
                      >
                        {form}
                      </Action>
                    </td>
                    <td>
                      <code>{code}</code>
                    </td>
                    <td>{decodeMorphCode(code)}</td>
                  </tr>
                ))}
              </tbody>
            </table>
          </div>
          {onNavigateToWord && <ReadAhead />}
        </Section>
      )}
      <Distribution
        counts={entry.distribution}
        color={domainColor(entry.semanticDomain)}
        onChoose={onNavigateToBook && ((book) => onNavigateToBook(lemma, book))}
      />
      {keyVerses.length > 0 && (
        <Section title="Key Verses">
          <KeyVerseChips refs={keyVerses} openRef={openRef} />
        </Section>
      )}
      {relatedWords.length > 0 && (
        <Section title="Related Words">
          <ul>
            {relatedWords.map((word) => (
              <li key={word}>{word}</li>
            ))}
          </ul>
        </Section>
      )}
      {entry.semanticDomain && (
        <p
          className={`${styles.domain} qm-noinvert`}
          style={{ background: domainColor(entry.semanticDomain) }}
        >
          {entry.semanticDomain}
        </p>
      )}
    </div>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3>{title}</h3>
      {children}
    </section>
  );
}

/** A button over its whole row, or plain text where there is nothing to do. */
function Action({ onClick, children }: { onClick?: () => void; children: ReactNode }) {
  // Callers write "callback && (() => ...)", so a missing callback arrives here as undefined and
  // leaves the bare text, without a button that does nothing.
  if (!onClick) return children;
  return (
    <button type="button" className={styles.action} onClick={onClick}>
      {children}
    </button>
  );
}

/**
 * The counts are keyed by book name, and the colour is that of the bars.
 */
interface DistributionProps {
  counts?: Record<string, number>;
  color: string;
  onChoose?: (book: string) => void;
}

/**
 * Draws a bar for each book, measured against the book with the highest count and not against the
 * total. With counts of 40 and 10, the bars are 100% and 25% wide.
 */
function Distribution({ counts = {}, color, onChoose }: DistributionProps) {
  // Object.entries makes a new array, so sorting it leaves the entry untouched. Books with equal
  // counts keep the order they had.
  const books = Object.entries(counts).sort(([, a], [, b]) => b - a);
  const most = books[0]?.[1];
  // Covers both an entry without counts and a highest count of 0, so the division for the bar
  // widths has no zero below the line.
  if (!most) return null;
  return (
    <Section title="NT Distribution">
      <ul className={styles.books}>
        {books.map(([book, count]) => (
          <li key={book}>
            <Action onClick={onChoose && (() => onChoose(book))}>{book}</Action>
            <span className={styles.track}>
              <span style={{ width: `${(100 * count) / most}%`, background: color }} />
            </span>
            <span>{count}</span>
          </li>
        ))}
      </ul>
    </Section>
  );
}
