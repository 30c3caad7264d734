import { plural } from '@core/text/plural';
import { openScreen } from '@/kit/openScreen';
import { useRevision } from '@/kit/useRevision';
import { readBibleBacklinks, subscribeBibleBacklinks } from '@/store/noteText/bibleBacklinks';
import { linkedPassage, notesOnBook, notesOnVerse } from '../linkedNotes';
import { useStudy } from '../studyContext';
import chips from '../VerseStudy.module.css';
import { Panel } from './Panel';
import styles from './Panels.module.css';

/** The user's notes that link the verse, or any passage of its book. */
export function LinkedNotesPanel({ isAskedFor }: { isAskedFor: boolean }) {
  const { verse, reference, matches, choices, choose } = useStudy();
  const isWholeBook = choices.showsNotesOnBook;
  useRevision(subscribeBibleBacklinks);
  const { book } = verse;
  const index = readBibleBacklinks();
  const [ofVerse, ofBook] = [notesOnVerse(index, verse), notesOnBook(index, book)];
  const notes = (isWholeBook ? ofBook : ofVerse).filter(({ noteTitle }) => matches(noteTitle));
  const offersBook = ofBook.length > ofVerse.length;
  if (notes.length === 0 && !offersBook)
    return (
      isAskedFor && (
        <p className={styles.none}>
          None of your notes links to {reference}. To link one, write [[{reference}]] in it.
        </p>
      )
    );
  const scope = isWholeBook ? `all of ${book}` : 'this verse';
  return (
    <Panel title={`${plural(notes.length, 'note')} linked to ${scope}`}>
      {offersBook && (
        <div className={styles.chips}>
          {[false, true].map((isBook) => (
            <button
              key={String(isBook)}
              type="button"
              className={chips.chip}
              aria-pressed={isBook === isWholeBook}
              onClick={() => choose({ showsNotesOnBook: isBook })}
            >
              {isBook ? `All of ${book}` : 'This verse'}
            </button>
          ))}
        </div>
      )}
      <ul className={styles.list}>
        {notes.map((note) => {
          const { notePath, noteTitle, chapter, verse: number, verseEnd } = note;
          return (
            <li key={`${notePath} ${chapter}:${number}-${verseEnd}`}>
              <button
                type="button"
                className={styles.title}
                onClick={() =>
                  openScreen('NOTES', { openNotePath: notePath, noteTitle }, 'otherPane')
                }
              >
                {noteTitle || 'Untitled note'}
              </button>
              {isWholeBook && <p>{linkedPassage(book, note)}</p>}
            </li>
          );
        })}
      </ul>
    </Panel>
  );
}
