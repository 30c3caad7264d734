import {
  memo,
  type ReactNode,
  startTransition,
  useCallback,
  useDeferredValue,
  useEffect,
  useState,
} from 'react';
import { renderLinkedText } from '@/shared/editor/linkedText';
import { LinkChildren, MarkdownBlock, Picture } from '@/shared/editor/MarkdownBlock';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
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

export default function Preview({ path, links }: { path: string; links: LinkActions }) {
  const { editor, list } = useNotebook();
  const format = useSelected(editor.state, (it) => it.format);
  const files = useDeferredValue(useSelected(list.state, (it) => it.files));
  const books = useLibraryCatalog();
  const [blocks, setBlocks] = useState<string[]>([]);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let delay = LEAST_DELAY_MS;
    function draw(): void {
      const next = splitBlocks(editor.state.get().text || EMPTY);
      delay = LEAST_DELAY_MS + Math.max(...next.map(({ length }) => length)) / LETTERS_A_MS;
      startTransition(() => setBlocks(next));
    }
    draw();
    const stop = editor.state.subscribe(() => {
      clearTimeout(timer);
      timer = setTimeout(draw, delay);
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
        files ?? [],
        links.openNote,
        links.openTag,
        links.openPassage,
        links.openBook,
        books,
      ),
    [files, links, books],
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
          <Picture value={NotePicture}>
            <Blocks blocks={blocks} />
          </Picture>
        </LinkChildren>
      </NotePath>
    </div>
  );
}

/** Keyed by their text, so that a new paragraph leaves those after it alone. */
const Blocks = memo(function Blocks({ blocks }: { blocks: string[] }) {
  const seen = new Map<string, number>();
  return blocks.map((text) => {
    const count = seen.get(text) ?? 0;
    seen.set(text, count + 1);
    return <MarkdownBlock key={count ? `${count} ${text}` : text} text={text} />;
  });
});
