/*
 * Turns what happens in one block's contentEditable area into changes of the writing document.
 * Typed text and added pictures are read back as HTML and reported to the editor context, while
 * Enter, Backspace and Delete at the right caret position ask that context to split or join
 * blocks. A paste either goes into the text at the caret or, where it does not fit, is handed to
 * the context with the two halves of the block. Blanks noted at a copy or cut sit in a variable
 * shared by the editors of all blocks, so that a paste into another block can restore them.
 */
import type { CSSProperties, FormEvent, KeyboardEvent, SyntheticEvent } from 'react';
import { safeBlock } from '@/shared/documents/writing/blockText';
import { WRITING_BLOCK_KINDS } from '@/shared/documents/writing/choices';
import { FLOAT_WIDTH, type WritingBlock } from '@/shared/documents/writing/document';
import { pastedPictureIn, pictureAddress, pictureIn } from '@/shared/editor/pictures';
import { applyCommand } from '@/shared/editor/richTextEditing';
import { cleanTransfers } from '@/shared/editor/transfers';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import { type Carets, inputGroup } from '@/utils/undoHistory';
import { joinParts, type PastedPart, readPaste } from '../paste/pastedParts';
import { takeInPictures } from '../paste/takeInPictures';
import styles from './BlockEditor.module.css';
import { type BlankWords, blanksIn, withBlanks } from './blanks';
import { isEmpty } from './blocks';
import {
  caretIn,
  cutAfterCaret,
  isAtEnd,
  isAtStart,
  itemAround,
  lettersOf,
  moveToNextEditor,
} from './caret';
import { useEditor } from './EditorContext';
import { useEditedHtml } from './useEditedHtml';

/** What is longer was not meant for the heading that a new document begins with. */
const LONGEST_HEADING = 120;
/**
 * Matches by prefix, so `deleteContentBackward` and `deleteByCut` count as typing, while
 * `insertParagraph`, `insertFromPaste` and `formatBold` do not and are reported without a group.
 */
const TYPING = /^(insertText|insertCompositionText|insertFromDrop|delete)/;

/** The words that were blank in the block from which text was last copied. */
let copiedBlanks: BlankWords[] = [];

