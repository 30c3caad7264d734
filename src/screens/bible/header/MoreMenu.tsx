/*
 * Lists what has no button of its own in the header: the tour, the way back, night mode, the
 * default version, printing and help. Rows either close the menu and then act, or put another menu
 * in its place. What this app or pane cannot offer is left out; what merely has nothing to work on
 * at present is disabled.
 */
import { findBook } from '@core/bible/books';
import { versionLabel } from '@core/bible/versions';
import HistoryIcon from '@mui/icons-material/History';
import PrintIcon from '@mui/icons-material/Print';
import Divider from '@mui/material/Divider';
import { Emoji } from '@/kit/Emoji';
import { useNightMode } from '@/kit/nightMode';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { canPrint } from '@/kit/printing/printHtml';
import { startTour } from '@/kit/tours/startTour';
import { useBiblePreferences } from '@/scripture/preferences';
import { kvStore } from '@/store/kvStore';
import { useReader } from '../reader';
import type { MenuControls } from './Menus';
import { CheckRow, Row } from './menuRows';

/**
 * Key of the stored name of a screen. The row that leads back to the notes shows only while that
 * name is this screen's own, 'BIBLE TEXTS'.
 */
const SENT_BY_NOTES = 'qm_notes_sent_to';

export function MoreMenu({ close, open }: MenuControls) {
  const { reference, text, search, placeBefore, isLinked, inSplitScreen, actions } = useReader();
  const { preferredTranslation } = useBiblePreferences();
  const [isNight, setNightMode] = useNightMode();
  // Looked up on every render; without a result the row for going back is disabled.
  const previous = placeBefore();
  const hasNotes = canOpenScreen('NOTES');

  // The row cannot be clicked without a previous place, but the type still allows for none, hence
  // the test.
  function goBack(): void {
    close();
    if (previous) actions.goBack(previous);
  }

  // The stored name is removed on the way out. Otherwise the row would still be there the next
  // time this menu opens, when the reader may have come from elsewhere.
  function backToNotes(): void {
    close();
    kvStore.removeItem(SENT_BY_NOTES);
    openScreen('NOTES');
  }

  function toggleNightMode(): void {
    close();
    setNightMode(!isNight);
  }

  // Printing needs something on the page: an open search panel will do, even when the chapter's
  // text has no verses. The rows for the default version, printing and help call open without
  // close, because closing would clear the menu that they have just asked for.
  return (
    <>
      <Row
        data-testid="tour-link"
        onClick={() => {
          close();
          startTour('BIBLE TEXTS');
        }}
      >
        Tour
      </Row>
      <Row
        data-testid="bible-nav-back"
        icon={<HistoryIcon fontSize="inherit" />}
        disabled={!previous}
        onClick={goBack}
      >
        Back to the previous verse you visited
      </Row>
      {hasNotes && kvStore.getItem(SENT_BY_NOTES) === 'BIBLE TEXTS' && (
        <Row style={{ color: '#b45309' }} onClick={backToNotes}>
          ← Back to Notes
        </Row>
      )}
      {inSplitScreen && findBook(reference.book)?.testament === 'OT' && (
        <CheckRow checked={isLinked} onClick={actions.toggleLink}>
          {isLinked ? 'Linked to the language pane' : 'Unlinked from the language pane'}
        </CheckRow>
      )}
      <Divider component="li" />
      <Row icon={<Emoji>{isNight ? '☀️' : '🌙'}</Emoji>} onClick={toggleNightMode}>
        {isNight ? 'Light mode' : 'Dark mode'}
      </Row>
      <Row onClick={() => open('defaultVersion')}>
        Default Bible for the app: {versionLabel(preferredTranslation)}
        <small>Used by verse popups, search and new readers</small>
      </Row>
      {canPrint() && (
        <Row
          icon={<PrintIcon fontSize="inherit" />}
          disabled={!search.panel && text.verses.length === 0}
          onClick={() => open('print')}
        >
          Print or save as PDF…
        </Row>
      )}
      {hasNotes && (
        <Row icon="?" onClick={() => open('help')}>
          Help: notes and Scripture links
        </Row>
      )}
    </>
  );
}
