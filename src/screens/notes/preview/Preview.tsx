import {
  memo,
  type ReactNode,
  startTransition,
  useCallback,
  useDeferredValue,
  useEffect,
  useState,
} from 'react';
import { Picture, renderLinkedText } from '@/shared/editor/linkedText';
import { LinkChildren, MarkdownBlock, OpenAddress } from '@/shared/editor/MarkdownBlock';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { splitPath, toSyncPath } from '@/store/notes/noteNames';
import { notesFolderPath } from '@/store/notes/notesStore';
import { notePathOf } from '@/store/noteText/noteLinks';
import { useSelected } from '@/utils/observable';
import { pageClass, pageStyle } from '../editor/pageStyle';
import { useNotebook } from '../model/notebook';
import type { LinkActions } from '../model/useLinkActions';
import { splitBlocks } from './blocks';
import { NotePath, NotePicture } from './NotePicture';
import styles from './Preview.module.css';

const EMPTY = '*Start writing to see the preview here.*';
/** The preview waits for a pause in the typing, and the longer the more it has to draw again. */
const LEAST_DELAY_MS = 60;
const LETTERS_A_MS = 50;
/** More than fit into the window. */
const FIRST_BLOCKS = 30;

export default function Preview({ path, links }: { path: string; links: LinkActions }) {
  const { editor, list } = useNotebook();
  const format = useSelected(editor.state, (it) => it.format);
  const files = useDeferredValue(useSelected(list.state, (it) => it.files));
  const books = useLibraryCatalog();
  const [blocks, setBlocks] = useState<string[]>([]);
  const [count, setCount] = useState(FIRST_BLOCKS);

  // A transition starts over whenever anything else in the window changes, and at the start of the
  // workbench much does: drawn in one, a long note would stay away for seconds.
  useEffect(() => {
    if (count < blocks.length) startTransition(() => setCount(count * 2));
  }, [count, blocks]);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let delay = LEAST_DELAY_MS;
    function readBlocks(): string[] {
      const next = splitBlocks(editor.state.get().text || EMPTY);
      delay = LEAST_DELAY_MS + Math.max(...next.map(({ length }) => length)) / LETTERS_A_MS;
      return next;
    }
    setBlocks(readBlocks());
    const stop = editor.state.subscribe(() => {
      clearTimeout(timer);
      timer = setTimeout(() => startTransition(() => setBlocks(readBlocks())), delay);
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [editor]);

  const linkChildren = useCallback(
    (children: ReactNode) =>
      renderLinkedText(
        children,
        files,
        links.openNote,
        links.openTag,
        links.openPassage,
        links.openBook,
        books,
      ),
    [files, links, books],
  );

  const openAddress = useCallback(
    (address: string) => {
      const folder = splitPath(toSyncPath(path, notesFolderPath())).folder.slice(0, -1);
      const target = notePathOf(address, folder);
      if (target) links.openPath(target);
      return target !== null;
    },
    [links, path],
  );

  return (
    <div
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
  const seen = new Map<string, number>();
  return blocks.slice(0, count).map((text) => {
    const before = seen.get(text) ?? 0;
    seen.set(text, before + 1);
    return <MarkdownBlock key={before ? `${before} ${text}` : text} text={text} />;
  });
});
