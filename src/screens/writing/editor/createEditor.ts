import { createRef, type RefObject } from 'react';
import { flushSync } from 'react-dom';
import { type Alignment, bringIntoView } from '@/kit/bringIntoView';
import type { BlockKind } from '@/shared/documents/writing/choices';
import {
  newWritingBlock,
  type WritingBlock,
  type WritingDoc,
  withRemoved,
} from '@/shared/documents/writing/document';
import { endOfChange, placeCaret } from '@/utils/caret';
import { createObservable } from '@/utils/observable';
import type { Carets } from '@/utils/undoHistory';
import type { WritingSession } from '../documents/writingSession';
import { insertParts } from '../paste/insertParts';
import type { Pasted } from '../paste/pastedParts';
import { takeInPictures } from '../paste/takeInPictures';
import { createFormatting } from '../toolbar/formatting';
import type { BlankWords } from './blanks';
import {
  changeBlock,
  type Display,
  findBlock,
  insertAfter,
  isEmpty,
  joinBlocks,
  kindToAdd,
  shownBlocks,
  splitBlock,
} from './blocks';
import { lettersOf } from './caret';

/** How a document opens. */
const TO_WRITE: Display = { view: 'manuscript', mode: 'write' };

export type Editor = ReturnType<typeof createEditor>;

