/*
 * Asks which sermon or note a passage should go to, then adds it there or starts a new document
 * with it. The dialog closes before the saving begins, and the outcome reaches the user through
 * onDone, whose text the parent shows.
 */
import { cutText } from '@core/debates/text';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  FormControlLabel,
  Radio,
  RadioGroup,
} from '@mui/material';
import { useId, useState } from 'react';
import { sermonDay } from '@/shared/documents/bodyText';
import {
  appendToStudyDocument,
  latestStudyDocuments,
  newStudyDocument,
  type StudyDocumentKind,
} from '@/shared/documents/studyDocuments';
import { joinKnown } from '@/store/study/plainText';
import { dateAndTime } from '@/utils/dates';
import type { StudyPassage } from './AddToStudyMenu';

const NEW = 'new';
const LONGEST_TITLE = 120;

interface Props {
  kind: StudyDocumentKind;
  passage: StudyPassage;
  testId: string;
  onClose(): void;
  /** Called with what to tell the user. */
  onDone(notice: string): void;
}

export function AddToDocumentDialog({ kind, passage, testId, onClose, onDone }: Props) {
  // Read once, when the dialog opens, so the choices do not move while the user is picking.
  const [documents] = useState(() => latestStudyDocuments(kind));
  // Asks again without a limit, only to learn whether the list above leaves any out.
  const [count] = useState(() => latestStudyDocuments(kind, Infinity).length);
  // The first in the list is chosen beforehand; with no documents yet, a new one is.
  const [target, setTarget] = useState(documents[0]?.id ?? NEW);
  const titleId = useId();

  async function add(): Promise<void> {
    onClose();
    const saved = await addPassage(kind, target, passage);
    onDone(
      saved
        ? `Added to “${saved.title || 'Untitled'}” in My Study`
        : `Could not add to the ${kind}`,
    );
  }

  return (
    <Dialog open maxWidth="xs" fullWidth onClose={onClose} aria-labelledby={titleId}>
      <DialogTitle id={titleId}>Add to a {kind}</DialogTitle>
      <DialogContent>
        <DialogContentText>
          The words are added with their citation line (speaker, debate, sitting, page, paragraph).
          {kind === 'note' &&
            ' They go to a note among My Study’s documents, not to the Notes screen.'}
        </DialogContentText>
        <RadioGroup
          aria-labelledby={titleId}
          value={target}
          onChange={(event) => setTarget(event.target.value)}
        >
          {documents.map((item) => (
            <FormControlLabel
              key={item.id}
              value={item.id}
              label={
                <>
                  {item.title || 'Untitled'}
                  <small> · {joinKnown(' · ', sermonDay(item), dateAndTime(item.updatedAt))}</small>
                </>
              }
              control={<Radio />}
            />
          ))}
          <FormControlLabel value={NEW} label={`A new ${kind}`} control={<Radio />} />
        </RadioGroup>
        {count > documents.length && (
          <DialogContentText>
            {`These are the ${documents.length} of your ${count} ${kind}s that you changed last. To add to another, copy the words into it.`}
          </DialogContentText>
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button variant="contained" data-testid={`${testId}-confirm`} onClick={add}>
          Add
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Gives back the saved document, or an empty value that the dialog reports as a failure. The
 * heading is the title without its trailing page and paragraph: "Smith on grace, p. 12, ¶5"
 * becomes "Smith on grace". Either part may be missing, and a title with neither stays whole.
 */
async function addPassage(kind: StudyDocumentKind, target: string, passage: StudyPassage) {
  const { text } = passage;
  // The page and the paragraph stand below the words.
  const heading = passage.title.replace(/(?:, p\. [^,]+)?(?:, ¶\d+)?$/, '');
  // Checked first, so that a passage without words never leaves an empty new document behind.
  if (!text) return null;
  if (target !== NEW) return appendToStudyDocument(target, text, heading);
  const title = cutText(passage.title, LONGEST_TITLE) || 'Debate notes';
  const tags = ['debate'];
  if (kind === 'note') return newStudyDocument(kind, { title, body: text, tags });
  // One that the Sermon Creator can open
  const sermonData = { sermonTitle: title, mainPoints: [] };
  // Created with an empty body and then filled by the same call that extends an existing sermon,
  // so its passage gets a heading too. If it cannot be created, nothing is appended.
  const sermon = newStudyDocument(kind, { title, body: '', tags, sermonData });
  return sermon && appendToStudyDocument(sermon.id, text, heading);
}
