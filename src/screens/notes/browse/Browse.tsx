/*
 * Prepares the data for the browse panel: from the listed notes it derives the Bible backlinks and
 * the tag sets, and it passes the picked note on to be opened. Nothing is drawn while there are no
 * notes to read.
 */
import { useMemo } from 'react';
import { closeThen } from '@/kit/closeThen';
import { buildBibleBacklinks } from '@/store/noteText/backlinkIndex';
import { useSelected } from '@/utils/observable';
import { useNotebook } from '../model/notebook';
import { noteTagSets } from '../model/noteIndex';
import { BrowseNotesPanel } from './BrowseNotesPanel';

export default function Browse({ onClose }: { onClose(): void }) {
  const { list, open } = useNotebook();
  const notes = useSelected(list.state, (it) => it.notes);
  const indexes = useMemo(() => {
    // Keyed by path, so each text the backlink builder asks for is one lookup and not a search
    // through the list.
    const texts = new Map(notes?.map(({ fullPath, content }) => [fullPath, content]));
    const backlinksIndex = buildBibleBacklinks(notes ?? [], (path) => texts.get(path) ?? '');
    return { backlinksIndex, tagsIndex: noteTagSets(notes ?? []) };
  }, [notes]);

  return (
    notes && (
      <BrowseNotesPanel
        files={notes}
        {...indexes}
        onClose={onClose}
        onOpenNote={(path) => closeThen(onClose, () => open(path))}
      />
    )
  );
}
