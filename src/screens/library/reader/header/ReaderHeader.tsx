/*
 * Draws the reader's header: the ways back, the tools, the contents button, the title with its
 * byline, and the text size. The tools come from useTools as plain data, and the width of the
 * reader decides whether each becomes a button on its side or a row of the "More" menu. The header
 * changes nothing in the book itself; clicks go to the model, to a tool's run, or to the stored
 * font size.
 */
import { marks } from '@contract/marks';
import ListIcon from '@mui/icons-material/FormatListBulleted';
import MoreIcon from '@mui/icons-material/MoreHoriz';
import { Button, IconButton, Menu, MenuItem, Tooltip } from '@mui/material';
import { useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { ClampedTitle } from '@/shared/library/ClampedTitle';
import { useReader } from '../context';
import { LARGEST_TEXT, readerFontSize, SMALLEST_TEXT } from '../model/settings';
import type { ReaderModel } from '../model/useReaderModel';
import type { LibraryReaderProps } from '../props';
import { MatchStepper } from '../search/SearchResults';
import styles from './ReaderHeader.module.css';
import { type Tool, useTools } from './useTools';

/** In a narrower pane the title has a line of its own. */
const ROOM_FOR_TITLE = 480;

/**
 * Both ways back are optional. The button to the notes appears only with its handler, while the
 * one to the library always shows and does nothing without one.
 */
interface Props extends Pick<LibraryReaderProps, 'onBack' | 'onBackToNotes'> {
  model: ReaderModel;
}

export function ReaderHeader({ model, onBack, onBackToNotes }: Props) {
  const { book } = useReader();
  const { search, width, isCompact, isContentsOpen, setContentsOpen } = model;
  // The dialogs' state lives here rather than in the menu, so a dialog opened from a menu row
  // stays when the menu closes.
  const { tools, dialogs } = useTools(model);
  // A tool without a fromWidth always fits, and the limit itself is wide enough. At a width of 500
  // the night tool (470) keeps its button, while the tag and help tools (620) do not.
  const fits = ({ fromWidth = 0 }: Tool) => width >= fromWidth;
  // A tool without a side matches neither call, so it gets no button. The menu below filters by
  // the exact opposite, which puts each tool in one place and loses none; change both conditions
  // together.
  const buttons = (side: Tool['side']) =>
    tools
      .filter((tool) => tool.side === side && fits(tool))
      .map((tool) => <ToolButton key={tool.id} tool={tool} />);
  // Shared by the immersive title and the heading, so that the two cannot differ. The short title
  // is what shows, and the full one goes along with it.
  const title = {
    full: book.title,
    title: book.title,
    children: book.shortTitle || 'Untitled Volume',
  };

  return (
    <>
      <div className={`${styles.immersiveTitle} qm-lib-title qm-immersive-title`}>
        <ClampedTitle {...title} />
      </div>
      <header
        // Immersive mode hides toolbars, but a search needs its steppers.
        className={`${styles.header} ${search.results.length > 0 ? '' : 'qm-module-toolbar'}`}
        data-testid="reader-header"
        data-compact={isCompact || undefined}
        data-narrow={width < ROOM_FOR_TITLE || undefined}
        {...{ [marks.moduleHeader]: '', [marks.headerFixed]: '' }}
      >
        <div>
          <div className={styles.row}>
            {onBackToNotes && (
              <Button size="small" className={styles.toNotes} onClick={() => onBackToNotes()}>
                ← Notes
              </Button>
            )}
            <Button size="small" data-testid="reader-header-back" onClick={() => onBack?.()}>
              ← Library
            </Button>
          </div>
          <div className={styles.row} data-testid="reader-header-tools">
            {buttons('left')}
            <Button
              size="small"
              variant="contained"
              className={styles.contents}
              startIcon={<ListIcon />}
              aria-expanded={isContentsOpen}
              onClick={() => setContentsOpen(!isContentsOpen)}
            >
              TOC
            </Button>
            <MoreMenu tools={tools.filter((tool) => !tool.side || !fits(tool))} />
          </div>
        </div>

        <div className={styles.middle}>
          <ClampedTitle
            component="h1"
            className={styles.title}
            data-testid="reader-header-title"
            {...title}
          />
          <div className={styles.byline}>
            <span className={styles.author} data-testid="reader-header-author">
              {book.meta.author ? `By ${book.meta.author}` : 'Quillmeridian Library'}
            </span>
            <MatchStepper search={search} />
          </div>
        </div>

        <div className={`${styles.row} ${styles.right}`} data-testid="reader-header-right">
          <TextSize />
          {buttons('right')}
        </div>
      </header>
      {dialogs}
    </>
  );
}

/**
 * The accessible name stays the plain name even where the tooltip says more. When isOn is
 * undefined, React leaves aria-pressed out, and the button is not announced as a toggle.
 */
function ToolButton({ tool }: { tool: Tool }) {
  const { name, tooltip = name, icon, isOn, run } = tool;
  return (
    <Tooltip title={tooltip}>
      <IconButton
        size="small"
        color={isOn ? 'primary' : 'default'}
        aria-label={name}
        aria-pressed={isOn}
        onClick={run}
      >
        {icon}
      </IconButton>
    </Tooltip>
  );
}

/**
 * The caller has already chosen the tools, so every one given here becomes a row, in the same
 * order.
 */
function MoreMenu({ tools }: { tools: Tool[] }) {
  // Serves as both the open flag and the place: the menu is open while there is a button to hang
  // it on.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const close = () => setAnchor(null);
  return (
    <>
      <Tooltip title="More (citation, RIS, BibTeX, tools)">
        <IconButton
          size="small"
          className={styles.more}
          aria-label="More reader tools"
          aria-haspopup="menu"
          data-testid="reader-header-more"
          onClick={(event) => setAnchor(event.currentTarget)}
        >
          <MoreIcon fontSize="small" />
        </IconButton>
      </Tooltip>
      <Menu className={styles.menu} anchorEl={anchor} open={anchor !== null} onClose={close}>
        {tools.map((tool) => (
          <MenuItem
            key={tool.id}
            data-testid={`menu-${tool.id}`}
            onClick={() => closeThen(close, tool.run)}
          >
            <span aria-hidden className={styles.menuIcon}>
              {tool.icon}
            </span>
            {tool.menuLabel ?? tool.name}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}

/**
 * Shows the size from the reader's context but writes to the stored setting, so the number changes
 * only once the new size has come back through the context.
 */
function TextSize() {
  const { fontSize } = useReader();
  // Works from the size that update hands in, not from the one last rendered. At either limit a
  // further click leaves the size as it is.
  const change = (by: number) =>
    readerFontSize.update((size) => Math.min(Math.max(size + by, SMALLEST_TEXT), LARGEST_TEXT));
  return (
    <span className={styles.textSize}>
      <IconButton size="small" title="Smaller text" onClick={() => change(-1)}>
        <span aria-hidden="true">A−</span>
      </IconButton>
      {fontSize}
      <IconButton size="small" title="Larger text" onClick={() => change(1)}>
        <span aria-hidden="true">A+</span>
      </IconButton>
    </span>
  );
}
