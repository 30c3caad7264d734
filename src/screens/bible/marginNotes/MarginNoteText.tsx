import { type MouseEvent, type ReactNode, useCallback, useRef } from 'react';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { renderLinkedText } from '@/shared/editor/linkedText';
import { LinkChildren, MarkdownBlock } from '@/shared/editor/MarkdownBlock';
import { MARGIN_NOTE_SCHEMA } from '@/utils/sanitizeHtml';

/** The note's Markdown or HTML, formatted and sanitised, with its references as links. */
export function MarginNoteText({ text }: { text: string }) {
  const popup = useVersePopup();
  const click = useRef<MouseEvent>(undefined);
  const linkRefs = useCallback(
    (children: ReactNode) =>
      renderLinkedText(
        children,
        [],
        null,
        null,
        popup &&
          (({ book, chapter, verse }) => void popup.showPopup(book, chapter, verse, click.current)),
      ),
    [popup],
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
    </LinkChildren>
  );
}