/** One block's text, edited in place. */
export function BlockEditor({ block }: { block: WritingBlock }) {
  const { id, kind, html } = block;
  const { placeholder } = WRITING_BLOCK_KINDS[kind];
  const editor = useEditor();
  const { area, read, carets } = useEditedHtml(html, () => safeBlock(block).html);
  const transfers = cleanTransfers(sanitizeDocumentHtml, insertPasted);

  function report(...step: [group?: string, carets?: Carets]): void {
    editor.change(id, { html: read() }, ...step);
  }

  function typed({ nativeEvent }: FormEvent): void {
    const { inputType } = nativeEvent as InputEvent;
    const places = carets();
    // The block's id is part of the group, so letters typed in two blocks don't fall into one undo
    // step.
    const group = TYPING.test(inputType) ? `${id} ${inputGroup(inputType, places)}` : undefined;
    report(group, places);
  }

  function rememberBlanks(): void {
    // Runs in the capture phase, before the copy and cut handlers on the area, so a cut has not
    // yet taken the text out.
    copiedBlanks = blanksIn(editor.session.state.get().open.doc, id);
  }

  function keyDown(event: KeyboardEvent<HTMLElement>): void {
    const { key, currentTarget, nativeEvent } = event;
    const isPlain = !event.shiftKey && !event.altKey && !event.ctrlKey && !event.metaKey;
    const caret = caretIn(currentTarget);
    // Shift+Enter and other combinations stay with the browser, as does a key pressed during
    // composition, where Enter confirms the characters and must not split the block.
    if (!caret || !isPlain || nativeEvent.isComposing) return;
    if (key === 'Enter' && !itemAround(currentTarget, caret)) {
      event.preventDefault();
      const isBefore = isAtStart(currentTarget, caret);
      // The cut has to come before the `read()` in the next line, which then finds only what
      // stands before the caret: “ab|cd” gives “ab” and “cd”. At the start nothing is cut, and
      // “|abcd” gives an empty text and “abcd”.
      const rest = isBefore ? read() : cutAfterCaret(currentTarget, caret);
      editor.split(id, [isBefore ? '' : read(), rest]);
    } else if (key === 'Backspace' && isAtStart(currentTarget, caret)) {
      // The browser's own Backspace is stopped only if a join took place. At the start of an item
      // no join is tried, so the browser handles the key.
      if (!itemAround(currentTarget, caret) && editor.join(id, 'previous')) event.preventDefault();
    } else if (key === 'Delete' && isAtEnd(currentTarget, caret)) {
      if (editor.join(id, 'next')) event.preventDefault();
    } else if (key.startsWith('Arrow') && moveToNextEditor(editor.areas(), currentTarget, key))
      event.preventDefault();
  }

  function insertPasted(data: DataTransfer, own?: string): void {
    const pasted = readPaste(data, own);
    const { parts } = pasted;
    const caret = area.current && caretIn(area.current);
    if (!area.current || !caret || parts.length === 0) return;
    const item = itemAround(area.current, caret);
    if (fitsIn(item, block, parts)) {
      applyCommand('insertHTML', own ?? joinParts(parts));
      // Recorded with `complete`, so that one undo takes back the blanks together with the change
      // before them.
      if (own) editor.session.complete((doc) => withBlanks(doc, copiedBlanks, { id, html: own }));
      void takeInPictures(editor.session, pasted);
    } else {
      // Cut first, since `read()` must return the first half only. Text from elsewhere gets no
      // blanks, because `copiedBlanks` may still hold those of an earlier copy.
      const rest = cutAfterCaret(area.current, caret);
      editor.paste(block, [read(), rest], pasted, own === undefined ? [] : copiedBlanks);
    }
  }

  async function addPicture(file: File): Promise<void> {
    const address = await pictureAddress(file);
    if (!address) return editor.session.say('That picture could not be read');
    const picture = Object.assign(document.createElement('img'), { src: address });
    picture.style.maxWidth = '100%';
    // The picture goes to the end of the block, wherever the caret is. No input event follows from
    // `append`, so the change has to be reported here.
    area.current?.append(picture);
    report();
  }

  /** Everything but a picture is text to insert. */
  const unlessPicture =
    <E extends SyntheticEvent>(
      pictureOf: (event: E) => File | undefined,
      insert: (event: E) => void,
    ) =>
    (event: E) => {
      // The handlers built here stand after the spread `transfers` on the area and so replace its
      // `onPaste` and `onDrop`; without a picture they pass the event on to those.
      const file = pictureOf(event);
      if (!file) return insert(event);
      event.preventDefault();
      event.stopPropagation();
      void addPicture(file);
    };

  return (
    <div className={styles.block} data-kind={kind} style={looksOf(block)}>
      {/* biome-ignore lint/a11y: no form field holds formatted text, and the caret needs no keys. */}
      <div
        ref={area}
        role="textbox"
        aria-label={WRITING_BLOCK_KINDS[kind].label}
        aria-multiline
        aria-placeholder={placeholder}
        contentEditable
        className={styles.area}
        data-block-id={id}
        {...transfers}
        onCopyCapture={rememberBlanks}
        onCutCapture={rememberBlanks}
        onPaste={unlessPicture((event) => pastedPictureIn(event.clipboardData), transfers.onPaste)}
        onDrop={unlessPicture((event) => pictureIn(event.dataTransfer), transfers.onDrop)}
        onInput={typed}
        onKeyDown={keyDown}
      />
      {isEmpty(block) && (
        <span aria-hidden className={`qm-placeholder ${styles.placeholder}`}>
          {placeholder}
        </span>
      )}
    </div>
  );
}

/** Whether what was pasted goes on in the line, the list or the cell that the caret stands in. */
function fitsIn(item: Element | null, block: WritingBlock, parts: PastedPart[]): boolean {
  // A table cell takes whatever is pasted, even several parts, so the block around it is not
  // divided.
  if (item?.matches('td, th')) return true;
  if (item && parts.every(({ isWhole, html }) => isWhole && !html.startsWith('<table')))
    return true;
  const [only, ...others] = parts;
  if (!only || only.isWhole || others.length > 0) return false;
  const isLine = only.kind === 'paragraph' && only.align === 'left';
  // A block with text takes any single part that is not whole. An empty one takes only a
  // left-aligned paragraph of up to 120 letters: with 121 it goes through `editor.paste` instead.
  return !isEmpty(block) || (isLine && lettersOf(only.html).length <= LONGEST_HEADING);
}

/** What the block has of its own; the rest is the document's. */
function looksOf({ align, float, width = FLOAT_WIDTH, style }: WritingBlock): CSSProperties {
  // The width counts only beside other text: a block with width 40 and float `none` gets no width
  // here. The margin of 16 pixels is on the side facing the text.
  const isBeside = float === 'left' || float === 'right';
  return {
    textAlign: align ?? 'left',
    fontFamily: style?.font,
    fontSize: style?.size,
    color: style?.color,
    ...(isBeside && {
      float,
      width: `${width}%`,
      [float === 'left' ? 'marginRight' : 'marginLeft']: 16,
    }),
  };
}
