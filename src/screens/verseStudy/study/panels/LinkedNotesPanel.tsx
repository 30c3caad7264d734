/*
 * Lists what the user has written that links to the verse or, by choice, to any passage of its
 * book. Two indexes feed it: the Bible backlinks, read anew on each render, and the linked
 * writing, which is read asynchronously. Both are searched in the same way and their results
 * joined, then narrowed by title. Opening an entry goes to the screen where it was written.
 */
import { plural } from '@core/text/plural';
import { useMemo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useRevision } from '@/kit/useRevision';
import { subscribeWriting } from '@/shared/search/tags/sources';
import { readBibleBacklinks, subscribeBibleBacklinks } from '@/store/noteText/bibleBacklinks';
import { failedTo } from '@/utils/errorReports';
import { linkedPassage, notesOnBook, notesOnVerse, readLinkedWriting } from '../linkedNotes';
import { useStudy } from '../studyContext';
import { useLastSettled } from '../useLastSettled';
import chips from '../VerseStudy.module.css';
import { Panel } from './Panel';
import styles from './Panels.module.css';

/** The user's notes that link the verse, or any passage of its book. */
export function LinkedNotesPanel({ isAskedFor }: { isAskedFor: boolean }) {
  const { verse, reference, matches, choices, choose } = useStudy();
  const isWholeBook = choices.showsNotesOnBook;
  // The value is not needed: the subscription is there to render again, so that readBibleBacklinks
  // below picks up the change.
  useRevision(subscribeBibleBacklinks);
  const { book } = verse;
  const revision = useRevision(subscribeWriting);
  // Undefined until the first reading settles, null if it failed; the hint further down depends on
  // that difference. The memo keeps one promise per revision, as a new promise on each render
  // would start the reading over.
  const { value: written } = useLastSettled(
    // biome-ignore lint/correctness/useExhaustiveDependencies: the user has written something.
    useMemo(
      () => readLinkedWriting().catch(failedTo('list what links the verse', null)),
      [revision],
    ),
  );
  // Backlinks are shown without waiting for the other index, which counts as empty until it is
  // there or if it failed.
  const indexes = [readBibleBacklinks(), written?.index ?? {}];
  const ofVerse = indexes.flatMap((index) => notesOnVerse(index, verse));
  const ofBook = indexes.flatMap((index) => notesOnBook(index, book));
  const notes = (isWholeBook ? ofBook : ofVerse).filter(({ noteTitle }) => matches(noteTitle));
  // Compared before the title filter, so the search words do not take the choice away. With 2
  // links to the verse and 5 to the book the chips appear; with 2 and 2 they would change nothing.
  const offersBook = ofBook.length > ofVerse.length;
  // With no links to the verse but some to its book, the panel stays for the sake of its chips.
  // The hint waits for the writing to settle, so that it does not deny links that are still being
  // read.
  if (notes.length === 0 && !offersBook)
    return (
      isAskedFor &&
      written !== undefined && (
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
          // Writing from the second index brings its own screen and data, found by path. Whatever
          // has no target there is opened as a note.
          const { module, data } = written?.targets.get(notePath) ?? {
            module: 'NOTES',
            data: { openNotePath: notePath, noteTitle },
          };
          // One note may link several passages, so the path alone would not be a unique key.
          return (
            <li key={`${notePath} ${chapter}:${number}-${verseEnd}`}>
              <button
                type="button"
                className={styles.title}
                onClick={() => openScreen(module, data, 'otherPane')}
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
