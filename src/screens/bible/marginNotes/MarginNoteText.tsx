/*
 * Renders a note's text and turns its plain strings into links on the way. Strings pass first
 * through renderLinkedText and then through the search for bare references. A reference opens a
 * preview card where the click was, while a link to a note opens the notes screen or reports that
 * no such note exists.
 */
import { emit } from '@contract/events';
import { findRefsInContext } from '@core/bible/references/findRefsInContext';
import type { ScriptureRef } from '@core/bible/references/scriptureRef';
import { cutAtSpans, textOf } from '@core/text/spans';
import { Children, type MouseEvent, type ReactNode, useCallback, useRef, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { verseExists } from '@/scripture/verseCounts';
import { renderLinkedText } from '@/shared/editor/linkedText';
import { LinkChildren, MarkdownBlock } from '@/shared/editor/MarkdownBlock';
import { notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { findNoteByTitle, titleInLink } from '@/store/noteText/findNote';
import { asLink } from '@/utils/asLink';
import { inOrder } from '@/utils/inOrder';
import { MARGIN_NOTE_SCHEMA } from '@/utils/sanitizeHtml';
import { type RefPreview, RefPreviewCard } from '../refPreview/RefPreviewCard';
import '@/scripture/links/links.css';

/** The note's Markdown or HTML, formatted and sanitised, with its references as links. */
export function MarginNoteText({ text }: { text: string }) {
  const [preview, setPreview] = useState<RefPreview>();
  // Kept in a ref because a click alone needs no redraw. The capture handler below fills it before
  // the link's own handler runs, so open finds the position of the same click.
  const click = useRef<MouseEvent>(undefined);
  // The empty dependency list keeps one function for the life of the component; it relies on
  // nothing but the state setter and the ref, which stay the same too.
  const linkRefs = useCallback((children: ReactNode) => {
    const open: OpenRef = (ref) =>
      setPreview({ ref, x: click.current?.clientX, y: click.current?.clientY });
    return linkPlainRefs(renderLinkedText(children, null, openNote, null, open), open);
  }, []);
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

/**
 * Notes are listed at the time of the click, so one made since the text was drawn is found as
 * well.
 */
async function openNote(link: string): Promise<void> {
  const notes = await notesStore.listNotes(notesFolderPath());
  const note = findNoteByTitle(notes, link);
  if (note) openScreen('NOTES', { openNotePath: note.fullPath });
  else emit('qm-link-toast', { message: `There is no note “${titleInLink(link)}”.` });
}

type OpenRef = (ref: RefPreview['ref']) => void;

/** In the margin few people type the double brackets of a note's link. */
function linkPlainRefs(children: ReactNode, open: OpenRef): ReactNode {
  return Children.map(children, (child) => {
    // Elements, such as the links made in the step before, pass through untouched; only bare
    // strings are searched, so no link is put inside another.
    if (typeof child !== 'string') return child;
    const link = (found: ScriptureRef) => {
      const { book, chapter, verse } = found;
      // A reference without a verse gives NaN, which becomes null: chapter "3" alone ends as
      // chapter 3, verse null.
      const ref = { book, chapter: Number(chapter), verse: Number(verse) || null };
      return (
        <span className="scripture-link-bold" {...asLink(() => open(ref))}>
          {textOf(child, found)}
        </span>
      );
    };
    // The string is split around what was found: "see John 3:16 again" gives plain text, a
    // reference and plain text, and only the middle piece becomes a link.
    const pieces = cutAtSpans(child, findRefsInContext(child, null, { verseExists }));
    return inOrder(pieces.map((piece) => (typeof piece === 'string' ? piece : link(piece))));
  });
}
