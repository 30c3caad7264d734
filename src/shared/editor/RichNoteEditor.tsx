import '@fontsource/libre-baskerville/400.css';
import '@fontsource/libre-baskerville/400-italic.css';
import '@fontsource/libre-baskerville/700.css';

import { COLORS } from '@contract/colors';
import { marks } from '@contract/marks';
import { Z_INDEX } from '@contract/zIndex';
import Close from '@mui/icons-material/Close';
import { Button, IconButton, Paper, Popper } from '@mui/material';
import { type CSSProperties, useId, useLayoutEffect, useRef, useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { TEXT_OF } from '@/kit/textUndo';
import { htmlToText } from '@/store/study/plainText';
import { sanitizeRichText } from '@/utils/sanitizeHtml';
import { useAutosave } from '@/utils/useAutosave';
import { useTrashIfLost } from './notes/useTrashIfLost';
import styles from './RichNoteEditor.module.css';
import richText from './RichText.module.css';
import { RichTextToolbar } from './RichTextToolbar';
import {
  applyCommand,
  type EditCommand,
  findHighlight,
  focusAtEnd,
  hasText,
  removeHighlight,
} from './richTextEditing';
import { cleanTransfers } from './transfers';

export interface RichNoteEditorProps {
  /** What it is called in the trash, where most of it is written over. */
  name: string;
  /** The id of a stored note: who opens it again can still undo. */
  record?: string;
  /** Read once, when the editor opens. */
  initialHtml?: string;
  onSave(html: string): void;
  /** Gets changed HTML within a second while the user types, when the focus leaves, and when the editor goes. */
  onAutoSave?(html: string): unknown;
  onDelete?(): void;
  onCancel(): void;
  /** The accent colour. */
  deepPlum?: string;
  compact?: boolean;
  /** What may stand in the note. */
  sanitize?(html: string): string;
}

/** The editor of short formatted notes. All HTML that enters or leaves it is sanitised. */
export function RichNoteEditor(props: RichNoteEditorProps) {
  const { onSave, onAutoSave, onDelete, onCancel, deepPlum = COLORS.deepPlum, compact } = props;
  const { sanitize = sanitizeRichText } = props;
  const [transfers] = useState(() => cleanTransfers(sanitize));
  const area = useRef<HTMLDivElement>(null);
  const [startHtml] = useState(() => sanitize(props.initialHtml ?? ''));
  const handedOver = useRef(startHtml);
  const trashIfLost = useTrashIfLost(props.name, htmlToText(startHtml));
  const [highlight, setHighlight] = useState<HTMLElement | null>(null);
  const isVisible = useTabVisible();

  const autosave = useAutosave({
    id: useId(),
    save(edited: string) {
      const html = sanitize(edited);
      if (html === handedOver.current) return;
      const result = onAutoSave?.(html);
      handedOver.current = html;
      return result;
    },
  });

  useLayoutEffect(() => {
    if (!area.current) return;
    area.current.innerHTML = startHtml;
    focusAtEnd(area.current);
  }, [startHtml]);

  function changed() {
    setHighlight(null);
    if (!onAutoSave || !area.current) return;
    const { innerHTML: html } = area.current;
    autosave.schedule(html);
    // An emptied note stays as it was until "Save", which can be undone.
    if (hasText(html)) trashIfLost(htmlToText(html));
  }

  function apply(command: EditCommand, value?: string) {
    area.current?.focus();
    applyCommand(command, value);
  }

  function deleteHighlight() {
    if (highlight && area.current) removeHighlight(highlight, area.current);
  }

  /** On a touch screen a button may act without having taken the focus. */
  const afterAutosave = (act: () => void) => () => {
    autosave.flush();
    act();
  };

  return (
    <div
      className={compact ? styles.compact : styles.editor}
      style={{ '--accent': deepPlum } as CSSProperties}
      {...{ [marks.noAutolink]: '', [marks.tap]: '' }}
    >
      <RichTextToolbar apply={apply} />
      {/* biome-ignore lint/a11y: no form field holds formatted text, and the caret needs no keys. */}
      <div
        ref={area}
        role="textbox"
        aria-label="Note"
        aria-multiline
        contentEditable
        {...{ [TEXT_OF]: props.record }}
        className={`${richText.text} ${styles.area}`}
        onInput={changed}
        onKeyDown={(event) => {
          if (event.key !== 'Escape' || area.current?.innerHTML !== startHtml) return;
          // What the editor stands in stays open.
          event.stopPropagation();
          onCancel();
        }}
        onBlur={() => setHighlight(null)}
        {...transfers}
        onClick={(event) =>
          setHighlight(findHighlight(event.target as Element, event.currentTarget))
        }
      />
      {highlight && isVisible && (
        <HighlightPopup
          anchor={highlight}
          onDelete={deleteHighlight}
          onClose={() => setHighlight(null)}
        />
      )}
      <div className={styles.footer}>
        <Button
          size="small"
          variant={compact ? 'text' : 'contained'}
          sx={
            compact ? { color: deepPlum } : { bgcolor: deepPlum, ':hover': { bgcolor: '#3A006B' } }
          }
          onClick={afterAutosave(() => onSave(sanitize(area.current?.innerHTML ?? '')))}
        >
          Save
        </Button>
        {onDelete && (
          <Button size="small" color="error" onClick={afterAutosave(onDelete)}>
            Delete
          </Button>
        )}
        <Button size="small" sx={{ color: 'text.secondary' }} onClick={afterAutosave(onCancel)}>
          Cancel
        </Button>
      </div>
    </div>
  );
}

function HighlightPopup(props: { anchor: HTMLElement; onDelete(): void; onClose(): void }) {
  return (
    <Popper open anchorEl={props.anchor} placement="top" sx={{ zIndex: Z_INDEX.tooltip }}>
      <Paper elevation={4} className={styles.popup} onMouseDown={(event) => event.preventDefault()}>
        <Button size="small" color="error" onClick={props.onDelete}>
          Delete highlight
        </Button>
        <IconButton size="small" aria-label="Close" onClick={props.onClose}>
          <Close fontSize="small" />
        </IconButton>
      </Paper>
    </Popper>
  );
}
