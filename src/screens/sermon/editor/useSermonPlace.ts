import { PLACE_OF } from '@/kit/textUndo';
import { useStored } from '@/store/storedValue';
import { openDocument } from '../document/openDocument';

/** For a field: who comes back to a sermon can still undo. */
export function useSermonPlace(name: string) {
  const id = useStored(openDocument)?.id;
  return { [PLACE_OF]: id && `${id} ${name}` };
}
