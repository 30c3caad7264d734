/*
 * Draws the head of the lexicon with the name of the word, a way back and a button to Word Study.
 * With a slot these go through a portal into that element, and without one they stand in a
 * ScreenHead under its own title.
 */
import type { WordKey } from '@core/text/wordLanguage';
import BackIcon from '@mui/icons-material/ArrowBack';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { createPortal } from 'react-dom';
import { canOpenScreen } from '@/kit/openable';
import { ScreenHead } from '@/kit/ScreenHead';
import { useWordStudyOpener } from '@/shared/words/openWordStudy';
import styles from './LexiconPane.module.css';

interface Props {
  word?: WordKey;
  slot?: Element | null;
  onBack?: () => void;
}

export function LexiconHeader({ word, slot, onBack }: Props) {
  const studyWord = useWordStudyOpener();
  // An empty lemma also gives way to the Strong's number. With no word at all, the slot shows no
  // name and the ScreenHead shows its hint.
  const name = word?.lemma || word?.strongs;

  const back = onBack && (
    <Tooltip title="Back to the previous word">
      <IconButton size="small" aria-label="Back to the previous word" onClick={onBack}>
        <BackIcon fontSize="small" />
      </IconButton>
    </Tooltip>
  );
  // Left out for a word without a language, and where Word Study cannot be opened.
  const study = word?.lang && canOpenScreen('WORD STUDY') && (
    <Button
      size="small"
      variant="outlined"
      data-testid="lexicon-word-study"
      title={`Study ${name} in Word Study`}
      onClick={() => studyWord({ strong: word.strongs, lemma: word.lemma, lang: word.lang })}
    >
      Word Study
    </Button>
  );

  // A slot that is null takes the path below, since a portal needs an element to draw into.
  if (slot) {
    return createPortal(
      <div className={styles.slotted}>
        <span data-testid="lexicon-pane-word" dir="auto">
          {name && `· ${name}`}
        </span>
        {back}
        {study}
      </div>,
      slot,
    );
  }
  // The bdi here, like dir="auto" above, lets a Hebrew name run from right to left without
  // disturbing the text around it.
  return (
    <ScreenHead
      title="Lexicon"
      back={back}
      note={<bdi>{name ?? 'Click a word to look it up'}</bdi>}
    >
      {study}
    </ScreenHead>
  );
}
