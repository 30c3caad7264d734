/*
 * Reads a commentary page by page, with its contents beside the text or in a drawer. The document
 * that came with the navigation is loaded into a book, the book gives the list of pages, and an
 * index into that list decides what the text, the toolbar and the contents show. A scroll target
 * is looked up in the same list; a match picks the page, marks the passage and, after a delay,
 * scrolls to it. Page turns from keys, buttons and contents all go through one function that
 * checks the range.
 */
import { marks } from '@contract/marks';
import type { CommentaryDoc, ScrollTarget } from '@contract/screens/library';
import { isPlainObject } from '@core/isPlainObject';
import Button from '@mui/material/Button';
import Chip from '@mui/material/Chip';
import CircularProgress from '@mui/material/CircularProgress';
import Drawer from '@mui/material/Drawer';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { focusPassage } from '@/kit/focusPassage';
import { usePaneWidth } from '@/kit/paneWidth';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { scaledTextSize } from '@/kit/scaledTextSize';
import type { ScreenProps } from '@/kit/screenProps';
import { useSettled } from '@/kit/useSettled';
import { useTabTitle } from '@/kit/useTabTitle';
import { LIBRARY_CONTENT } from '@/shared/library/catalog';
import { useSectionKeys } from '../reader/model/useSectionKeys';
import styles from './CommentaryReader.module.css';
import { Contents, titleOfPage } from './Contents';
import { loadCommentary, pagesOf } from './loadCommentary';
import { PageParagraph } from './PageParagraph';
import { findTargetPage, type Jump, paragraphsOf, paragraphsToMark } from './pageText';
import { Toolbar } from './Toolbar';

const ARROWS = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };
/**
 * The passage is in the DOM only after the page found has been rendered, so the scroll waits this
 * long.
 */
const SCROLL_DELAY_MS = 500;
/** In a narrower pane the contents would leave no room to read. */
const SIDE_PANEL_FROM = 640;
const DRAWER = {
  paper: {
    sx: { width: '85%', maxWidth: 320, bgcolor: 'background.paper', color: 'text.primary' },
  },
};

export default function CommentaryReader({
  navigationData,
  panelTabId,
}: ScreenProps<'TEXT_VIEWER'>) {
  const { activeDoc: sent, scrollTarget } = navigationData ?? {};
  // Anything but a plain object counts as no document, and the notice below is shown in place of
  // the reader.
  const doc: CommentaryDoc | null = isPlainObject(sent) ? sent : null;
  const missing = useContentStatus()(LIBRARY_CONTENT);
  useTabTitle(panelTabId, doc?.title);
  // A document that brings its own pages can be read even while the library content is missing.
  if (doc && (!missing || pagesOf(doc).length > 0)) {
    return <Reader doc={doc} target={isPlainObject(scrollTarget) ? scrollTarget : null} />;
  }
  return (
    <div className="qm-notice">
      <h2>No commentary open</h2>
      <p>
        {doc
          ? missing
          : 'Open a commentary from the Library, or click a cited source from Search, the Timeline, or a lesson — it will open here.'}
      </p>
    </div>
  );
}

