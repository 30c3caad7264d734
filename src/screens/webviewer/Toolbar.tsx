/*
 * Draws the buttons and the address field above the page, and turns them into calls on the tab or
 * the parent. What the tab is doing is read from tab.state, which decides the enabled buttons and
 * whether one of them stops or reloads. The address field is uncontrolled: its text lives in the
 * DOM, and the effect and the field's own handlers write the url into it. The open panel belongs
 * to the parent, while the anchor of the cite menu is kept here.
 */
import BackIcon from '@mui/icons-material/ArrowBack';
import ForwardIcon from '@mui/icons-material/ArrowForward';
import CloseIcon from '@mui/icons-material/Close';
import CiteIcon from '@mui/icons-material/FormatQuote';
import HistoryIcon from '@mui/icons-material/History';
import OutsideIcon from '@mui/icons-material/OpenInNew';
import ReloadIcon from '@mui/icons-material/Refresh';
import StarIcon from '@mui/icons-material/Star';
import StarBorderIcon from '@mui/icons-material/StarBorder';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { type ReactNode, type RefObject, useEffect, useState } from 'react';
import { openInSystemBrowser } from '@/shared/web/openLink';
import { useSelected } from '@/utils/observable';
import { CiteMenu } from './CiteMenu';
import { useWebBookmarks } from './panels/useWebBookmarks';
import type { ViewerTab } from './viewerTab';
import type { SidePanel } from './WebViewerScreen';
import styles from './WebViewerScreen.module.css';

interface Props {
  tab: ViewerTab;
  /**
   * Comes from the screen, which also uses it to focus the field when the user leaves the page.
   */
  address: RefObject<HTMLInputElement | null>;
  panel: SidePanel;
  onPanel(panel: SidePanel): void;
  onOpen(typed: string): void;
  onNotice(text: string): void;
}

export function Toolbar({ tab, address, panel, onPanel, onOpen, onNotice }: Props) {
  const url = useSelected(tab.state, (it) => it.url);
  const loading = useSelected(tab.state, (it) => it.loading);
  const started = useSelected(tab.state, (it) => it.started);
  const canGoBack = useSelected(tab.state, (it) => it.canGoBack);
  const canGoForward = useSelected(tab.state, (it) => it.canGoForward);
  // The whole address must match, so the same page with another query string counts as not
  // bookmarked.
  const isBookmarked = useWebBookmarks().some((bookmark) => bookmark.url === url);
  // Serves as both the open flag and the position of the cite menu: the pressed button opens it
  // there, null closes it.
  const [citeButton, setCiteButton] = useState<HTMLElement | null>(null);
  // Citing and bookmarking need a started tab and an address. Reload is content with either, and
  // the system browser needs the address alone.
  const hasPage = started && url !== '';

  useEffect(() => {
    // While the user types, the page's address waits.
    const field = address.current;
    // A url that changes during typing, as on a redirect, would otherwise wipe the half-typed
    // text.
    if (field && document.activeElement !== field) field.value = url;
  }, [address, url]);

  return (
    <div className={styles.toolbar} role="toolbar" aria-label="Web Viewer">
      <ToolButton label="Back" disabled={!canGoBack} onClick={tab.back}>
        <BackIcon />
      </ToolButton>
      <ToolButton label="Forward" disabled={!canGoForward} onClick={tab.forward}>
        <ForwardIcon />
      </ToolButton>
      <ToolButton
        label={loading ? 'Stop' : 'Reload'}
        disabled={!started && !url}
        onClick={loading ? tab.stop : tab.reload}
      >
        {loading ? <CloseIcon /> : <ReloadIcon />}
      </ToolButton>
      <form
        onSubmit={(event) => {
          event.preventDefault();
          // Surrounding blanks are cut, and a field with nothing but blanks opens nothing.
          const typed = address.current?.value.trim();
          if (typed) onOpen(typed);
        }}
      >
        <input
          ref={address}
          data-testid="wv-address"
          aria-label="Address"
          placeholder="Address, or words to search for"
          autoComplete="off"
          spellCheck={false}
          enterKeyHint="go"
          onFocus={({ currentTarget }) => currentTarget.select()}
          onBlur={({ currentTarget }) => {
            // A field left empty gets the page's address back; half-typed text is kept.
            if (!currentTarget.value.trim()) currentTarget.value = url;
          }}
          onKeyDown={({ key, currentTarget }) => {
            // Escape drops what was typed and selects the restored address, so that the next key
            // replaces it.
            if (key !== 'Escape') return;
            currentTarget.value = url;
            currentTarget.select();
          }}
        />
      </form>
      <ToolButton
        label="Cite"
        title="Cite this page"
        testId="wv-cite"
        disabled={!hasPage}
        hasMenu
        onClick={setCiteButton}
      >
        <CiteIcon />
      </ToolButton>
      <ToolButton
        label="Bookmark"
        title={isBookmarked ? 'Bookmarked' : 'Bookmark'}
        testId="wv-bookmark"
        disabled={!hasPage}
        isOn={panel === 'bookmark'}
        onClick={() => onPanel('bookmark')}
      >
        {isBookmarked ? <StarIcon /> : <StarBorderIcon />}
      </ToolButton>
      <ToolButton
        label="Open in system browser"
        disabled={!url}
        onClick={() => openInSystemBrowser(url)}
      >
        <OutsideIcon />
      </ToolButton>
      <ToolButton
        label="History"
        testId="wv-history"
        isOn={panel === 'history'}
        onClick={() => onPanel('history')}
      >
        <HistoryIcon />
      </ToolButton>
      <CiteMenu
        tab={tab}
        anchor={citeButton}
        onClose={() => setCiteButton(null)}
        onNotice={onNotice}
      />
    </div>
  );
}

interface ToolButtonProps {
  label: string;
  title?: string;
  testId?: string;
  disabled?: boolean;
  /** Given when the button shows and hides a panel. */
  isOn?: boolean;
  hasMenu?: boolean;
  children: ReactNode;
  /**
   * Gets the button element itself, because the cite menu needs it as its anchor.
   */
  onClick(button: HTMLElement): void;
}

/**
 * A disabled button fires no pointer events, so the span around it takes them and the tooltip
 * still appears. With describeChild the title only describes the button and the label stays its
 * name: "Cite" is the name, "Cite this page" the description. Where isOn is not given,
 * aria-pressed is left out, so a plain button is not announced as a toggle.
 */
function ToolButton(props: ToolButtonProps) {
  const { label, title = label, testId, disabled, isOn, hasMenu, children, onClick } = props;
  return (
    <Tooltip title={title} describeChild>
      <span>
        <IconButton
          size="small"
          aria-label={label}
          aria-pressed={isOn}
          aria-haspopup={hasMenu ? 'menu' : undefined}
          color={isOn ? 'primary' : 'default'}
          data-testid={testId}
          disabled={disabled}
          onClick={({ currentTarget }) => onClick(currentTarget)}
        >
          {children}
        </IconButton>
      </span>
    </Tooltip>
  );
}
