/*
 * Offers an analysis of the picked words once there are at least two of them. It starts as a chip
 * with their number, which expands into a panel listing the words and their grammatical pattern,
 * and from there a dialog searches for the same pattern elsewhere. The words belong to the caller,
 * who empties them through onClear; just the two open or closed states are kept here.
 */
import type { InterlinearWord } from '@contract/interlinear';
import { describePosTag, posTagOf } from '@core/morphology/posTags';
import CloseIcon from '@mui/icons-material/Close';
import CollapseIcon from '@mui/icons-material/ExpandMore';
import Button from '@mui/material/Button';
import Chip from '@mui/material/Chip';
import IconButton from '@mui/material/IconButton';
import Portal from '@mui/material/Portal';
import { useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { useTabVisible } from '@/kit/tabVisible';
import { PatternSearchDialog } from '@/shared/corpus/occurrences/PatternSearchDialog';
import { ReadAhead } from '@/shared/corpus/occurrences/ReadAhead';
import styles from './PhrasePanel.module.css';

interface Props {
  words: readonly InterlinearWord[];
  onClear(): void;
}

/** What several picked words have in common with other phrases. */
export function PhrasePanel({ words, onClear }: Props) {
  const [isExpanded, setExpanded] = useState(false);
  const [isSearching, setSearching] = useState(false);
  // One tag for each word, in the order the words are passed in. The same list is spelled out in
  // the panel and given to the search, so the two agree.
  const pattern = words.map(posTagOf);
  // The hook stands first in the condition so that it runs on every render; behind the test of the
  // length it would be skipped at times, which React does not allow. The tab has to be asked at
  // all because a Portal draws outside the tab's own elements and would not be hidden along with
  // them.
  if (!useTabVisible() || words.length < 2) return null;

  // Collapses as well as clears, because this component keeps its state while it draws nothing:
  // the next phrase would otherwise open straight into the panel. The chip can pass onClear
  // directly, as it is shown only when collapsed.
  function close() {
    onClear();
    setExpanded(false);
  }

  if (!isExpanded)
    return (
      <Portal>
        <Chip
          className={styles.chip}
          color="primary"
          label={`${words.length} words selected`}
          onClick={() => setExpanded(true)}
          onDelete={onClear}
        />
      </Portal>
    );
  return (
    <Portal>
      <section className={styles.panel} aria-label="Phrase Analysis">
        <header>
          <h2>
            <Emoji>📚</Emoji> Phrase Analysis
          </h2>
          <IconButton size="small" aria-label="Collapse" onClick={() => setExpanded(false)}>
            <CollapseIcon fontSize="small" />
          </IconButton>
          <IconButton size="small" aria-label="Close" onClick={close}>
            <CloseIcon fontSize="small" />
          </IconButton>
        </header>
        <ul>
          {words.map(({ t, g }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a phrase may hold one form twice
            <li key={index}>
              <span lang="grc">{t}</span>
              <small>{g}</small>
            </li>
          ))}
        </ul>
        <h3>GRAMMATICAL PATTERN</h3>
        <p>{pattern.map((tag) => describePosTag(tag).label).join(' → ')}</p>
        <Button variant="outlined" size="small" onClick={() => setSearching(true)}>
          Find Similar Patterns in NT →
        </Button>
        <ReadAhead />
        {isSearching && (
          <PatternSearchDialog
            open
            onClose={() => setSearching(false)}
            pattern={pattern}
            originalPhrase={words.map((word) => ({ word }))}
          />
        )}
      </section>
    </Portal>
  );
}
