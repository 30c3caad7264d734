import type { CSSProperties, FormEvent, KeyboardEvent } from 'react';
import { safeBlock } from '@/shared/documents/writing/blockText';
import { WRITING_BLOCK_KINDS } from '@/shared/documents/writing/choices';
import { FLOAT_WIDTH, type WritingBlock } from '@/shared/documents/writing/document';
import { pastedPictureIn, pictureAddress, pictureIn } from '@/shared/editor/pictures';
import { cleanTransfers } from '@/shared/editor/transfers';
import { sanitizeDocumentHtml } from '@/utils/sanitizeHtml';
import styles from './BlockEditor.module.css';
import { isBlank } from './blocks';
import { caretIn, cutAfterCaret, isAtEnd, isAtStart, isInList, moveToNextEditor } from './caret';
import { useEditor } from './EditorContext';
import { useEditedHtml } from './useEditedHtml';

const transfers = cleanTransfers(sanitizeDocumentHtml);
const TYPING = /^(insertText|insertCompositionText|delete)/;

/** One block's text, edited in place. */
export function BlockEditor({ block }: { block: WritingBlock }) {
  const { id, kind, html } = block;
  const { placeholder } = WRITING_BLOCK_KINDS[kind];
  const editor = useEditor();
  const { area, read } = useEditedHtml(html, () => safeBlock(block).html);

  function report(group?: string): void {
    editor.change(id, { html: read() }, group);
  }

  function typed({ nativeEvent }: FormEvent): void {
    const { inputType } = nativeEvent as InputEvent;
    report(TYPING.test(inputType) ? `typing ${id}` : undefined);
  }

  function keyDown(event: KeyboardEvent<HTMLElement>): void {
    const { key, currentTarget, nativeEvent } = event;
    const isPlain = !event.shiftKey && !event.altKey && !event.ctrlKey && !event.metaKey;
    const caret = caretIn(currentTarget);
    if (!caret || !isPlain || nativeEvent.isComposing) return;
    if (key === 'Enter' && !isInList(currentTarget, caret)) {
      event.preventDefault();
      const rest = cutAfterCaret(currentTarget, caret);
      editor.split(id, [read(), rest]);
    } else if (key === 'Backspace' && isAtStart(currentTarget, caret)) {
      if (!isInList(currentTarget, caret) && editor.join(id, 'previous')) event.preventDefault();
    } else if (key === 'Delete' && isAtEnd(currentTarget, caret)) {
      if (editor.join(id, 'next')) event.preventDefault();
    } else if (key.startsWith('Arrow') && moveToNextEditor(editor.areas(), currentTarget, key))
      event.preventDefault();
  }

  async function addPicture(file: File): Promise<void> {
    const address = await pictureAddress(file);
    if (!address) return editor.session.say('That picture could not be read');
    const picture = Object.assign(document.createElement('img'), { src: address });
    picture.style.maxWidth = '100%';
    area.current?.append(picture);
    report();
  }

  /** Everything but a picture is text to insert. */
  const unlessPicture =
    <E extends { preventDefault(): void }>(
      pictureOf: (event: E) => File | undefined,
      insert: (event: E) => void,
    ) =>
    (event: E) => {
      const file = pictureOf(event);
      if (!file) return insert(event);
      event.preventDefault();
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
        onPaste={unlessPicture((event) => pastedPictureIn(event.clipboardData), transfers.onPaste)}
        onDrop={unlessPicture((event) => pictureIn(event.dataTransfer), transfers.onDrop)}
        onInput={typed}
        onFocus={() => editor.session.focusBlock(id)}
        onKeyDown={keyDown}
      />
      {isBlank(block) && (
        <span aria-hidden className={styles.placeholder}>
          {placeholder}
        </span>
      )}
    </div>
  );
}

/** What the block has of its own; the rest is the document's. */
function looksOf({ align, float, width = FLOAT_WIDTH, style }: WritingBlock): CSSProperties {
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
