import { type MouseEvent, type ReactNode, useCallback, useRef, useState } from 'react';
import { renderLinkedText } from '@/shared/editor/linkedText';
import { LinkChildren, MarkdownBlock } from '@/shared/editor/MarkdownBlock';
import { MARGIN_NOTE_SCHEMA } from '@/utils/sanitizeHtml';
import { type RefPreview, RefPreviewCard } from '../refPreview/RefPreviewCard';

/** The note's Markdown or HTML, formatted and sanitised, with its references as links. */
export function MarginNoteText({ text }: { text: string }) {
  const [preview, setPreview] = useState<RefPreview>();
  const click = useRef<MouseEvent>(undefined);
  const linkRefs = useCallback(
    (children: ReactNode) =>
      renderLinkedText(children, [], null, null, (ref) =>
        setPreview({ ref, x: click.current?.clientX, y: click.current?.clientY }),
      ),
    [],
  );
  return (
    <LinkChildren value={linkRefs}>
      <div
        onClickCapture={(event) => {
          click.current = event;
        }}
      >
        <MarkdownBlock text={text} schema={MARGIN_NOTE_SCHEMA} />
      </div>
      {preview && <RefPreviewCard preview={preview} onClose={() => setPreview(undefined)} />}
    </LinkChildren>
  );
}
