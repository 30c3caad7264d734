/*
 * Joins two sources into one list: the live studio state for classes on the pages, and the stored
 * list of unsaved classes, watched through onUnsavedChanged. The two are matched by id, so a class
 * found in both appears once. Which source a row came from decides how it opens, while discarding
 * takes the same path for both, after a confirmation.
 */
import { useSyncExternalStore } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { DeleteButton } from '@/kit/DeleteButton';
import { lostWithWork } from '@/shared/documents/unsavedWork';
import { joinKnown } from '@/store/study/plainText';
import { timeOfDay } from '@/utils/dates';
import { useSelected } from '@/utils/observable';
import { findClassType, WEEKLY_COURSE } from '../studio/classTypes';
import { classOn, hasUnsaved, idOf, type Studio } from '../studio/studioState';
import { typeOn } from './classOnPage';
import { discardClass, openUnsaved } from './keptWork';
import styles from './SavedCurricula.module.css';
import { listUnsaved, onUnsavedChanged, PAGES, type UnsavedClass } from './unsavedClasses';

/** The classes that were written and not saved: those on the pages of this tab, then all others. */
export function UnsavedPanel({ studio }: { studio: Studio }) {
  const state = useSelected(studio, (it) => it);
  // As text: a new list each time would draw the panel again and again.
  const kept = useSyncExternalStore(onUnsavedChanged, () => JSON.stringify(listUnsaved()));
  // Parsing makes new objects on each draw, so the code below compares ids and not objects.
  const all: UnsavedClass[] = JSON.parse(kept);
  const here = PAGES.filter(([page]) => hasUnsaved(studio, page)).map(
    ([page, origin]): UnsavedClass => {
      const id = idOf(origin, state) ?? '';
      const { title } = classOn(origin, state);
      // The stored record comes first, for details such as writtenAt and beginning; the live id,
      // page, type and title then override it, being newer than what was last stored.
      return { ...all.find((it) => it.id === id), id, page, type: typeOn(page, state), title };
    },
  );
  const others = all.filter(({ id }) => !here.some((it) => it.id === id));
  const shown = [...here, ...others].map((it) => ({ ...it, title: it.title.trim() || 'Untitled' }));
  if (shown.length === 0) return null;

  function open(unsaved: UnsavedClass): void {
    const { id, page } = unsaved;
    // Work from the stored list has to be brought into the studio. A class on a page is there
    // already, so it is enough to switch to its page.
    if (others.some((it) => it.id === id)) openUnsaved(studio, unsaved);
    else studio.set({ mode: page, classType: typeOn(page, state) });
  }

  async function discard(unsaved: UnsavedClass): Promise<void> {
    const question = `${lostWithWork(unsaved.id, unsaved.title)}Discard it?`;
    // Nothing is dropped unless the user agrees.
    if (!(await askToConfirm('Curriculum Studio', question))) return;
    discardClass(studio, unsaved);
  }

  return (
    <section className={styles.panel} aria-label="Not saved yet">
      <h2>Not saved yet</h2>
      {here.length > 0 && <p>Save or discard a class to begin another of its kind.</p>}
      {shown.map((it) => {
        const type = findClassType(it.type) ?? WEEKLY_COURSE;
        // The id can be empty for a class on a page, so the page is part of the key.
        return (
          <div key={`${it.page} ${it.id}`} className={`qm-row ${styles.unsaved}`}>
            <button type="button" onClick={() => open(it)}>
              <i style={{ background: type.color }} />
              <span>
                <b>{it.title}</b>
                <small>{joinKnown(' · ', type.name, it.beginning)}</small>
              </span>
              <time>{timeOfDay(it.writtenAt)}</time>
            </button>
            <DeleteButton aria-label={`Discard ${it.title}`} onClick={() => discard(it)} />
          </div>
        );
      })}
    </section>
  );
}
