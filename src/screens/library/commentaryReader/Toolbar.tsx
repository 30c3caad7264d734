/*
 * Draws the head of the reader: page buttons, text size and two buttons that toggle the contents.
 * It keeps no state of its own; what it shows comes from the props, and a press is reported
 * through a callback for the parent to act on.
 */
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import ContentsIcon from '@mui/icons-material/Toc';
import Button from '@mui/material/Button';
import ButtonGroup from '@mui/material/ButtonGroup';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { ScreenHead } from '@/kit/ScreenHead';
import styles from './CommentaryReader.module.css';

/**
 * The size stops at these ends: from 16, A- gives 14, then 12, and then stays at 12.
 */
const SIZE = { least: 12, most: 32, step: 2 };

interface Props {
  title?: string;
  /**
   * Counted from 0 and shown plus one. The last page is count - 1, so count must be at least 1 for
   * the next button to be disabled on an empty book.
   */
  index: number;
  count: number;
  size: number;
  showsContents: boolean;
  /**
   * Gets a step, -1 or 1, not a page number.
   */
  onTurn(delta: number): void;
  /**
   * Gets the new size itself, already held within the limits.
   */
  onSize(size: number): void;
  onToggleContents(): void;
}

export function Toolbar({
  title,
  index,
  count,
  size,
  showsContents,
  onTurn,
  onSize,
  onToggleContents,
}: Props) {
  return (
    <ScreenHead
      back={
        <Tooltip title={showsContents ? 'Hide contents' : 'Show table of contents'}>
          <IconButton size="small" onClick={onToggleContents}>
            <ContentsIcon />
          </IconButton>
        </Tooltip>
      }
      title={title}
    >
      <span className={styles.pages}>
        <IconButton
          size="small"
          aria-label="Previous page"
          disabled={index === 0}
          onClick={() => onTurn(-1)}
        >
          <PreviousIcon />
        </IconButton>
        {`${index + 1} of ${count}`}
        <IconButton
          size="small"
          aria-label="Next page"
          disabled={index === count - 1}
          onClick={() => onTurn(1)}
        >
          <NextIcon />
        </IconButton>
      </span>
      <ButtonGroup size="small">
        <Button onClick={() => onSize(Math.max(size - SIZE.step, SIZE.least))}>A-</Button>
        <Button disabled>{size}</Button>
        <Button onClick={() => onSize(Math.min(size + SIZE.step, SIZE.most))}>A+</Button>
      </ButtonGroup>
      <Button
        size="small"
        variant="outlined"
        aria-expanded={showsContents}
        onClick={onToggleContents}
      >
        TOC
      </Button>
    </ScreenHead>
  );
}
