/*
 * Draws the header of a Word Study tab: history, title, save button, mode switch and tour link. It
 * keeps no state of its own; it reads the tab's state and hands each action back to the tab. The
 * English view lies over the word or search view, so `english.isOn` is tested ahead of `view` for
 * the title, the chosen mode and the tour.
 */
import { marks } from '@contract/marks';
import SaveIcon from '@mui/icons-material/BookmarkAddOutlined';
import SavedIcon from '@mui/icons-material/Check';
import IconButton from '@mui/material/IconButton';
import ToggleButton from '@mui/material/ToggleButton';
import ToggleButtonGroup from '@mui/material/ToggleButtonGroup';
import { ToolRow } from '@/kit/ToolRow';
import { TourLink } from '@/kit/tours/TourLink';
import { saveWordStudy } from '@/store/study/myStudySavers';
import { useMyStudySave } from '@/store/study/useMyStudySave';
import type { WordStudyPane } from '../panes/paneContext';
import type { StudiedWord } from '../word/WordView';
import type { StudyTab, StudyTabState } from './studyTab';
import { TabHistoryNav } from './TabHistoryNav';
import styles from './WordStudyHost.module.css';

interface Props {
  tab: StudyTab;
  state: StudyTabState;
  /** The place for the search view's own menu. */
  modeSlotRef(slot: Element | null): void;
}

/**
 * Used for the English view too; the search tour appears only while the search view is uncovered.
 */
const WORD_TOUR = {
  module: 'WORD STUDY',
  title:
    'One Greek or Hebrew word in depth: where Scripture uses it, its forms, family and company, and what our writers said of it',
} as const;
const SEARCH_TOUR = {
  module: 'MORPH SEARCH',
  title: 'Find every word of a form or a use, step by step',
} as const;

export function WordStudyHeader({ tab, state, modeSlotRef }: Props) {
  const { view, english, word, panes, history } = state;
  // A word known only by its Strong's number has no lemma, and gets the general title.
  const title = view === 'word' && word?.lemma ? word.lemma : 'Word Study';
  // The key of the save button changes with the word ('G25|' for a number without a lemma), so a
  // new button is mounted and the outcome of the last save is not carried over. An exclusive
  // toggle group reports null when the chosen button is clicked again, hence the test of `choice`.
  // The slot exists only in the uncovered search view, and its ref receives null when it goes.
  return (
    <header
      data-testid="ws-header"
      className={styles.header}
      {...{ [marks.moduleHeader]: '', [marks.headerFixed]: '', 'data-ws-keep-drawer': '' }}
    >
      <h2 className={styles.hidden}>Word Study</h2>
      <TabHistoryNav history={history} onStep={tab.step} onGo={tab.goTo} />
      <span data-testid="ws-hdr-title" className={styles.title}>
        <bdi>{english.isOn ? 'By English word' : title}</bdi>
      </span>
      <ToolRow>
        {view === 'word' && word && (
          <SaveButton
            key={`${word.strong ?? ''}|${word.lemma ?? ''}`}
            word={word}
            panes={panes.word}
          />
        )}
        <ToggleButtonGroup
          exclusive
          size="small"
          aria-label="Word Study mode"
          value={english.isOn ? 'english' : view}
          onChange={(_event, choice) => choice && tab.switchTo(choice)}
        >
          <ToggleButton value="word" data-testid="ws-mode-word">
            Word
          </ToggleButton>
          <ToggleButton value="search" data-testid="ws-mode-search">
            Search
          </ToggleButton>
          <ToggleButton value="english" data-testid="ws-mode-english" aria-label="By English word">
            <span className={styles.long}>By English word</span>
            <span className={styles.short}>English</span>
          </ToggleButton>
        </ToggleButtonGroup>
        {view === 'search' && !english.isOn && (
          <div
            ref={modeSlotRef}
            data-testid="ws-mode-slot"
            className={`qm-module-toolbar ${styles.slot}`}
          />
        )}
      </ToolRow>
      <TourLink
        tone="light"
        label="?"
        {...(view === 'search' && !english.isOn ? SEARCH_TOUR : WORD_TOUR)}
      />
    </header>
  );
}

function SaveButton({ word, panes }: { word: StudiedWord; panes: WordStudyPane[] }) {
  // Saves the word with the panes of the word view; the history and the scroll position are not
  // passed on.
  const { outcome, save } = useMyStudySave('the word study', () =>
    saveWordStudy({ word, tab: { view: 'word', panes } }),
  );
  // Looked up by outcome, so a further outcome of the hook needs its own text here.
  const title = {
    none: 'Save this word study to My Study',
    saved: 'Saved to My Study',
    failed: 'Could not save',
  }[outcome];
  return (
    <IconButton
      size="small"
      data-testid="ws-save"
      aria-label="Save to My Study"
      title={title}
      onClick={save}
    >
      {outcome === 'saved' ? <SavedIcon fontSize="small" /> : <SaveIcon fontSize="small" />}
    </IconButton>
  );
}