function Reader({ doc, target }: { doc: CommentaryDoc; target?: ScrollTarget | null }) {
  const root = useRef<HTMLDivElement>(null);
  const pane = useRef<HTMLDivElement>(null);
  // The promise is kept for as long as the document is the same object; without the memo every
  // render would start another load.
  const book = useSettled(useMemo(() => loadCommentary(doc), [doc]));
  const pages = useMemo(() => pagesOf(book), [book]);
  const width = usePaneWidth(root);
  // A width of 0 does not count as narrow. At 639 the contents move to the drawer, at 640 they
  // stand at the side.
  const isNarrow = usePhoneWidth() || (width > 0 && width < SIDE_PANEL_FROM);
  const [isSideOpen, setSideOpen] = useState(true);
  const [isDrawerOpen, setDrawerOpen] = useState(false);
  // Two flags are kept because the defaults differ: the side panel starts open, the drawer closed.
  // Crossing the width limit leaves both as they were.
  const showsContents = isNarrow ? isDrawerOpen : isSideOpen;
  const setShowsContents = isNarrow ? setDrawerOpen : setSideOpen;
  const [size, setSize] = useState(16);
  // The index is stored with the list it was chosen from, since it means nothing in another book.
  const [chosen, setChosen] = useState({ pages, index: 0 });
  const [jump, setJump] = useState<Jump & Pick<ScrollTarget, 'text' | 'matchedTerms'>>();

  // When another list arrives, the index falls back to 0 in the same render. With page 7 chosen in
  // the old book, the new one is never asked for its page 7.
  const index = chosen.pages === pages ? chosen.index : 0;
  // The count is at least 1, so before the pages arrive the toolbar reads "1 of 1" and both of its
  // page buttons are disabled.
  const [page, count] = [pages[index], Math.max(pages.length, 1)];

  function show(next: number): void {
    // The arrow keys are not disabled at the ends as the buttons are, so a step to -1 or past the
    // last page is dropped here.
    if (next < 0 || next >= count) return;
    setChosen({ pages, index: next });
    // The pane stays mounted from page to page and would otherwise keep the old scroll position.
    pane.current?.scrollTo?.(0, 0);
  }
  const turn = (delta: number) => show(index + delta);
  useSectionKeys(root, turn, ARROWS);

  // While the list is still empty no page is found and nothing happens; the effect runs again once
  // the pages have loaded.
  useEffect(() => {
    const found = target && findTargetPage(pages, target);
    if (!found) return;
    setChosen({ pages, index: found.pageIndex });
    setJump({ ...found, text: target.text, matchedTerms: target.matchedTerms });
    const timer = setTimeout(() => scrollToPassage(pane.current), SCROLL_DELAY_MS);
    // A new target or a new list cancels the waiting scroll and takes the old highlight away, so
    // neither reaches the wrong text.
    return () => {
      clearTimeout(timer);
      setJump(undefined);
    };
  }, [pages, target]);

  const paragraphs = useMemo(() => paragraphsOf(page), [page]);
  // Computed from the page on show. The set holds texts, not positions, so two equal paragraphs
  // are both marked.
  const marked = useMemo(() => paragraphsToMark(paragraphs, jump?.text), [paragraphs, jump]);
  const title = book?.title ?? doc.title;
  // A book read from XML has these under meta, one read from JSON may have them at the top, and
  // the document fills what both lack.
  const byline = [
    book?.meta?.author ?? book?.author ?? doc.author,
    book?.meta?.year ?? book?.year ?? doc.year,
  ];
  const contents = (
    <Contents
      title={title ?? 'Loading...'}
      byline={byline.filter(Boolean).join('  ·  ')}
      pages={pages}
      current={index}
      jumped={jump?.pageIndex}
      onChoose={(next) => {
        show(next);
        // Choosing the page that was jumped to keeps the highlight; choosing another one drops it.
        if (next !== jump?.pageIndex) setJump(undefined);
        setDrawerOpen(false);
      }}
    />
  );

  return (
    <div ref={root} className={styles.screen} {...{ [marks.noAutolink]: '1' }}>
      {isNarrow ? (
        <Drawer
          open={showsContents}
          container={() => root.current}
          disableEnforceFocus
          onClose={() => setShowsContents(false)}
          slotProps={DRAWER}
        >
          {contents}
        </Drawer>
      ) : (
        <div className={styles.side} inert={!showsContents}>
          {contents}
        </div>
      )}
      <div className={styles.main}>
        <Toolbar
          title={title}
          index={index}
          count={count}
          size={size}
          showsContents={showsContents}
          onTurn={turn}
          onSize={setSize}
          onToggleContents={() => setShowsContents(!showsContents)}
        />
        {jump && (
          <div role="status" className={styles.jump}>
            {`Jumped to matching passage — ${Math.round(jump.score * 100)}% match`}
            <Chip
              size="small"
              label="Clear highlight"
              onClick={() => setJump(undefined)}
              onDelete={() => setJump(undefined)}
            />
          </div>
        )}
        <div ref={pane} className={styles.pane}>
          {book ? (
            <article style={{ fontSize: scaledTextSize(size) }}>
              <div
                className={styles.label}
              >{`TEXT ${index + 1} of ${count}${page?.title ? ` — ${page.title}` : ''}`}</div>
              <h2 style={{ fontSize: scaledTextSize(size + 8) }}>{page?.title}</h2>
              {[...paragraphs.entries()].map(([at, text]) => (
                <PageParagraph
                  key={`${index} ${at}`}
                  text={text}
                  highlight={marked.has(text) ? jump?.text : undefined}
                  terms={jump?.matchedTerms}
                />
              ))}
              <div className={styles.turn}>
                <Button disabled={index === 0} onClick={() => turn(-1)}>
                  Previous
                </Button>
                {titleOfPage(page, index)}
                <Button disabled={index === count - 1} onClick={() => turn(1)}>
                  Next
                </Button>
              </div>
              <div className={styles.ornament}>· end of book ·</div>
            </article>
          ) : (
            <div className="qm-notice">
              <CircularProgress aria-label="Loading" />
            </div>
          )}
        </div>
      </div>
    </div>
  );
}

function scrollToPassage(pane: HTMLElement | null): void {
  // PageParagraph puts data-passage on the passage it frames. Several paragraphs may have one, and
  // the last is taken; with none, the pane goes to the top.
  const passage = [...(pane?.querySelectorAll<HTMLElement>('[data-passage]') ?? [])].at(-1);
  if (passage) {
    passage.scrollIntoView?.({ block: 'center', behavior: 'smooth' });
    focusPassage(passage);
  } else pane?.scrollTo?.(0, 0);
}
