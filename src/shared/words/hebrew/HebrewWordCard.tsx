/*
 * Draws what can be told of one Hebrew word, from its text and parsing down to its lexicon article
 * and the ways onward. The word's own data is drawn at once, while the lexicon entry comes later
 * through a hook, so the parts that need it appear on a later render. An entry that is still
 * undefined is kept apart from one that is null: the first shows a loading or status message, the
 * second says that nothing was found. The two sections at the bottom get their data as props and
 * leave out whatever is empty.
 */
import { COLORS } from '@contract/colors';
import type { HebrewInterlinearWord, HebrewMorpheme } from '@contract/interlinear';
import type { HebrewLexiconEntry } from '@contract/lexicons';
import { decodeHebrewMorph, hebrewVerbFeatures } from '@core/morphology/hebrewCodes';
import { transliterateHebrew } from '@core/morphology/transliterateHebrew';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { IconButton } from '@mui/material';
import { Fragment } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { MiniMarkdown } from '@/kit/MiniMarkdown';
import { HEBREW_LEXICON } from '@/shared/lexicon/hebrewLexicon';
import { CardSection } from '../CardSection';
import { WordCardHeader } from '../frame/WordCardHeader';
import { MorphBreakdown } from '../MorphBreakdown';
import { Pronunciation } from '../pronunciation';
import { WordSearchCard } from '../WordSearchCard';
import styles from './HebrewWordCard.module.css';
import { KeyVerses } from './KeyVerses';
import { ketivNote } from './ketiv';
import { useHebrewEntry } from './useHebrewEntry';

/** A word with its morphemes in this verse, where they are loaded. */
export interface HebrewWord extends HebrewInterlinearWord {
  /**
   * Null and undefined count alike: the card passes on an empty list, and the section for this
   * verse is not drawn.
   */
  macula?: readonly HebrewMorpheme[] | null;
}

/**
 * The keys must match the part of speech as decodeHebrewMorph spells it. One that is not listed
 * gives undefined, and its label then gets no background from here.
 */
const POS_COLORS: Record<string, string> = {
  Verb: COLORS.blue,
  Noun: COLORS.green,
  Adjective: COLORS.orange,
  Adverb: COLORS.purple,
  Pronoun: COLORS.cyan,
  Preposition: '#4e342e',
  Conjunction: '#37474f',
  Particle: COLORS.blueGrey,
};

interface Props {
  word: HebrewWord;
  /** Called when the word was opened elsewhere. */
  onDone?: () => void;
  /**
   * Without it the button for the full entry is not drawn.
   */
  onViewEntry?: (strongs: string) => void;
}

