import type { InterlinearWord } from '@contract/interlinear';
import CloseIcon from '@mui/icons-material/Close';
import CollapseIcon from '@mui/icons-material/ExpandMore';
import Chip from '@mui/material/Chip';
import IconButton from '@mui/material/IconButton';
import Portal from '@mui/material/Portal';
import { useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { useTabVisible } from '@/kit/tabVisible';
import styles from './PhrasePanel.module.css';
import { patternOf } from './picking';

interface Props {
  words: readonly InterlinearWord[];
  onClear(): void;
}

/** What several picked words have in common with other phrases. */
export function PhrasePanel({ words, onClear }: Props) {
  const [isExpanded, setExpanded] = useState(false);
  if (!useTabVisible() || words.length < 2) return null;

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
        <p>{patternOf(words)}</p>
      </section>
    </Portal>
  );
}
