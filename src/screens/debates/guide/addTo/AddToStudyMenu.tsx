import type { NoteItem } from '@contract/studySheet';
import { Menu, MenuItem } from '@mui/material';
import { useState } from 'react';
import { Notice } from '@/kit/Notice';
import { canOpenScreen } from '@/kit/openable';
import type { StudyDocumentKind } from '@/shared/documents/studyDocuments';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { AddToDocumentDialog } from './AddToDocumentDialog';
import styles from './addTo.module.css';

/** A passage as the user's own work takes it in. */
export interface StudyPassage {
  /** Of a new document. */
  title: string;
  /** The words, ending with their citation. */
  text: string;
  sheetItem: NoteItem;
}

interface Props {
  /** Called as its button is pressed, while words in the text around that are still selected. */
  build(button: Element): StudyPassage;
  /** In running text, whose size it follows. */
  inline?: boolean;
  label?: string;
  testId?: string;
}

/** "+ study": puts a passage on a study sheet, or at the end of a sermon or note. */
export function AddToStudyMenu({
  build,
  inline = true,
  label = 'study',
  testId = 'debate-study',
}: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [passage, setPassage] = useState<StudyPassage>();
  const [kind, setKind] = useState<StudyDocumentKind | null>(null);
  const [notice, setNotice] = useState<string | null>(null);

  function choose(next: StudyDocumentKind | 'sheet'): void {
    setAnchor(null);
    if (next !== 'sheet') setKind(next);
    else if (passage) requestAddToSheet(passage.sheetItem);
  }

  return (
    // The paragraph or row around it has clicks of its own.
    // biome-ignore lint/a11y: it only keeps clicks in.
    <span className={styles.menu} data-testid={testId} onClick={(event) => event.stopPropagation()}>
      <button
        type="button"
        className={inline ? styles.inline : styles.trigger}
        aria-label="Add to study sheet, sermon or note"
        aria-haspopup="menu"
        title="Add to a study sheet, sermon or note"
        data-testid={`${testId}-open`}
        onClick={({ currentTarget }) => {
          setPassage(build(currentTarget));
          setAnchor(currentTarget);
        }}
      >
        + {label}
      </button>
      {anchor && (
        <Menu open anchorEl={anchor} onClose={() => setAnchor(null)}>
          {canOpenScreen('STUDY SHEETS') && (
            <MenuItem data-testid={`${testId}-sheet`} onClick={() => choose('sheet')}>
              Add to study sheet
            </MenuItem>
          )}
          <MenuItem data-testid={`${testId}-sermon`} onClick={() => choose('sermon')}>
            Add to a sermon
          </MenuItem>
          <MenuItem data-testid={`${testId}-note`} onClick={() => choose('note')}>
            Add to a note
          </MenuItem>
        </Menu>
      )}
      {kind && passage && (
        <AddToDocumentDialog
          kind={kind}
          passage={passage}
          testId={testId}
          onClose={() => setKind(null)}
          onDone={setNotice}
        />
      )}
      {notice && <Notice message={notice} onClose={() => setNotice(null)} />}
    </span>
  );
}
