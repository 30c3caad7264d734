/*
 * Shows a Hebrew word under a header, a picker and the entry from the chosen lexicon. Two loads
 * run side by side through useHebrewEntry: one from "bdb", which feeds the header whatever is
 * chosen, and one from the chosen source, which fills the section behind LexiconGate. A loaded
 * entry is then drawn by its kind, either as a BDB outline split into lead, senses and tail, or as
 * a list of articles from a book.
 */
import '@/scripture/originalFonts.css';

import type { BdbEntry } from '@contract/lexicons';
import { refSchemeForSource } from '@core/bible/references/lexicons/schemes';
import { hebrewPosLabel } from '@core/morphology/hebrewAbbreviations';
import Button from '@mui/material/Button';
import CircularProgress from '@mui/material/CircularProgress';
import { useMemo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useSettled } from '@/kit/useSettled';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { attempt } from '@/utils/attempt';
import { BdbText } from './BdbText';
import { splitBdbEntry } from './bdbEntry';
import styles from './HebrewEntryCard.module.css';
import { type HebrewSourceEntry, loadHebrewSourceEntry } from './hebrewSourceEntry';
import { LexiconGate } from './LexiconGate';
import { LexiconPicker } from './LexiconPicker';
import { type LexiconArticle, lexiconEntryTarget, previewCut } from './lexiconBooks';
import { findLexiconSource, useLexiconChoice } from './sources';

/** What is shown under an entry, by the id of its source. */
const CITATIONS: Record<string, string> = {
  bdb: 'Outline of F. Brown, S. R. Driver and C. A. Briggs, A Hebrew and English Lexicon of the Old Testament, 1906.',
  tbesh: 'Translators Brief lexicon of Extended Strongs for Hebrew (TBESH), STEPBible',
  strongs: 'J. Strong, A Concise Dictionary of the Words in the Hebrew Bible, 1890.',
  sdbh: 'UBS Dictionary of Biblical Hebrew (SDBH)',
};

interface Props {
  /**
   * May be null; the header then leaves it out, and messages name the word by its lemma.
   */
  strongs: string | null;
  lemma: string;
}

/** A Hebrew word in the lexicon of the user's choice, which every open entry follows. */
export function HebrewEntryCard({ strongs, lemma }: Props) {
  const chosen = useLexiconChoice('hebrew');
  // Undefined while it loads and without a value if it fails. The heading then falls back to the
  // lemma, then to the Strong's number, and the glosses stay away.
  const bdb = useHebrewEntry('bdb', strongs, lemma)?.value;
  // The kind check narrows the union, so that headword and glosses can be read.
  const head = bdb?.kind === 'bdb' ? bdb.bdb : null;

  return (
    <article
      data-testid="lexicon-entry-hebrew"
      data-lex-lang="hebrew"
      data-lex-strongs={strongs ?? ''}
      data-lex-source={chosen}
      className={styles.card}
    >
      <header>
        <h2 data-testid="lexicon-headword" lang="he" dir="rtl">
          {head?.headword || lemma || strongs}
        </h2>
        <p>
          {strongs && (
            <span data-testid="lexicon-strongs" className="qm-strongs">
              {strongs}
            </span>
          )}
          <span>Hebrew</span>
          {head && <span>{head.glosses.slice(0, 5).join(', ')}</span>}
        </p>
      </header>
      <LexiconPicker lang="hebrew" />
      <section data-testid="lex-entry" data-lex-source={chosen} className={styles.entry}>
        <LexiconGate source={findLexiconSource(chosen, 'hebrew')}>
          <SourceEntry sourceId={chosen} strongs={strongs} lemma={lemma} />
        </LexiconGate>
        <footer>{CITATIONS[chosen]}</footer>
      </section>
    </article>
  );
}

/**
 * Gives undefined until the load settles, then an object with an error or a value. A value of null
 * means that the source was read and lacks the word.
 */
function useHebrewEntry(sourceId: string, strongs: string | null, lemma: string) {
  // Keeps one load for the same source and word. Without the memo each render would start another.
  const loading = useMemo(
    () => attempt(loadHebrewSourceEntry(sourceId, { strongs, lemma })),
    [sourceId, strongs, lemma],
  );
  return useSettled(loading);
}

/**
 * Shows one of four states: loading, failed, no entry, or the entry itself. The strict comparison
 * with null keeps a failed load from also being reported as a missing entry.
 */
function SourceEntry({ sourceId, strongs, lemma }: Props & { sourceId: string }) {
  const loaded = useHebrewEntry(sourceId, strongs, lemma);
  const label = findLexiconSource(sourceId, 'hebrew')?.label;
  return (
    <>
      <h3>{label}</h3>
      {!loaded && <CircularProgress size={18} aria-label="Loading the entry" />}
      {loaded?.error && <p>{label} could not be loaded.</p>}
      {loaded?.value === null && (
        <p>
          {label} has no entry for {strongs || lemma}.
        </p>
      )}
      {loaded?.value && <EntryText entry={loaded.value} />}
    </>
  );
}

/**
 * An entry from a book can hold several articles, so they are keyed by book and number together.
 */
function EntryText({ entry }: { entry: HebrewSourceEntry }) {
  if (entry.kind === 'bdb') return <BdbArticle entry={entry.bdb} />;
  return entry.entries.map((article) => (
    <BookArticle key={`${article.book} ${article.pn}`} article={article} />
  ));
}

function BookArticle({ article }: { article: LexiconArticle }) {
  const { paragraphs, snippet, page } = article;
  useLibraryCatalog();
  // Can come back empty, in which case the article is shown without its button.
  const target = lexiconEntryTarget(article);
  // Some count the verses as in Hebrew.
  const scheme = refSchemeForSource(article.source);
  // An article without paragraphs still shows one text, the snippet as previewCut returns it.
  const texts = paragraphs.length > 0 ? paragraphs : [previewCut(snippet)];
  return (
    <div data-testid="lex-entry-full">
      {texts.map((text, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an article's paragraphs stay as they are.
        <p key={at} dir="ltr" data-testid="lex-entry-para">
          <ScriptureText text={text} scheme={scheme} style={{ fontFamily: 'inherit' }} />
        </p>
      ))}
      <div className={styles.place}>
        {page && <span>p. {page}</span>}
        {target && (
          <Button
            size="small"
            data-testid="lex-open-library"
            onClick={() => openScreen('LIBRARY', target, 'newTab')}
          >
            Open in Library
          </Button>
        )}
      </div>
    </div>
  );
}

/**
 * The headword and part of speech stand first, then the parts in reading order; an empty lead or
 * tail gets no paragraph.
 */
function BdbArticle({ entry }: { entry: BdbEntry }) {
  const { lead, senses, tail } = splitBdbEntry(entry);
  return (
    <>
      <p>
        <span lang="he" dir="rtl">
          {entry.headword}
        </span>
        {entry.part_of_speech && ` · ${hebrewPosLabel(entry.part_of_speech)}`}
      </p>
      {lead && <Paragraph text={lead} />}
      {senses.map(({ number, text }) => (
        <Paragraph key={text} number={number} text={text} />
      ))}
      {tail && <Paragraph text={tail} />}
    </>
  );
}

/**
 * Only senses pass a number. The direction is set because the text mixes English with Hebrew, and
 * a paragraph should not turn around for it.
 */
function Paragraph({ number, text }: { number?: string; text: string }) {
  return (
    <p dir="ltr" data-testid="lex-entry-para">
      {number && <b>{number} </b>}
      <BdbText text={text} />
    </p>
  );
}
