/*
 * Draws the editor of one document and holds little state of its own. The stored item and the
 * draft are read from the open document; a change goes to open.edit, and what that returns is
 * handed to the autosave, which calls open.save. While a document is open the store is followed,
 * so that what is written elsewhere can reach the draft or bring a notice. Category, title, text
 * and tags share this one path. The small components below keep just what the document has no use
 * for, such as a half-typed tag.
 */
import { marks } from '@contract/marks';
import { countWords } from '@core/text/countWords';
import { plural } from '@core/text/plural';
import BackIcon from '@mui/icons-material/ArrowBack';
import DoneIcon from '@mui/icons-material/Check';
import CopyIcon from '@mui/icons-material/ContentCopy';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import PrintIcon from '@mui/icons-material/Print';
import SaveIcon from '@mui/icons-material/Save';
import { Alert, Button, Chip, IconButton, Tooltip } from '@mui/material';
import { type ReactElement, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { DeletedNotice } from '@/kit/DeletedNotice';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useSteadyCaret } from '@/kit/steadyCaret';
import { TEXT_OF } from '@/kit/textUndo';
import { bodyText } from '@/shared/documents/bodyText';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import {
  getMyStudyItem,
  MY_STUDY_PREFIX,
  type MyStudyItem,
  subscribeMyStudy,
} from '@/store/study/myStudy';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { copyToClipboard } from '@/utils/clipboard';
import { longDate } from '@/utils/dates';
import { useSelected } from '@/utils/observable';
import { useAutosave } from '@/utils/useAutosave';
import { DOCUMENT_CATEGORIES, MY_STUDY_CATEGORIES } from '../categories';
import { ToneChip } from '../ToneChip';
import { useTimeAgo } from '../useTimeAgo';
import styles from './DocumentEditor.module.css';
import { originOf } from './documentOrigin';
import { type Draft, isUnsaved, type OpenDocument, UNTITLED } from './openDocument';
import { printMyStudyDocument } from './printDocument';

/**
 * Milliseconds for which the check mark replaces the copy icon.
 */
const COPIED_MS = 2000;

interface Props {
  document: OpenDocument;
  onClose(): void;
  /**
   * The item is the stored one with the draft laid over it, so unsaved words go along. The second
   * argument cancels the pending autosave: a save that still ran after the deletion could write
   * the document again.
   */
  onDelete(item: MyStudyItem, forget: () => void): void;
}

