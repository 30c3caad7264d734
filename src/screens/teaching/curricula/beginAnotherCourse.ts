/*
 * Puts a new course on the builder page after storing the one that stood there, and offers a way
 * back. The order matters: the old course is stored first, then its id and the titles in use are
 * read, and then the state is replaced. The undo closure keeps the old id and the choices made for
 * the new course.
 */
import { freeName } from '@core/text/freeName';
import { offerUndo } from '@/kit/offerUndo';
import { newMyStudyId } from '@/store/study/myStudy';
import { classOn, idOf, type Studio, type StudioWork } from '../studio/studioState';
import { discardClass, saveWork } from './keptWork';
import { showClass } from './offerUndoOnPage';
import { listCurricula } from './savedCurricula';
import { listUnsaved, readUnsaved } from './unsavedClasses';

/** The course on the page stays as it is, saved or not, and the new one has an id of its own. */
export function beginAnotherCourse(studio: Studio, begun: Partial<StudioWork>): void {
  const { curriculumName, topic, book, numWeeks, courseOrigin, saved } = studio.get();
  const chosen = { topic, book, numWeeks };
  // These were chosen for the new one.
  if (courseOrigin) studio.set({ topic: saved.topic, book: saved.book, numWeeks: saved.numWeeks });
  // Comes after the old topic, book and weeks are back in place, or the old course would be stored
  // with the new choices.
  saveWork(studio);
  const { newIds } = studio.get();
  const old = idOf('courseOrigin', studio.get());
  const id = newMyStudyId();
  const titles = [...listCurricula(), ...listUnsaved()].map(({ title }) => title);
  studio.set({
    ...chosen,
    ...begun,
    curriculumName: curriculumName && freeName(curriculumName, titles),
    courseOrigin: undefined,
    newIds: { ...newIds, courseOrigin: id },
  });

  const written = () => JSON.stringify(classOn('courseOrigin', studio.get()));
  const asBegun = written();
  const place = readUnsaved(old ?? '') ? 'under “Not saved yet”' : 'in My Study';
  const name = curriculumName.trim() || 'Untitled';
  offerUndo(`Another course begun. “${name}” is kept ${place}`, async () => {
    // A new course that was written in or saved since survives the undo.
    const isUntouched = written() === asBegun && !studio.get().courseOrigin;
    if (isUntouched) discardClass(studio, { id, page: 'builder' });
    if (await showClass(studio, 'courseOrigin', old)) studio.set(chosen);
  });
}
