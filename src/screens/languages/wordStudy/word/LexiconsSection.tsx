/*
 * Shows the opening of what the library's lexicons say about the studied word. Loading is kept
 * apart from drawing: loadLexicons asks the books of the word's language for entries and drops
 * those without any, and the section draws the results it is handed. From an entry the reader can
 * go to the full text in the lexicon pane or to the Library.
 */
import { LEXICON_BOOKS, type LexiconBookName } from '@contract/lexicons';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { type FoundLexiconEntry, previewCut } from '@/shared/lexicon/lexiconBooks';
import { lexiconSourceOfBook, setLexiconChoice } from '@/shared/lexicon/sources';
import { citedAs } from '@/shared/library/citations/citedAs';
import { SourceTag } from '../sources/SourceTag';
import { SOURCES } from '../sources/sources';
import { loadLexiconEntries } from './loadLexiconEntries';
import { OpenInLibrary } from './OpenInLibrary';
import styles from './sections.module.css';
import { useStudy } from './studyContext';

interface LexiconBookResult {
  /** The lexicon book's name. */
  source: LexiconBookName;
  /**
   * Holds at least one entry in the results of loadLexicons, so a heading never stands over
   * nothing.
   */
  entries: FoundLexiconEntry[];
}

export function lexiconBooksOf(hebrew: boolean): LexiconBookName[] {
  const names = Object.keys(LEXICON_BOOKS) as LexiconBookName[];
  // Compares two booleans, so false selects the books whose language is anything other than
  // Hebrew.
  return names.filter((name) => (LEXICON_BOOKS[name].lang === 'hebrew') === hebrew);
}

/** What the lexicons of the library have on a word; those that lack it are left out. */
export async function loadLexicons(row: WordOption, hebrew: boolean) {
  // The books load side by side, but Promise.all returns them in the order of LEXICON_BOOKS,
  // however long each takes. If one load rejects, the whole call rejects.
  const results = await Promise.all(
    lexiconBooksOf(hebrew).map(
      async (source): Promise<LexiconBookResult> => ({
        source,
        entries: await loadLexiconEntries(source, row, hebrew),
      }),
    ),
  );
  return results.filter(({ entries }) => entries.length > 0);
}

export function LexiconsSection({ books }: { books: LexiconBookResult[] | null }) {
  // Null and an empty list lead to the same sentence, so a caller still waiting for the books
  // should not draw this section yet.
  if (!books?.length)
    return (
      <p data-testid="ws-lexbooks-none">
        None of the lexicons in the Library has an entry for this word.
      </p>
    );
  return (
    <div data-testid="ws-lexbooks">
      {books.map(({ source, entries }) => {
        // A book that SOURCES does not know is headed by its own name.
        const title = SOURCES[source]?.title ?? source;
        return (
          <div
            key={source}
            data-testid={source === 'abbott-smith' ? 'ws-abbott-smith' : 'ws-lexbook'}
            data-lexbook={source}
            {...citedAs('', () => title)}
            className={styles.block}
          >
            <h4>
              {title} <SourceTag id={source} />
            </h4>
            {entries.map((entry) => (
              <Entry key={`${entry.book} ${entry.pn}`} source={source} entry={entry} />
            ))}
          </div>
        );
      })}
      <p className={styles.note}>
        Each entry as printed (its opening); Read full entry shows the whole entry beside the study,
        and it is in the Library.
      </p>
    </div>
  );
}

/** LSJ's openings are mostly forms and dialects. */
const previewLength = (source: LexiconBookName) => (source === 'lsj' ? 160 : 220);

function Entry({ source, entry }: { source: LexiconBookName; entry: FoundLexiconEntry }) {
  const { row, panes } = useStudy();
  // Not every book need have a counterpart among the sources of the lexicon pane. Without one the
  // button is not drawn.
  const choice = lexiconSourceOfBook(source);

  function readFullEntry() {
    if (!choice) return;
    // The choice must be set before the pane is opened, because open() receives the word and the
    // language but not which lexicon to show.
    setLexiconChoice(choice.id, choice.lang);
    panes?.open('lexicon', null, { strong: row.num, lemma: row.lemma, lang: choice.lang });
  }

  return (
    <div data-testid="ws-lexbook-entry">
      <div data-testid="ws-lexbook-preview">{previewCut(entry.snippet, previewLength(source))}</div>
      <div className={styles.actions}>
        {panes && choice && (
          <button
            type="button"
            data-testid="ws-lexbook-full"
            data-lexbook={source}
            className={styles.link}
            onClick={readFullEntry}
          >
            Read full entry →
          </button>
        )}
        {entry.page && <span data-testid="ws-lexbook-page">p. {entry.page}</span>}
        <OpenInLibrary entry={entry} testid="ws-lexbook" />
      </div>
    </div>
  );
}