/** One document of My Study. */
export function DocumentEditor({ document: open, onClose, onDelete }: Props) {
  const { stored, draft, notice } = useSelected(open.state, (state) => state);
  // The draft comes last in the spread, so its fields win over the stored ones, while fields that
  // the draft lacks still reach bodyText. The same text is shown, copied, printed and counted
  // below.
  const text = bodyText({ ...stored, ...draft });
  const caret = useSteadyCaret(text);
  const autosave = useAutosave<Draft>({
    id: `my-study:${stored.id}`,
    save: open.save,
  });
  const title = useRef<HTMLInputElement>(null);
  // Stays null for a document without an origin, and then the focus falls to the title.
  const originNotice = useRef<HTMLDivElement>(null);
  // The draft is changed first, as the argument is worked out before schedule is called. The
  // fields on the screen thus follow the typing at once, and the autosave gets the draft that has
  // the change in it.
  const edit = (changes: Partial<Draft>) => autosave.schedule(open.edit(changes));
  const isOnDisk = useIsOnDisk();
  // The snapshot is a boolean and not the item, so this subscription asks for a new render just
  // when the document vanishes from the store or comes back.
  const isDeleted = useSyncExternalStore(subscribeMyStudy, () => !getMyStudyItem(stored.id));
  // Three things must hold together. A draft equal to the stored item still counts as unsaved when
  // the item was deleted from the store, or when the store has not reached the disk.
  const isSaved = !isUnsaved({ stored, draft }) && !isDeleted && isOnDisk;
  const savedAt = useTimeAgo(stored.updatedAt);
  const origin = originOf(stored);

  // The empty change schedules the draft as it stands, which gives flush something to write even
  // if nothing was typed. A document that was deleted elsewhere can be written again in this way.
  function saveNow(): void {
    edit({});
    autosave.flush();
  }

  // Runs once for each open document, not for each render, so the focus does not jump while
  // someone types. The subscription tells just of later changes, and therefore follow is also
  // called once by hand at the start.
  useEffect(() => {
    // The editor that was open before may have saved this same document as it went.
    open.follow();
    const field = title.current;
    // Who opens a saved sermon or class by keyboard comes to "Open it there" next.
    (originNotice.current ?? field)?.focus();
    // What is typed first names a new document.
    if (field?.value === UNTITLED) field.select();
    // The cursor stands at the end, and a long title is read from its beginning.
    field?.scrollTo(0, 0);
    // The unsubscribe function goes back to React as the cleanup, so a document that is closed or
    // replaced by another no longer follows the store.
    return subscribeMyStudy(open.follow);
  }, [open]);

  return (
    <div className={styles.editor} {...{ [marks.form]: 'textarea', [marks.noAutolink]: '' }}>
      <header className={styles.header}>
        <Button size="small" startIcon={<BackIcon />} onClick={onClose}>
          All Documents
        </Button>
        <EarlierVersions of={MY_STUDY_PREFIX + stored.id} />
        <span role="status" className={styles.status} data-saved={isSaved}>
          {isSaved ? '✓ Saved' : '● Unsaved'}
        </span>
        <Tool title="Save now" icon={<SaveIcon />} onClick={saveNow} />
        <CopyTool text={text} />
        <Tool
          title="Print / Save as PDF"
          icon={<PrintIcon />}
          onClick={() => printMyStudyDocument({ ...stored, ...draft, body: text })}
        />
        <Tool
          title="Delete"
          icon={<DeleteIcon />}
          onClick={() => onDelete({ ...stored, ...draft }, autosave.cancel)}
        />
      </header>
      {notice && <Alert severity="info">{notice}</Alert>}
      {isDeleted && <DeletedNotice if="save or write on" />}
      {origin && (
        <Alert
          ref={originNotice}
          tabIndex={-1}
          severity="info"
          action={
            canOpenScreen(origin.open.module) && (
              <Button
                color="inherit"
                size="small"
                onClick={() =>
                  openScreen(origin.open.module, { ...origin.open.data, _ts: Date.now() })
                }
              >
                Open it there
              </Button>
            )
          }
        >
          {origin.notice}
        </Alert>
      )}
      <fieldset className={styles.categories} aria-label="Category">
        {DOCUMENT_CATEGORIES.map((key) => (
          <ToneChip
            key={key}
            isSoft
            isOn={draft.category === key}
            tone={MY_STUDY_CATEGORIES[key].color}
            onClick={() => edit({ category: key })}
          >
            {MY_STUDY_CATEGORIES[key].icon}
            {MY_STUDY_CATEGORIES[key].label}
          </ToneChip>
        ))}
      </fieldset>
      <input
        ref={title}
        className={styles.title}
        aria-label="Title"
        placeholder="Document title..."
        readOnly={origin?.isWrittenThere}
        {...{ [TEXT_OF]: `${stored.id} title` }}
        value={draft.title}
        onChange={({ target }) => edit({ title: target.value })}
      />
      <textarea
        {...caret}
        className={styles.body}
        aria-label="Text"
        placeholder="Start writing..."
        readOnly={origin?.isWrittenThere}
        {...{ [TEXT_OF]: stored.id }}
        value={text}
        onChange={({ target }) => edit({ body: target.value })}
      />
      <Tags tags={draft.tags} onChange={(tags) => edit({ tags })} />
      <footer className={styles.footer}>
        <span>
          {plural(countWords(text), 'word')} • Created {longDate(stored.createdAt)}
        </span>
        {isOnDisk && !isDeleted && <span>Last saved {savedAt}</span>}
      </footer>
    </div>
  );
}

/**
 * The button has nothing but an icon in it, so the title is also its accessible name.
 */
function Tool({ title, icon, onClick }: { title: string; icon: ReactElement; onClick(): void }) {
  return (
    <Tooltip title={title}>
      <IconButton size="small" aria-label={title} onClick={onClick}>
        {icon}
      </IconButton>
    </Tooltip>
  );
}

/**
 * The check mark appears once copyToClipboard has resolved to true; on false the copy icon stays.
 * A second click while the mark is shown sets true again, which changes no state and so does not
 * restart the timer: the mark goes 2000 ms after the first.
 */
function CopyTool({ text }: { text: string }) {
  const [isCopied, setCopied] = useState(false);
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setCopied(false), COPIED_MS);
    // Without this the timer would still run after the editor is closed.
    return () => clearTimeout(timer);
  }, [isCopied]);
  return (
    <Tool
      title="Copy text"
      icon={isCopied ? <DoneIcon color="success" /> : <CopyIcon />}
      onClick={async () => setCopied(await copyToClipboard(text))}
    />
  );
}

/**
 * The list belongs to the caller. Adding and removing hand over a new array and leave the given
 * one as it was, since it is part of the draft.
 */
function Tags({ tags, onChange }: { tags: string[]; onChange(tags: string[]): void }) {
  const [typed, setTyped] = useState('');

  // With the tags "hope", typing " Grace " gives "hope", "grace". A blank entry, or one that is in
  // the list already, just empties the field. The check for doubles matters to the chips too,
  // which use the tag as their key.
  function add(): void {
    const tag = typed.trim().toLowerCase();
    if (tag && !tags.includes(tag)) onChange([...tags, tag]);
    // Enter and leaving the field both come here. As the field is emptied, the blur that follows
    // an Enter finds nothing to add.
    setTyped('');
  }

  return (
    <div className={styles.tags}>
      {tags.map((tag) => (
        <Chip
          key={tag}
          size="small"
          label={tag}
          onDelete={() => onChange(tags.filter((other) => other !== tag))}
        />
      ))}
      <input
        aria-label="Add a tag"
        placeholder={tags.length > 0 ? '+' : 'Add tags...'}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        onBlur={add}
        onKeyDown={(event) => {
          if (event.key !== 'Enter') return;
          // The next tag follows.
          event.preventDefault();
          add();
        }}
      />
    </div>
  );
}
