/*
 * Shows the user's margin notes on the verse, narrowed by the search words, and opens one in the
 * Bible at its verse. The notes are read from their store on each render, and the subscription
 * causes a render when they change.
 */
import { plural } from '@core/text/plural';
import { useRevision } from '@/kit/useRevision';
import { stripHtml } from '@/shared/search/tags/sources';
import { getMarginNotes, subscribeMarginNotes } from '@/store/notes/marginNotes';
import { useStudy } from '../studyContext';
import { Panel } from './Panel';
import styles from './Panels.module.css';

export function MarginNotesPanel() {
  const { verse: place, matches, actions } = useStudy();
  useRevision(subscribeMarginNotes);
  const { book, chapter, verse } = place;
  // The markup goes before the filter runs, so that words match the visible text and not tags. A
  // note left with no text is labelled as an image.
  const notes = getMarginNotes(book, chapter, verse)
    .map(({ id, text }) => ({ id, text: stripHtml(text) }))
    .filter(({ text }) => matches(text));
  if (notes.length === 0) return null;
  return (
    <Panel title={`${plural(notes.length, 'margin note')} on this verse`}>
      <ul className={styles.list}>
        {notes.map(({ id, text }) => (
          <li key={id}>
            <button
              type="button"
              className={styles.margin}
              onClick={() => actions.openInBible({ openMarginNote: id, ...place })}
            >
              {text || '(image note)'}
            </button>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
