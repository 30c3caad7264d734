/*
 * Turns the name of the requested dialog into the dialog itself, at most one at a time. The four
 * larger ones are imported on demand, while the rest come with the screen.
 */
import { useState } from 'react';
import { LoadingField } from '@/kit/LoadingField';
import { onDemand } from '@/kit/onDemand';
import type { LinkActions } from '../model/useLinkActions';
import { DeleteDialog, NewNoteDialog, RenameDialog } from './FileDialogs';
import { HelpDialog } from './HelpDialog';
import type { Transfer } from './SyncDialog';
import { TrashDialog } from './TrashDialog';

const SearchDialog = onDemand(() => import('../search/SearchDialog'), <LoadingField />);
const SyncDialog = onDemand(() => import('./SyncDialog'));
const Browse = onDemand(() => import('../browse/Browse'));
const Graph = onDemand(() => import('../graph/Graph'));

/**
 * Rename and delete carry the note they act on. The switch below narrows the type by name, so path
 * can be read only in those cases.
 */
export type NotesDialog =
  | { name: 'search' | 'browse' | 'graph' | 'sync' | 'help' | 'new' | 'trash' }
  | { name: 'rename'; path: string }
  | { name: 'delete'; path: string; isPermanent: boolean };

export type OpenDialog = (dialog: NotesDialog) => void;

interface Props {
  dialog: NotesDialog | null;
  links: LinkActions;
  onClose(): void;
}

/**
 * Must stay mounted while no dialog is open, since the transfer state would be lost with it.
 */
export function NotesDialogs({ dialog, links, onClose }: Props) {
  // The last export outlives its dialog.
  const [transfer, setTransfer] = useState<Transfer>({ message: '' });

  switch (dialog?.name) {
    case 'search':
      return <SearchDialog onClose={onClose} />;
    case 'browse':
      return <Browse onClose={onClose} />;
    case 'graph':
      return <Graph links={links} onClose={onClose} />;
    case 'sync':
      return <SyncDialog transfer={transfer} onTransfer={setTransfer} onClose={onClose} />;
    case 'help':
      return <HelpDialog onClose={onClose} />;
    case 'new':
      return <NewNoteDialog onClose={onClose} />;
    case 'trash':
      return <TrashDialog onClose={onClose} />;
    case 'rename':
      return <RenameDialog path={dialog.path} onClose={onClose} />;
    case 'delete':
      return <DeleteDialog path={dialog.path} isPermanent={dialog.isPermanent} onClose={onClose} />;
    // Also covers a null dialog, whose name reads as undefined.
    default:
      return null;
  }
}
