/*
 * Lists the remarks of commentators on the studied word, with the verse, the work and the
 * quotation for each. The section takes the word's remarks from the file it is given and looks up
 * their verses in the corpus through a map from verse labels to verse indexes. The total becomes
 * an evidence list when a verse was found for each remark, and stays plain text otherwise. From a
 * remark the reader can open the verse in a pane or the passage in the Library.
 */
import type { CommentatorRemark, CommentatorsFile } from '@contract/wordStudy';
import { hebrewVersesOf } from '@core/bible/versification';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { oncePerCorpus, verseLabel, type WordUse } from '@core/morphology/statistics/occurrences';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import { openScreen } from '@/kit/openScreen';
import { parseVerseLabel } from '@/scripture/verseRef';
import { findCatalogBook } from '@/shared/library/catalog';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import styles from './sections.module.css';
import { useStudy } from './studyContext';

export function CommentatorsSection({ file }: { file: CommentatorsFile | null }) {
  const { row, writersKey, table, use } = useStudy();
  if (!file) return <p>The commentators’ remarks did not load here.</p>;

  // The entry under writersKey wins over the one under the word's own number. The fallback applies
  // when the first key is absent, not when its entry has no remarks, and a word under neither key
  // ends up with an empty list.
  const { remarks = [] } = file.words[writersKey] ?? file.words[row.num] ?? {};
  const label = (
    <span data-testid="ws-comm-label" className={styles.label}>
      {file.label}
    </span>
  );
  if (remarks.length === 0)
    return (
      <div data-testid="ws-comm">
        <span data-testid="ws-comm-none">No commentator’s remark on this word is indexed yet.</span>{' '}
        {label}
      </div>
    );

  // Remarks without a verse drop out. The test must be ?? and not ||, because 0 is a valid verse
  // index. Two remarks on one verse keep it twice, so equal lengths below mean that no remark was
  // lost.
  const verses = remarks.flatMap(({ ref }) => findVerse(table, ref, use) ?? []);
  // The leading space belongs to the text, since the noun is set directly after the number.
  const noun = remarks.length === 1 ? ' remark' : ' remarks';
  return (
    <div data-testid="ws-comm">
      <EvidenceListHost>
        <p className={styles.muted}>
          {verses.length === remarks.length ? (
            <EvidenceCount
              items={verses.map((v) => ({ v }))}
              idKey="comm"
              title="Verses with a commentator’s remark on it"
              how={file.method}
              suffix={noun}
              testid="ws-comm-count"
            />
          ) : (
            `${remarks.length}${noun}`
          )}
          , each at a verse where the word stands {label}
        </p>
      </EvidenceListHost>
      {remarks.map((remark) => (
        <Remark key={`${remark.ref} ${remark.bookId} ${remark.pn}`} remark={remark} />
      ))}
    </div>
  );
}

/**
 * Maps a label such as "Psalms 3:1" to the verse's index in the corpus. It is wrapped in
 * oncePerCorpus because findVerse asks for it again for each candidate of each remark.
 */
const versesByLabel = oncePerCorpus(
  (corpus) => new Map(corpus.verses.map((_, verse) => [verseLabel(corpus, verse), verse])),
);

/** The verse that a remark is on. Commentators may count a psalm's verses as the Hebrew does. */
function findVerse(corpus: MorphCorpus, ref: string, { verseList }: WordUse): number | undefined {
  const place = parseVerseLabel(ref);
  if (!place) return undefined;
  const { book, chapter, verse } = place;
  // The candidates are the Hebrew numbering first, for a Hebrew corpus, and then the place as
  // written. For Psalm 51:1 they may be 51:3 and 51:1.
  const hebrew = corpus.hebrew ? hebrewVersesOf(book, chapter, verse) : [];
  const verses = [...hebrew, place].flatMap(
    (it) => versesByLabel(corpus).get(`${book} ${it.chapter}:${it.verse}`) ?? [],
  );
  // A candidate where the studied word stands decides which numbering the commentator used.
  // Failing that the first candidate is taken, and with no candidates the result is undefined.
  return verses.find((v) => verseList.some((used) => used.v === v)) ?? verses[0];
}

function Remark({ remark }: { remark: CommentatorRemark }) {
  const { row, hebrew, panes } = useStudy();
  const { ref, bookId, book, quote, pn, bv } = remark;
  const known = findCatalogBook(bookId);
  // A book in the catalog is shown as "Author, Title (year)". filter(Boolean) removes a missing
  // author or title together with its comma, and a book not in the catalog keeps the name given in
  // the remark.
  const work = known
    ? [known.author, known.title].filter(Boolean).join(', ') +
      (known.year ? ` (${known.year})` : '')
    : book;
  const place = parseVerseLabel(ref);

  function openVerse() {
    const lang = hebrew ? 'hebrew' : 'greek';
    // A reference that cannot be parsed, or a study without panes, makes the click do nothing.
    if (place) panes?.open('english', place, { strong: row.num, lemma: row.lemma, lang });
  }

  return (
    <div data-testid="ws-comm-remark" className={styles.quoted}>
      <button type="button" data-testid="ws-comm-ref" className={styles.link} onClick={openVerse}>
        {ref}
      </button>{' '}
      — {work}
      <div data-testid="ws-comm-quote">{inQuotationMarks(quote)}</div>
      <button
        type="button"
        data-testid="ws-comm-open"
        className={styles.link}
        onClick={() =>
          openScreen(
            'LIBRARY',
            { openBookId: bookId, pn, bv, snippet: quote.slice(0, 60) },
            'newTab',
          )
        }
      >
        Open in Library
      </button>
    </div>
  );
}
