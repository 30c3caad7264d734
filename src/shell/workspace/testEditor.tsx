import { kvStore } from '@/store/kvStore';
import { notesStore } from '@/store/notes/notesStore';
import { useAutosave } from '@/utils/useAutosave';

const KEY = 'qm_test_draft';
/** So long that only a flush ever saves. */
const REST_MS = 3_600_000;

/** For the test page alone: what is typed goes to a store key and to a note file. */
export default function TestEditor() {
  const folder = notesStore.getDefaultNotesFolder();
  const path = `${folder}/Draft.md`;
  const inStore = useAutosave({
    id: KEY,
    restMs: REST_MS,
    save: (text: string) => kvStore.setItem(KEY, text),
  });
  const inNote = useAutosave({
    id: path,
    restMs: REST_MS,
    async save(text: string) {
      await notesStore.ensureFolderExists(folder);
      return notesStore.writeNote(path, text);
    },
  });

  return (
    <>
      <textarea
        aria-label="Draft"
        defaultValue={kvStore.getItem(KEY) ?? ''}
        onChange={({ target }) => {
          inStore.schedule(target.value);
          inNote.schedule(target.value);
        }}
      />
      <output>{inNote.status.state}</output>
    </>
  );
}
