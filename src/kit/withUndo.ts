import { undoable } from '@/store/undoable';
import { offerUndo } from './offerUndo';

/** Changes the store, and offers for a while to take that back: "Note deleted". */
export function withUndo(message: string, act: () => void): void {
  offerUndo(message, undoable(act));
}
