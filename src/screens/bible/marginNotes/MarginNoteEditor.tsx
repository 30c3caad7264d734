import { RichNoteEditor } from '@/shared/editor/RichNoteEditor';
import { useReader } from '../reader';
import type { MarginDraft } from './draft';
import styles from './marginNotes.module.css';

interface Props {
  draft: MarginDraft;
  compact?: boolean;
}

/** What is typed is stored however the editor goes, but for "Cancel". */
export default function MarginNoteEditor({ draft, compact }: Props) {
  const { marginNotes } = useReader();
  const stored = marginNotes.byVerse.get(draft.verse)?.find(({ id }) => id === draft.id);

  const ending = (act: () => void) => () => {
    act();
    marginNotes.endDraft();
  };

  return (
    <div className={styles.editing}>
      {compact && <b>v{draft.verse}</b>}
      <RichNoteEditor
        compact={compact}
        initialHtml={stored?.text}
        onAutoSave={draft.store}
        onSave={(html) => ending(() => draft.store(html))()}
        onDelete={draft.isNew ? undefined : ending(draft.remove)}
        onCancel={ending(draft.cancel)}
      />
    </div>
  );
}
