/*
 * Explains the word that is pointed at: a block for each original word, a line where there is no
 * selection or no counterpart, and a footer on where the links come from. It keeps no state; the
 * screen decides the words, the side and the place, and receives the key presses. Each word's
 * stored parsing code is turned here into plain terms and a search code.
 */
import { parseStoredCode } from '@core/morphology/corpus/parsingCodes';
import { parsingWords } from '@core/morphology/corpus/plainTerms';
import { featsToCode } from '@core/morphology/corpus/searchCodes';
import type { Language } from '@core/text/wordLanguage';
import type { KeyboardEvent } from 'react';
import styles from './LinkedWordsCard.module.css';
import type { AlignedVersion, OriginalWord } from './loadChapter';
import type { Side } from './words';

interface Props {
  lang: Language;
  version: AlignedVersion;
  /** The side of the word that is pointed at; none where no word is. */
  side?: Side;
  /** The Greek or Hebrew words that are marked. */
  words: OriginalWord[];
  /** Whether an English word is marked. */
  isRendered: boolean;
  /**
   * SideBySide sends 'column' in a wide pane, and otherwise the edge that usePointedWord worked
   * out.
   */
  place: 'column' | 'top' | 'bottom';
  /**
   * When false, the data-pinned attribute is left out altogether, so a style may test for its mere
   * presence.
   */
  isPinned: boolean;
  onKeyDown(event: KeyboardEvent): void;
}

/**
 * The name of the text appears in the BSB footer only; the KJV footer has its own fixed wording.
 */
const LANGUAGES = {
  greek: { name: 'Greek', text: 'SBLGNT' },
  hebrew: { name: 'Hebrew', text: 'WLC' },
};

/** What stands behind the English word, or the Greek or Hebrew word, that is pointed at. */
export function LinkedWordsCard({
  lang,
  version,
  side,
  words,
  isRendered,
  place,
  isPinned,
  onKeyDown,
}: Props) {
  const { name, text } = LANGUAGES[lang];
  return (
    <aside
      onKeyDown={onKeyDown}
      data-testid="sbs-card"
      data-place={place}
      data-pinned={isPinned || undefined}
      className={styles.card}
    >
      {words.map((word, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a word may stand there twice.
        <LinkedWord key={index} word={word} lang={lang} />
      ))}
      {words.length > 1 && <p>{words.length} words stand together behind this English.</p>}
      {!side && <p>Point at (or tap) a word in either column.</p>}
      {side === 'en' && words.length === 0 && (
        <p>
          No {name} word stands behind this English word (supplied by the translators, or joined to
          another word).
        </p>
      )}
      {side === 'or' && !isRendered && (
        <p>This word is not rendered by an English word of its own here.</p>
      )}
      <footer>
        {version === 'KJV'
          ? 'KJV links: the KJV’s Strong’s tags (Textus Receptus), matched to the SBLGNT by number and order.'
          : `BSB links: the Berean Standard Bible’s interlinear tables (public domain), matched to the ${text} word by word. Words the tables leave untranslated (often the article, the object marker) are linked to nothing.`}
      </footer>
    </aside>
  );
}

/**
 * Slashes in t are dropped for display. The dash stands only between l and g that both have
 * something, so a word without l shows g alone.
 */
function LinkedWord({ word: { t, l, g, m, s }, lang }: { word: OriginalWord; lang: Language }) {
  const isHebrew = lang === 'hebrew';
  // Where the code yields nothing, the whole parsing line is left out and neither formatter is
  // called.
  const feats = parseStoredCode(lang, m);
  return (
    <div className={styles.word}>
      <h3 lang={isHebrew ? 'he' : 'grc'} dir={isHebrew ? 'rtl' : undefined}>
        {t.replaceAll('/', '')}
      </h3>
      <p>
        {l && <b lang="grc">{l}</b>}
        {l && g && ' — '}
        {g}
      </p>
      {feats && (
        <p>
          {parsingWords(feats, isHebrew, m)} <code>{featsToCode(feats, isHebrew)}</code>
        </p>
      )}
      <p>{s}</p>
    </div>
  );
}
