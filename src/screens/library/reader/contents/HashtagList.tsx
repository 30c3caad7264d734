/*
 * Lists the hashtags of the open book with their passages, folded up at first. The tags live in
 * the libraryTags store, and a change there redraws the list, which reads its groups afresh.
 * Choosing a tag narrows the list to that group. A passage is shown directly or by way of the
 * LIBRARY screen, depending on how much of the book is loaded.
 */
import type { LibraryTag } from '@contract/library';
import { Chip } from '@mui/material';
import { useState, useSyncExternalStore } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { libraryTags, tagTarget } from '@/shared/library/libraryTags';
import { useReader } from '../context';
import styles from './ContentsPanel.module.css';

/**
 * Called without its object from here on, so it must not come to depend on "this".
 */
const { normalizeTag } = libraryTags;

export function HashtagList() {
  const { book, showSection, showElement, openScreen } = useReader();
  const [isExpanded, setExpanded] = useState(false);
  // Holds the normalised tag and not the group, so the choice outlasts a fresh set of groups. If
  // the tag is gone from the book, no group matches and all are listed again.
  const [chosenTag, setChosenTag] = useState('');
  // The result is not used; the hook is here to redraw on a change. React needs getAll to return
  // the same value until the store really changes, or it would render without end.
  useSyncExternalStore(libraryTags.subscribe, libraryTags.getAll);

  const groups = libraryTags.getBookTagGroups(book.key);
  if (groups.length === 0) return null;
  const chosen = groups.find(({ tag }) => normalizeTag(tag) === chosenTag);

  function open(tag: LibraryTag) {
    const { sectionIdx, paraIdx } = tag;
    // The loose comparison catches both null and undefined but lets index 0 through. A tag without
    // a paragraph opens its section, and one without a section opens the first.
    if (sectionIdx == null || paraIdx == null) showSection(sectionIdx ?? 0);
    // Of a book that was loaded in part, the passage may not be here.
    else if (book.meta.windowed)
      openScreen('LIBRARY', tagTarget({ ...tag, bookId: String(book.key) }));
    else showElement(sectionIdx, `qm-libtag-${sectionIdx}-${paraIdx}`);
  }

  return (
    <section className={styles.hashtags}>
      <button
        type="button"
        className={`${styles.item} ${styles.heading}`}
        aria-expanded={isExpanded}
        onClick={() => setExpanded(!isExpanded)}
      >
        <span>{`Hashtags (${groups.length})`}</span>
        <span aria-hidden>{isExpanded ? '▾' : '▸'}</span>
      </button>
      {canOpenScreen('LIBRARY TAGS') && (
        <button
          type="button"
          className={styles.allBooks}
          onClick={() => openScreen('LIBRARY TAGS')}
        >
          all books
        </button>
      )}
      {isExpanded && (
        <>
          <div className={styles.chips}>
            {groups.map((group) => (
              <Chip
                key={group.tag}
                size="small"
                className={styles.tagChip}
                aria-pressed={group === chosen}
                label={`#${group.tag} (${group.count})`}
                onClick={() => setChosenTag(group === chosen ? '' : normalizeTag(group.tag))}
              />
            ))}
            {chosen && (
              <Chip
                size="small"
                variant="outlined"
                label="clear"
                onClick={() => setChosenTag('')}
              />
            )}
          </div>
          {(chosen ? [chosen] : groups).map(({ tag, entries }) => (
            <div key={tag}>
              <h4 className={styles.tagName}>#{tag}</h4>
              {entries.map((entry) => (
                <button
                  type="button"
                  key={entry.id}
                  className={styles.item}
                  onClick={() => open(entry)}
                >
                  {entry.snippet || '(untitled passage)'}
                </button>
              ))}
            </div>
          ))}
        </>
      )}
    </section>
  );
}
