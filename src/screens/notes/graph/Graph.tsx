/*
 * Feeds the notebook's notes and the library's books into the graph view, and turns a click on a
 * node into closing the graph and opening its target. The notes are held as they were when first
 * available, so later changes to the list don't rebuild the elements. A changed catalogue still
 * does.
 */
import { useMemo, useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { useSelected } from '@/utils/observable';
import { useNotebook } from '../model/notebook';
import { scanOf } from '../model/noteIndex';
import type { LinkActions } from '../model/useLinkActions';
import { buildNotesGraph } from './buildNotesGraph';
import { NotesGraphView } from './NotesGraphView';

export default function Graph({ links, onClose }: { links: LinkActions; onClose(): void }) {
  const { list, open } = useNotebook();
  const books = useLibraryCatalog();
  const current = useSelected(list.state, (it) => it.notes);
  // A sync in the background must not draw the graph anew under the user's hand.
  const [notes, setNotes] = useState(current);
  // Setting state while rendering is allowed here because the condition turns false as soon as the
  // notes are there.
  if (!notes && current) setNotes(current);

  const elements = useMemo(() => {
    // The links are looked up by full path, the same key that `buildNotesGraph` passes back.
    const linksOf = new Map(notes?.map((note) => [note.fullPath, scanOf(note).links]));
    return notes && buildNotesGraph(notes, books, (path) => linksOf.get(path) ?? []);
  }, [notes, books]);

  function closing<Target>(action: (target: Target) => unknown) {
    return (target: Target) => closeThen(onClose, () => action(target));
  }

  return (
    elements && (
      <NotesGraphView
        elements={elements}
        onClose={onClose}
        onOpenNote={closing((path) => open(path))}
        onOpenBible={closing(links.openPassage)}
        onOpenLibrary={closing((id) => links.openBook({ id }))}
      />
    )
  );
}
