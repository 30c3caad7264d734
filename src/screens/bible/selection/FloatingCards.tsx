/*
 * Chooses which card floats over the text: the toolbar for selected words, or else a delete card
 * for a highlight or mark that was clicked. The parent owns both and clears them through the two
 * close callbacks, while the ink color is kept here.
 */
import CloseIcon from '@mui/icons-material/Close';
import { useState } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import type { WordMarkColor } from '@/store/wordMarks';
import styles from './cards.module.css';
import { type CardAnchor, FloatingCard } from './FloatingCard';
import type { ReaderSelection } from './readSelection';
import { SelectionToolbar } from './SelectionToolbar';

/** A highlight or a mark that was clicked. */
export interface Deletable {
  anchor: CardAnchor;
  label: string;
  remove(): void;
}

interface Props {
  selected?: ReaderSelection;
  onCloseToolbar(): void;
  picked?: Deletable;
  onClosePicked(): void;
}

export default function FloatingCards({ selected, onCloseToolbar, picked, onClosePicked }: Props) {
  // Held here and not in the toolbar, which is unmounted between selections and would go back to
  // red.
  const [ink, setInk] = useState<WordMarkColor>('red');
  // A card in a hidden tab is unmounted, which also takes its key and mouse listeners off the
  // document.
  if (!useTabVisible()) return null;

  // A selection wins if something is picked as well.
  if (selected)
    return (
      <SelectionToolbar selected={selected} ink={ink} onInk={setInk} onClose={onCloseToolbar} />
    );
  return picked && <DeleteCard picked={picked} onClose={onClosePicked} />;
}

function DeleteCard({ picked, onClose }: { picked: Deletable; onClose(): void }) {
  function remove(): void {
    picked.remove();
    onClose();
  }

  return (
    <FloatingCard anchor={picked.anchor} label={picked.label} onClose={onClose}>
      <button type="button" className={styles.delete} onClick={remove}>
        Delete {picked.label}
      </button>
      <button type="button" className={styles.close} aria-label="Close" onClick={onClose}>
        <CloseIcon fontSize="inherit" />
      </button>
    </FloatingCard>
  );
}
