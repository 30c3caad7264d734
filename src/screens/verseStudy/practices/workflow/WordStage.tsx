/*
 * Shows a card for each key Greek word of a verse and links to library books on its topic. Each
 * card starts from the curated word and fills its gaps from the Greek lexicon: a table by Strong's
 * number finds the lemma, and the lemma finds the full definition. The curated definitions step in
 * when the table has no such number. Lexicon data may come after the first render, so a card must
 * cope with a missing row or entry.
 */
import type { PrimaryWord } from '@contract/verseStudy';
import { strongsKey } from '@core/text/wordLanguage';
import { fromFiles, useGreekLexicon } from '@/data/greekLexicon/files';
import { getShardEntry, useLemmaShard } from '@/data/greekLexicon/lemmaIndex';
import { MiniMarkdown } from '@/kit/MiniMarkdown';
import { openScreen } from '@/kit/openScreen';
import { DefinitionSource, LinkedText } from '@/shared/lexicon/GreekDefinition';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { bookTitleById } from '@/shared/library/catalog';
import type { StudiedVerse } from './loadVerse';
import styles from './Stages.module.css';

/** Of lemmas with one number, the most frequent. */
const lemmaRows = fromFiles(
  ({ lemmas }) => new Map(lemmas.toReversed().map((row) => [strongsKey(row.strongs), row])),
);

interface Props {
  verse: StudiedVerse;
}

export function WordStage({ verse: { topic } }: Props) {
  // Called ahead of the early return, because hooks must run in the same order on each render.
  useLibraryCatalog();
  if (!topic) return <p className={styles.none}>Word study not available for this verse yet.</p>;
  // Both lists may be missing separately. Words and book hints are then shown or left out without
  // regard to each other.
  const { primaryWords = [], libraryBookHints = [] } = topic.wordStudy ?? {};
  return (
    <div className={styles.body}>
      {primaryWords.length === 0 && <p>No word study data available yet.</p>}
      {primaryWords.map((word) => (
        <WordCard key={`${word.greek} ${word.strongs}`} word={word} />
      ))}
      {libraryBookHints.length > 0 && (
        <section className={styles.hints}>
          <h3>Library books that cover this topic</h3>
          {libraryBookHints.map((id) => (
            <button
              key={id}
              type="button"
              onClick={() => openScreen('LIBRARY', { bookId: id, openBookId: id })}
            >
              {bookTitleById(id, String(id))}
            </button>
          ))}
        </section>
      )}
    </div>
  );
}

/**
 * Curated values come first for the transliteration, part of speech and number of uses, and the
 * lexicon row fills in what is empty. The part of speech "Unknown" is hidden, whichever source it
 * came from.
 */
function WordCard({ word }: { word: PrimaryWord }) {
  useGreekLexicon();
  const { greek, strongs = '', lexiconDefs = [], concordanceUses, interpretiveSplit } = word;
  // Curated numbers may lack the letter: "3056" is looked up as "G3056", while "G3056" and "g3056"
  // are passed on as they are. The table is built from the reversed list because a Map keeps the
  // last row set for a key, which makes the first row of the original list win.
  const row = lemmaRows().get(strongsKey(/^G/i.test(strongs) ? strongs : `G${strongs}`));
  // Runs without a lemma too, since a hook can't be skipped when no row is found.
  useLemmaShard(row?.lemma);
  // Stays undefined until both the row and its entry are there, and the section is left out until
  // then. When it is shown, a first line that starts with # is cut off along with the line breaks
  // after it, as the card has a heading of its own.
  const definition = row && getShardEntry(row.lemma)?.d;
  const partOfSpeech = word.partOfSpeech || row?.pos;
  // A curated wording is used as it stands. Otherwise the count is written in the user's locale,
  // so 1200 may read "1,200 occurrences in the NT".
  const uses =
    concordanceUses || (row?.count && `${row.count.toLocaleString()} occurrences in the NT`);
  return (
    <article className={styles.word}>
      <header>
        <b lang="grc">{greek}</b>
        <em>{word.transliteration || row?.translit}</em>
        {strongs && <span>{strongs}</span>}
        {partOfSpeech && partOfSpeech !== 'Unknown' && <em>{partOfSpeech}</em>}
        {row?.gloss && <span>"{row.gloss}"</span>}
      </header>
      {definition && (
        <section className={styles.definition}>
          <h3>Quillmeridian Greek Lexicon</h3>
          <MiniMarkdown
            text={definition.replace(/^#.*\n+/, '')}
            renderText={(text) => <LinkedText text={text} />}
          />
          <DefinitionSource />
        </section>
      )}
      {!row &&
        lexiconDefs.map(({ lexicon, def }) => (
          <section key={lexicon} className={styles.definition}>
            <h3>{lexicon}</h3>
            <p>{def}</p>
          </section>
        ))}
      {uses && (
        <p className={styles.amber}>
          <b>Concordance:</b> {uses}
        </p>
      )}
      {interpretiveSplit && (
        <section className={styles.striped}>
          <h3>Interpretive note</h3>
          <p>{interpretiveSplit}</p>
        </section>
      )}
    </article>
  );
}