/** What can be done to the blocks on the screen, and where the caret goes for it. */
export function createEditor(session: WritingSession, root: RefObject<HTMLElement | null>) {
  const display = createObservable<Display>(TO_WRITE);
  const currentDoc = () => session.state.get().open.doc;
  let scroller: HTMLElement | null = null;
  /** A row for each block on the screen, told of its own changes alone: each letter changes one. */
  const rows = new Map<string, () => void>();
  let known = currentDoc().blocks;

  session.state.subscribe(() => {
    const { blocks } = currentDoc();
    if (blocks === known) return;
    const before = new Set(known);
    known = blocks;
    for (const block of blocks) if (!before.has(block)) rows.get(block.id)?.();
  });

  function watchBlock(id: string, draw: () => void): () => void {
    rows.set(id, draw);
    return () => {
      if (rows.get(id) === draw) rows.delete(id);
    };
  }

  function areaOf(id: string): HTMLElement | null {
    return root.current?.querySelector(`[data-block-id="${CSS.escape(id)}"]`) ?? null;
  }

  function areas(): HTMLElement[] {
    return [...(root.current?.querySelectorAll<HTMLElement>('[data-block-id]') ?? [])];
  }

  function showFocusedBlock(align: Alignment): void {
    const area = areaOf(session.state.get().focusedBlock ?? '');
    if (scroller && area) bringIntoView(scroller, area, align);
  }

  /** What the blocks scroll in. Each new one shows first where the user was writing. */
  function attachScroller(element: HTMLElement | null): void {
    scroller = element;
    showFocusedBlock('middle');
  }

  function editThenFocus(doc: WritingDoc, id: string, offset: number, carets?: Carets): void {
    changeThenFocus(() => session.edit(() => doc, undefined, carets), id, offset);
  }

  /** The new text is on the screen when the caret goes there. */
  function changeThenFocus(change: () => void, id: string, offset: number): void {
    flushSync(change);
    const area = areaOf(id);
    if (area) placeCaret(area, offset);
  }

  /** Begins another document, at its title. */
  async function createDocument(): Promise<void> {
    await session.create();
    display.set(TO_WRITE);
    // The new title is on the screen when the caret goes there.
    flushSync(() => {});
    root.current?.querySelector<HTMLElement>('[aria-label="Title"]')?.focus();
  }

  function openDocument(id: string): void {
    session.open(id);
    display.set(TO_WRITE);
  }

  function change(
    id: string,
    changes: Partial<WritingBlock>,
    group?: string,
    carets?: Carets,
  ): void {
    session.edit((doc) => changeBlock(doc, id, changes), group, carets);
  }

  function split(id: string, parts: [html: string, rest: string]): void {
    const { doc, next } = splitBlock(currentDoc(), id, parts, display.get());
    editThenFocus(doc, next.id, 0);
  }

  /** Joins two blocks on the screen that follow each other. False when the second has to stay. */
  function join(id: string, other: 'previous' | 'next'): boolean {
    const doc = currentDoc();
    const shown = shownBlocks(doc.blocks, display.get());
    const at = shown.findIndex((block) => block.id === id) + (other === 'next' ? 1 : 0);
    const [before, block] = [shown[at - 1], shown[at]];
    const joined = before && block && joinBlocks(doc, before, block);
    if (!joined || joined === doc) return false;
    const joint = lettersOf(before.html).length;
    editThenFocus(joined, before.id, joint, other === 'next' ? [joint, joint] : undefined);
    return true;
  }

  /** The caret goes on in the block below, or else in the one above. */
  function remove(id: string): void {
    const shown = shownBlocks(currentDoc().blocks, display.get());
    const at = shown.findIndex((block) => block.id === id);
    const next = shown[at + 1] ?? shown[at - 1];
    changeThenFocus(() => session.deleteBlock(id), next?.id ?? id, 0);
  }

  /** The caret then stands after what was pasted. */
  function paste(
    block: WritingBlock,
    halves: [html: string, rest: string],
    pasted: Pasted,
    blanks: BlankWords[] = [],
  ): void {
    const { parts } = pasted;
    if (parts.length === 0) return;
    const paste = { block, halves, parts, display: display.get(), blanks };
    const { doc, last } = insertParts(currentDoc(), paste);
    editThenFocus(doc, last.id, lettersOf(last.html).length);
    void takeInPictures(session, pasted);
  }

  /** A title is one line, so a text that is pasted there begins the document. */
  function pasteAtTop(pasted: Pasted): void {
    const [first] = currentDoc().blocks;
    if (first) paste(first, ['', first.html], pasted);
  }

  /** From the title into the text. What is written there is no part of a quotation that begins it. */
  function goToText(): void {
    const doc = currentDoc();
    const [first] = shownBlocks(doc.blocks, display.get());
    const area = first && areaOf(first.id);
    if (!area) return;
    if (isEmpty(first) || first.kind === 'heading' || first.kind === 'paragraph') {
      placeCaret(area, 0);
      return;
    }
    const added = newWritingBlock(kindToAdd(display.get()));
    const blocks = doc.blocks.toSpliced(doc.blocks.indexOf(first), 0, added);
    editThenFocus({ ...doc, blocks }, added.id, 0);
  }

  /** Where the user was writing last, when the caret stands nowhere. */
  function pasteBelow(pasted: Pasted): void {
    const doc = currentDoc();
    const block = findBlock(doc, session.state.get().focusedBlock) ?? doc.blocks.at(-1);
    if (block) paste(block, [block.html, ''], pasted);
  }

  function write(kind: BlockKind, after: string | null): void {
    const added = newWritingBlock(kind);
    editThenFocus(insertAfter(currentDoc(), after, added), added.id, 0);
  }

  /** A first blank block gives way to it. */
  function insert(block: WritingBlock): void {
    const { focusedBlock } = session.state.get();
    flushSync(() =>
      session.edit((doc) => {
        const [only, ...others] = doc.blocks;
        return only && others.length === 0 && isEmpty(only)
          ? { ...withRemoved(doc, [only.id]), blocks: [block] }
          : insertAfter(doc, focusedBlock, block);
      }),
    );
    session.focusBlock(block.id);
    showFocusedBlock('nearest');
  }

  /**
   * The caret goes to what has changed, or to where a block has gone or was parted in two. False when
   * nothing has changed.
   */
  const move = (direction: 'undo' | 'redo') => () => {
    const before = currentDoc();
    const caret = flushSync(session[direction]);
    const doc = currentDoc();
    if (doc === before) return false;
    const removedAt = before.blocks.findIndex(({ id }) => !findBlock(doc, id));
    const changed =
      doc.blocks.find(({ id, html }) => findBlock(before, id)?.html !== html) ??
      (removedAt >= 0 ? doc.blocks[Math.max(0, removedAt - 1)] : undefined);
    const area = changed && areaOf(changed.id);
    if (!area) return true;
    const wasThere = findBlock(before, changed.id);
    const next = doc.blocks[doc.blocks.indexOf(changed) + 1];
    const secondHalf = wasThere && next && !findBlock(before, next.id) && areaOf(next.id);
    const [old, text] = [lettersOf(wasThere?.html ?? ''), lettersOf(changed.html)];
    const isJoined = removedAt >= 0 && text.startsWith(old);
    if (caret === undefined && secondHalf) placeCaret(secondHalf, 0);
    else placeCaret(area, caret ?? (isJoined ? old.length : endOfChange(old, text)));
    return true;
  };

  return {
    createDocument,
    openDocument,
    session,
    display,
    /** The page that stands in place of the text, such as a handout. */
    displayed: createRef<HTMLDivElement>(),
    formatting: createFormatting(root, session.focusBlock),
    areas,
    watchBlock,
    attachScroller,
    change,
    split,
    join,
    paste,
    pasteAtTop,
    goToText,
    pasteBelow,
    write,
    insert,
    addAfter: (id: string) => write(kindToAdd(display.get()), id),
    remove,
    undo: move('undo'),
    redo: move('redo'),
  };
}
