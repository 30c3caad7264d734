/*
 * Shows one lexicon word in two stages. The heading, gloss, Greek note and key verses come from
 * the `word` already in hand, while Strong's, BDB and the concordance come from a detail that is
 * loaded by its id. The sections built on that detail appear only when their data is there, so a
 * failed or empty load still leaves a readable entry. Verse references share one highlight for the
 * word, handed down by context and used by the opener that the bars and chips call.
 */
import type { HebrewLexiconDetail, HebrewLexiconEntry } from '@contract/lexicons';
import { hebrewPosLabel } from '@core/morphology/hebrewAbbreviations';
import BackIcon from '@mui/icons-material/ArrowBack';
import Button from '@mui/material/Button';
import LinearProgress from '@mui/material/LinearProgress';
import { type ReactNode, useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import {
  LexiconRefContext,
  toWordHighlight,
  useLexiconRefOpener,
} from '@/scripture/links/lexiconRefs';
import { BdbText } from '@/shared/lexicon/BdbText';
import { loadHebrewLexiconDetail } from '@/shared/lexicon/hebrewLexicon';
import { KeyVerseChips } from '@/shared/lexicon/KeyVerseChips';
import { attempt } from '@/utils/attempt';
import styles from './HebrewLexiconEntryView.module.css';
import { OtDistribution } from './OtDistribution';

/**
 * A word found in 14 books lists ten of them and then "..."; one found in exactly ten gets no
 * dots.
 */
const BOOKS_NAMED = 10;

interface Props {
  word: HebrewLexiconEntry;
  onBack(): void;
}

/** One word of the Hebrew lexicon. */
export function HebrewLexiconEntryView({ word, onBack }: Props) {
  const { id, hebrew, gloss, key_verses: keyVerses = [] } = word;
  // Memoised on the id, so that a render does not start the load again. A failure arrives as
  // `loaded.error` and is shown within the entry.
  const loaded = useSettled(useMemo(() => attempt(loadHebrewLexiconDetail(id)), [id]));
  // During a load, after a failure and for a word without detail, all three are undefined, and the
  // parts that need them stay out.
  const { strongs, bdb, conc } = loaded?.value ?? {};
  const highlight = toWordHighlight({ strongs: id, lemma: hebrew, lang: 'hebrew' });
  const openRef = useLexiconRefOpener(highlight);
  // BDB's code comes first and goes through `hebrewPosLabel`; without one, the entry's own code is
  // shown as it stands.
  const pos = bdb?.part_of_speech ? hebrewPosLabel(bdb.part_of_speech) : word.part_of_speech;

  // `loaded` is undefined during the load, while a `value` of null means that the load ended with
  // nothing. The strict test against null keeps the "No Strong’s or BDB entry" line from flashing
  // up beside the progress bar, and a word with a definition of its own never gets that line.
  return (
    <LexiconRefContext value={highlight}>
      <article data-testid="hebrew-lexicon-entry" className={styles.entry}>
        <Button startIcon={<BackIcon />} onClick={onBack}>
          Back to list
        </Button>
        <header>
          <h2 lang="he" dir="rtl">
            {hebrew}
          </h2>
          <p>
            <i>{strongs?.transliteration || word.transliteration}</i>
            {strongs?.pronunciation && ` (${strongs.pronunciation})`}
          </p>
          <p>
            <code>{id}</code>
            {pos && ` • ${pos}`}
          </p>
          <p className={styles.gloss}>{gloss}</p>
        </header>

        {!loaded && <LinearProgress aria-label="Loading the entry" />}
        {loaded?.error && (
          <p className={styles.error}>Could not load this entry: {loaded.error.message}</p>
        )}
        {strongs && <StrongsSection strongs={strongs} />}
        {bdb?.senses && bdb.senses.length > 0 && (
          <LexiconSection
            title="Brown–Driver–Briggs"
            source="BDB Hebrew Lexicon, 1906 (outline) · abbreviations written out"
          >
            {bdb.senses.map(({ number, text }) => (
              <p key={number + text}>
                {number && <b>{number} </b>}
                <BdbText text={text} />
              </p>
            ))}
          </LexiconSection>
        )}
        {loaded?.value === null && !word.definition && (
          <p>No Strong’s or BDB entry for this word.</p>
        )}
        {conc?.by_period && <OtDistribution conc={conc} openRef={openRef} />}
        {word.nt_greek && (
          <section className={styles.greek}>
            <h3>New Testament Greek</h3>
            {word.nt_greek}
          </section>
        )}
        {keyVerses.length > 0 && (
          <section>
            <h3>Key Verses</h3>
            <KeyVerseChips refs={keyVerses} openRef={openRef} />
          </section>
        )}
        <Counts word={word} conc={conc} />
      </article>
    </LexiconRefContext>
  );
}

/**
 * An etymology alone does not bring up the section: it shows only beside a definition or
 * translations.
 */
function StrongsSection({ strongs }: { strongs: NonNullable<HebrewLexiconDetail['strongs']> }) {
  const { definition, etymology, translations } = strongs;
  if (!definition && !translations) return null;
  return (
    <LexiconSection title="Strong's" source="Strong's Hebrew Dictionary, 1890">
      {definition && <p>{definition}</p>}
      {etymology && (
        <p>
          <b>Origin:</b> {etymology}
        </p>
      )}
      {translations && (
        <p>
          <b>KJV renders:</b> {translations}
        </p>
      )}
    </LexiconSection>
  );
}

interface SectionProps {
  title: string;
  source: string;
  children: ReactNode;
}

function LexiconSection({ title, source, children }: SectionProps) {
  return (
    <section className={styles.section}>
      <header>
        <h3>{title}</h3>
        <small>{source}</small>
      </header>
      {children}
    </section>
  );
}

function Counts({ word, conc }: { word: HebrewLexiconEntry; conc: HebrewLexiconDetail['conc'] }) {
  // The concordance total wins even when it is 0, since `??` passes over null and undefined only.
  // The entry's own count fills in until the detail has come.
  const count = conc?.total ?? word.occurrences ?? 0;
  const books = Object.keys(conc?.by_book ?? {});
  // The ternary on `unique_forms` gives null for 0, where `&&` would make React print the 0.
  return (
    <footer>
      <p>
        <b>Occurrences:</b> {count.toLocaleString()}
        {conc?.unique_forms ? (
          <>
            {' '}
            • <b>Unique forms:</b> {conc.unique_forms.toLocaleString()}
          </>
        ) : null}{' '}
        • counts from the concordance
      </p>
      {books.length > 0 && (
        <p>
          <b>Found in:</b> {books.slice(0, BOOKS_NAMED).join(', ')}
          {books.length > BOOKS_NAMED && '...'}
        </p>
      )}
    </footer>
  );
}
