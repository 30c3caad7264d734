/*
 * Shows what the library's commentaries say on one verse, below the verse's cross-references. The
 * record of the whole chapter comes from `useCommentaryIndex` and is grouped by commentary for the
 * verse; each group then becomes a panel, of which at most one is open. From a panel the reader
 * can go on to the same place in the library, which closes the dialog. A closed dialog renders
 * nothing and lets go of its hold on the loaded chapters.
 */
import { marks } from '@contract/marks';
import CloseIcon from '@mui/icons-material/Close';
import ExpandIcon from '@mui/icons-material/ExpandMore';
import BookIcon from '@mui/icons-material/MenuBook';
import Accordion from '@mui/material/Accordion';
import AccordionDetails from '@mui/material/AccordionDetails';
import AccordionSummary from '@mui/material/AccordionSummary';
import Button from '@mui/material/Button';
import CircularProgress from '@mui/material/CircularProgress';
import Dialog from '@mui/material/Dialog';
import DialogContent from '@mui/material/DialogContent';
import Divider from '@mui/material/Divider';
import IconButton from '@mui/material/IconButton';
import { useId, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { refHeading } from '@/scripture/verseRef';
import { CrossRefChips } from './CrossRefChips';
import {
  COMMENTARIES,
  type CommentaryGroup,
  citedComment,
  commentaryGroups,
  commentaryTarget,
} from './commentaryIndex';
import { useCommentaryIndex } from './useCommentaryIndex';
import styles from './VerseCommentaryDialog.module.css';

interface Props {
  open: boolean;
  onClose(): void;
  book: string;
  chapter: number;
  verse: number;
}

const OWN_FONT = { fontFamily: 'inherit' };
const NO_AUTOLINK = { [marks.noAutolink]: '1' };
/** The title stays where it is as panels open and close. */
const AT_THE_TOP = { '& .MuiDialog-container': { alignItems: 'flex-start' } };

export function VerseCommentaryDialog({ open, onClose, book, chapter, verse }: Props) {
  // The hooks stand before the early return because React needs the same ones at each render.
  // Passing `open` keeps a closed dialog from loading anything.
  const record = useCommentaryIndex(book, chapter, open);
  const missing = useContentStatus()(COMMENTARIES);
  const isPhone = usePhoneWidth();
  const titleId = useId();
  // The position of the open panel, or -1 when all are folded. The first one is open to begin
  // with.
  const [expanded, setExpanded] = useState(0);
  // No fading out: the comments are let go as it closes.
  if (!open) return null;

  const groups = record ? commentaryGroups(record, verse) : [];
  // The caller's spelling stands in until the record brings the name from the list of Bible books:
  // "acts" then becomes "Acts".
  const reference = `${record?.book ?? book} ${chapter}:${verse}`;

  function continueReading(group: CommentaryGroup): void {
    // If a part of the reference is missing, and 0 counts as missing, the library is opened
    // without a snippet.
    const snippet = book && chapter && verse ? `${book} ${chapter}:${verse}` : undefined;
    openScreen('LIBRARY', commentaryTarget(group, snippet));
    onClose();
  }

  /** An Escape that has closed the pop-up leaves the dialog open. */
  function dismiss(event: { defaultPrevented?: boolean }): void {
    if (!event.defaultPrevented) onClose();
  }

  // Tells apart three cases that all leave the list empty: a record without entries for this
  // verse, `undefined` while the chapter loads, and null when there is no record to be had. In the
  // last case, what the content status says goes before the general sentence.
  function whyEmpty() {
    if (record) return `No commentary entries found for ${reference} in the indexed works.`;
    if (record === undefined) return <CircularProgress size={24} aria-label="Loading" />;
    return missing ?? `No verse-indexed commentaries are available yet for ${book}.`;
  }

  // The verse is part of the keys below, so another verse gets a new list of cross-references,
  // folded again, and new panels. Clicking the open panel sets -1 and folds it, and clicking
  // another folds the one that was open. Where the library screen cannot be opened, the panels get
  // no `onContinue`.
  return (
    // The pop-up of a cross reference stands outside the dialog, and takes the focus.
    <Dialog
      open
      onClose={dismiss}
      fullWidth
      maxWidth="md"
      fullScreen={isPhone}
      disableEnforceFocus
      aria-labelledby={titleId}
      sx={AT_THE_TOP}
    >
      <header className={styles.title} {...NO_AUTOLINK}>
        <BookIcon />
        <div>
          <h2 id={titleId}>Commentaries on {refHeading(reference)}</h2>
          <p>{`${groups.length} commentar${groups.length === 1 ? 'y' : 'ies'} in the library`}</p>
        </div>
        <IconButton aria-label="Close" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <DialogContent dividers>
        <div {...NO_AUTOLINK}>
          <CrossRefChips
            key={reference}
            book={book}
            chapter={chapter}
            verse={verse}
            reference={reference}
          />
          {groups.length === 0 && (
            <p role="status" className={styles.empty}>
              {whyEmpty()}
            </p>
          )}
        </div>
        {groups.map((group, position) => (
          <CommentaryPanel
            key={`${reference} ${group.bookId}`}
            group={group}
            isExpanded={position === expanded}
            onToggle={() => setExpanded(position === expanded ? -1 : position)}
            onContinue={canOpenScreen('LIBRARY') ? () => continueReading(group) : undefined}
          />
        ))}
      </DialogContent>
    </Dialog>
  );
}

/**
 * Without `onContinue` a panel ends after its text, with neither divider nor button.
 */
interface PanelProps {
  group: CommentaryGroup;
  isExpanded: boolean;
  onToggle(): void;
  onContinue?(): void;
}

/** A long comment that folds takes the page with it, and the chosen one would be out of sight. */
const TRANSITION = {
  transition: {
    timeout: 0,
    unmountOnExit: true,
    // The element before the details is the panel's heading. With `nearest` the page stays still
    // if the heading is in view already. The optional call is for surroundings without
    // `scrollIntoView`, such as jsdom.
    onEntered: (details: HTMLElement) =>
      details.previousElementSibling?.scrollIntoView?.({ block: 'nearest' }),
  },
};

function CommentaryPanel({ group, isExpanded, onToggle, onContinue }: PanelProps) {
  // Each paragraph carries the attributes that cite its writer and the commentary's title when it
  // is copied. A group none of whose paragraphs was found still has its panel, with a line that
  // points to the reader.
  return (
    <Accordion
      expanded={isExpanded}
      onChange={onToggle}
      disableGutters
      variant="outlined"
      slotProps={TRANSITION}
    >
      <AccordionSummary expandIcon={<ExpandIcon />}>
        <span className={styles.commentary}>
          <b>{group.title}</b>
          <span>{group.author}</span>
        </span>
      </AccordionSummary>
      <AccordionDetails>
        <div className={styles.comment}>
          {[...group.paras.entries()].map(([position, text]) => (
            <p key={position} {...citedComment(group, position)}>
              <ScriptureText text={text} style={OWN_FONT} />
            </p>
          ))}
          {group.paras.length === 0 && <p>Full text available in the reader.</p>}
        </div>
        {onContinue && (
          <>
            <Divider sx={{ mb: 1 }} />
            <Button onClick={onContinue}>Continue reading {group.title} →</Button>
          </>
        )}
      </AccordionDetails>
    </Accordion>
  );
}