/** What is known of one word of a Hebrew verse. */
export function HebrewWordCard({ word, onDone, onViewEntry }: Props) {
  // The transliteration waits until this is no longer undefined, because it takes the entry's
  // headword as a hint; with null it is still made, without the hint.
  const entry = useHebrewEntry(word.s);
  // Shown in place of "Loading lexicon…" while the entry is undefined; a nullish status leaves the
  // loading text.
  const missing = useContentStatus()(HEBREW_LEXICON);
  // With pos "Noun" and readable "Noun, masculine", the form below becomes "masculine"; with
  // readable "Noun" alone it becomes empty. A comma or the end must follow, so a longer word that
  // merely begins with pos stays whole.
  const { pos, readable } = decodeHebrewMorph(word.m);
  const color = POS_COLORS[pos ?? ''];
  // The mark before it names the part of speech already.
  const form = readable.replace(new RegExp(`^${pos}(?:, |$)`, 'i'), '');
  // Null for a word that is read as it is written, and then no note is drawn.
  const ketiv = ketivNote(word);

  // The heading keeps the slashes between the parts of the word, but the search below must not:
  // when the entry gives no headword, it gets the text with them removed.
  return (
    <article className={styles.card}>
      <WordCardHeader className={styles.header}>
        <div className={styles.title}>
          <div>
            <h2 lang="he" dir="rtl">
              {word.t}
            </h2>
            {entry !== undefined && /\p{M}/u.test(word.t) && (
              <i>{transliterateHebrew(word.t, entry?.hebrew, word.m).join('')}</i>
            )}
            {entry && (
              <div className={styles.headword}>
                from <span lang="he">{entry.hebrew}</span> <i>{entry.transliteration}</i>
                <Pronunciation lang="hebrew" word={word.s} />
              </div>
            )}
          </div>
          <div>
            {word.s && <span className={styles.strongs}>{word.s}</span>}
            <b>{word.g}</b>
          </div>
        </div>
      </WordCardHeader>

      {readable && (
        <p className={styles.form}>
          {pos && <span style={{ background: color }}>{pos}</span>} {form}
        </p>
      )}
      <MorphBreakdown features={hebrewVerbFeatures(word.m)} colorOf={() => color} />
      {ketiv && (
        <p data-testid="ketiv-note" dir="auto" className={styles.ketiv}>
          {ketiv.title}
        </p>
      )}
      <InThisVerse morphemes={word.macula ?? []} />
      {entry && <LexiconEntry entry={entry} />}
      <WordSearchCard
        lang="hebrew"
        strongs={word.s}
        lemma={entry?.hebrew || word.t.replaceAll('/', '')}
        morph={word.m}
        onDone={onDone}
      />
      {entry && onViewEntry && (
        <div className={styles.viewEntry}>
          <IconButton
            size="small"
            color="primary"
            title="Open full lexicon entry"
            aria-label="Open full lexicon entry"
            onClick={() => {
              // The card is dismissed before the entry opens. This callback may be absent, whereas
              // the next was checked when the button was drawn.
              onDone?.();
              onViewEntry(word.s);
            }}
          >
            <OpenIcon fontSize="small" />
          </IconButton>
        </div>
      )}
      {entry === null && word.s && (
        <p className={styles.status}>No lexicon entry found for {word.s}.</p>
      )}
      {entry === undefined && <p className={styles.status}>{missing ?? 'Loading lexicon…'}</p>}
    </article>
  );
}

/**
 * Each morpheme is a tuple of id, English, Greek and Strong's number. Two with the English "and"
 * and "he went", the second with Greek numbered 4198, give "and + he went" and the Greek followed
 * by "(G4198)".
 */
function InThisVerse({ morphemes }: { morphemes: readonly HebrewMorpheme[] }) {
  // Blank texts go before the join, or they would leave a stray " + ".
  const english = morphemes.map(([, text]) => text).filter(Boolean);
  // Whole tuples are kept here, since the id serves as the key and the number is printed after the
  // text.
  const greek = morphemes.filter(([, , text]) => text);
  if (english.length === 0 && greek.length === 0) return null;
  return (
    <CardSection title="In this verse">
      <div data-testid="macula-hebrew" className={styles.verse}>
        {english.length > 0 && <p>{english.join(' + ')}</p>}
        {greek.length > 0 && (
          <p>
            Septuagint{' '}
            {greek.map(([id, , text, strongs], at) => (
              <Fragment key={id}>
                {at > 0 && ', '}
                <span lang="grc">{text}</span>
                {strongs && ` (G${strongs})`}
              </Fragment>
            ))}
          </p>
        )}
        <small>Berean Standard Bible, Brenton’s Septuagint, MACULA Hebrew</small>
      </div>
    </CardSection>
  );
}

function LexiconEntry({ entry }: { entry: HebrewLexiconEntry }) {
  // The default lets the length be read when an entry has no list of verses. Of these texts, the
  // definition alone is drawn as Markdown.
  const { definition, theological, nt_greek, key_verses = [] } = entry;
  return (
    <CardSection title="Lexicon">
      {definition && <MiniMarkdown text={definition} />}
      {theological && (
        <div className={styles.theological}>
          <b>Theological</b> <i>Summarized, check for accuracy.</i>
          <p>{theological}</p>
        </div>
      )}
      {nt_greek && (
        <p>
          NT Greek: <b className={styles.greek}>{nt_greek}</b>
        </p>
      )}
      {key_verses.length > 0 && <KeyVerses references={key_verses} />}
    </CardSection>
  );
}
