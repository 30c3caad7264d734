/*
 * Explains to the reader, in a block that starts folded, what the counts include and what they
 * leave out. It takes no props and reads no state; the browser's own `details` element does the
 * folding.
 */
import styles from './Threads.module.css';

/**
 * The text repeats rules that are kept elsewhere, such as the least length of an indexed word and
 * how filters combine, so a change to those needs a change here. The advice on "Per book" in
 * numbers: 40 hits in 20 books give 2 per book, and 60 hits in 60 books give 1, so the raw line
 * rises while the other falls.
 */
export function HowToRead() {
  return (
    <details className={styles.howTo}>
      <summary>How to read this</summary>
      <p>
        <b>Word</b> counts how often a word appears in the text of the books themselves. It matches
        English and stems it, so <i>baptism</i> also finds <i>baptized</i> — but words under four
        letters (<i>sin</i>, <i>law</i>, <i>God</i>) are not indexed, and it finds the word rather
        than the idea: where a translator wrote <i>favour</i> for <i>charis</i>, a search for{' '}
        <i>grace</i> will miss it. A phrase is counted as it stands, and headings and footnotes are
        not counted.
      </p>
      <p>
        <b>Topic</b> counts how often books cite the verses an editor attached to a subject. Topics
        come from ISBE and Nave’s, and a topic known to both is marked as such. A book that
        discusses baptism without quoting any of those verses will not appear — silence here is not
        absence.
      </p>
      <p>
        <b>The filters narrow together.</b> Choosing a category and two authors returns only books
        that are in that category <i>and</i> written by one of those authors. Leave them empty to
        search the whole library.
      </p>
      <p>
        <b>Per book or raw.</b> The library holds far more books from some decades than others, so a
        rising raw line may only mean more was written. <i>Per book</i> divides by the number of
        books published that decade and is the series that answers whether a word or subject was
        actually more current.
      </p>
      <p>
        <b>Every bar opens.</b> Click one to list the books behind it; click a book to read it.
        Nothing here is inferred — each number is a count you can follow to its source.
      </p>
    </details>
  );
}
