/*
 * Draws the note in the editor as Markdown and redraws it after pauses in typing. The text is cut
 * into blocks, of which the first `count` are drawn, and the count doubles until they all are.
 * Links and addresses reach `links` through context, resolved against the note's folder. A
 * requested heading is scrolled to once its block has been drawn.
 */
import {
  memo,
  type ReactNode,
  startTransition,
  useCallback,
  useDeferredValue,
  useEffect,
  useRef,
  useState,
} from 'react';
import { Picture, renderLinkedText } from '@/shared/editor/linkedText';
import { LinkChildren, MarkdownBlock, OpenAddress } from '@/shared/editor/MarkdownBlock';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { splitPath, toSyncPath } from '@/store/notes/noteNames';
import { notesFolderPath } from '@/store/notes/notesStore';
import { findNoteByTitle } from '@/store/noteText/findNote';
import { decodeAddress, notePathOf } from '@/store/noteText/noteLinks';
import { useSelected } from '@/utils/observable';
import { pageClass, pageStyle } from '../editor/pageStyle';
import { findHeading, headingKey } from '../model/headings';
import { useNotebook } from '../model/notebook';
import type { LinkActions } from '../model/useLinkActions';
import { splitBlocks } from './blocks';
import { NotePath, NotePicture } from './NotePicture';
import styles from './Preview.module.css';

const EMPTY = '*Start writing to see the preview here.*';
/** The preview waits for a pause in the typing, and the longer the more it has to draw again. */
const LEAST_DELAY_MS = 60;
/**
 * A longest block of 5000 characters adds 100 ms, making a wait of 160 ms.
 */
const LETTERS_A_MS = 50;
/** More than fit into the window. */
const FIRST_BLOCKS = 30;

export default function Preview({ path, links }: { path: string; links: LinkActions }) {
  const { editor, list, view } = useNotebook();
  const format = useSelected(editor.state, (it) => it.format);
  // Deferred, so that a changed file list does not hold up more urgent drawing.
  const files = useDeferredValue(useSelected(list.state, (it) => it.files));
  const books = useLibraryCatalog();
  const [blocks, setBlocks] = useState<string[]>([]);
  const [count, setCount] = useState(FIRST_BLOCKS);

  // A transition starts over whenever anything else in the window changes, and at the start of the
  // workbench much does: drawn in one, a long note would stay away for seconds.
  useEffect(() => {
    // For 100 blocks the count goes 30, 60, 120 and stops. It is not reset when the text changes,
    // so typing does not shorten what is drawn.
    if (count < blocks.length) startTransition(() => setCount(count * 2));
  }, [count, blocks]);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let delay = LEAST_DELAY_MS;
    function readBlocks(): string[] {
      const next = splitBlocks(editor.state.get().text || EMPTY);
      // `EMPTY` replaces an empty text, so there is at least one block and the maximum is finite.
      // The new delay applies from the next change on.
      delay = LEAST_DELAY_MS + Math.max(...next.map(({ length }) => length)) / LETTERS_A_MS;
      return next;
    }
    // The first read is outside a transition, so that the beginning of the note appears without
    // waiting.
    setBlocks(readBlocks());
    const stop = editor.state.subscribe(() => {
      // Each change cancels the pending redraw, so a burst of typing leads to one.
      clearTimeout(timer);
      timer = setTimeout(() => startTransition(() => setBlocks(readBlocks())), delay);
    });
    // Without clearing the timer, a pending redraw could still read from an editor that has been
    // replaced.
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [editor]);

  const heading = useSelected(view, (it) => it.heading);
  const root = useRef<HTMLDivElement>(null);
  // The heading request last dealt with. It is compared by identity, so later redraws do not
  // scroll again, while a new request for the same heading does.
  const reached = useRef<object | null>(null);

  // Those further down are drawn later.
  useEffect(() => {
    if (!heading || heading === reached.current || !root.current) return;
    const isWanted = ({ textContent }: Element) =>
      headingKey(textContent) === headingKey(heading.text);
    const found = [...root.current.querySelectorAll('h1, h2, h3, h4, h5, h6')].find(isWanted);
    const top = root.current.getBoundingClientRect().top;
    // Both positions are relative to the window, so their difference is how far to scroll within
    // the preview.
    if (found) root.current.scrollTop += found.getBoundingClientRect().top - top;
    // Also given up when all blocks are drawn and none matches. Until then the request stays open,
    // and the effect tries again as `count` grows.
    if (found || (blocks.length > 0 && count >= blocks.length)) reached.current = heading;
  }, [heading, blocks, count]);

  // Cuts off the slash at the end of the folder.
  const folder = splitPath(toSyncPath(path, notesFolderPath())).folder.slice(0, -1);

  // Kept stable between renders, because a new context value would redraw every block that uses
  // it.
  const linkChildren = useCallback(
    (children: ReactNode) =>
      renderLinkedText(
        children,
        files,
        (link) => links.openNote(link, files && findNoteByTitle(files, link, folder)),
        links.openTag,
        links.openPassage,
        links.openBook,
        books,
      ),
    [files, folder, links, books],
  );

  const openAddress = useCallback(
    (address: string) => {
      const target = notePathOf(address, folder);
      // Without a "#" the index is -1, so this decodes the whole address; `openPath` then gets an
      // empty heading instead.
      const heading = decodeAddress(address.slice(address.indexOf('#') + 1));
      if (target) links.openPath(target, address.includes('#') ? heading : '');
      const isHeading =
        address.startsWith('#') && findHeading(editor.state.get().text, heading) >= 0;
      if (isHeading) links.openHeading(heading);
      // True when the address was a note's or a heading in this one.
      return target !== null || isHeading;
    },
    [links, folder, editor],
  );

  return (
    <div
      ref={root}
      className={`${styles.preview} ${pageClass(format)}`}
      style={pageStyle(format)}
      data-theme={format.theme}
      data-testid="nt-preview"
    >
      <NotePath value={path}>
        <LinkChildren value={linkChildren}>
          <OpenAddress value={openAddress}>
            <Picture value={NotePicture}>
              <Blocks blocks={blocks} count={count} />
            </Picture>
          </OpenAddress>
        </LinkChildren>
      </NotePath>
    </div>
  );
}

/** Keyed by their text, so that a new paragraph leaves those after it alone. */
const Blocks = memo(function Blocks({ blocks, count }: { blocks: string[]; count: number }) {
  // Counts repeats to keep keys unique: three equal paragraphs "a" get the keys "a", "1 a" and "2
  // a".
  const seen = new Map<string, number>();
  return blocks.slice(0, count).map((text) => {
    const before = seen.get(text) ?? 0;
    seen.set(text, before + 1);
    return <MarkdownBlock key={before ? `${before} ${text}` : text} text={text} />;
  });
});
