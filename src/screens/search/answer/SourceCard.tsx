/*
 * Draws one source of a research answer as a card: a header with its number, label, book type and
 * actions, and below it the passage, which folds away. The parent decides whether the card is
 * open, and the card reports clicks through onToggle and onOpen. The number is also written to the
 * section's data-source attribute, by which the research view finds the card to scroll to. What
 * depends on a library passage, such as the type chip and the open button, is left out when none
 * was found.
 */
import { writerInBook } from '@core/citations/model';
import { joinPresent } from '@core/citations/pieces';
import CopyIcon from '@mui/icons-material/ContentCopy';
import ExpandIcon from '@mui/icons-material/ExpandMore';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { Chip, Collapse, IconButton, Tooltip } from '@mui/material';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { resolveBook } from '@/shared/library/catalog';
import { citedAs } from '@/shared/library/citations/citedAs';
import type { LibraryPassage } from '@/shared/search/backend/results';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { PassageChips } from '../library/PassageCard';
import { cleanPassageText, sourceLabel } from '../library/passageText';
import type { Source } from './ResearchAnswerView';
import styles from './ResearchAnswerView.module.css';

/**
 * The keys must match the bookType of a passage exactly; a type that is not listed gets
 * OTHER_COLORS.
 */
const BOOK_TYPE_COLORS: Record<string, [text: string, fill: string]> = {
  Periodical: ['#1565c0', '#e8f0fe'],
  Debate: ['#c62828', '#fdecea'],
  Lectureship: ['#e65100', '#fff4e5'],
  Sermon: ['#2e7d32', '#e8f5e9'],
  Commentary: ['#6a1b9a', '#f3e5f5'],
  Biography: ['#bf6c00', '#fff8e1'],
  Reference: ['#455a64', '#eceff1'],
  Treatise: ['#4527a0', '#ede7f6'],
  History: ['#00695c', '#e0f7fa'],
};
const OTHER_COLORS = ['#666666', '#f5f5f5'];

interface Props {
  source: Source;
  isExpanded: boolean;
  onToggle(): void;
  onOpen(passage: LibraryPassage): void;
}

export function SourceCard({ source, isExpanded, onToggle, onOpen }: Props) {
  const { index, passage, found } = source;
  const [copied, showCopied] = useBriefStatus();
  // The chip is drawn only for a passage with a type, so the fallback colours are seen just for
  // unlisted types.
  const [color, bgcolor] = BOOK_TYPE_COLORS[found?.bookType ?? ''] ?? OTHER_COLORS;

  async function copy(): Promise<void> {
    // Gives the cleaned passage in quotation marks, then a dash and the source line.
    const isCopied = await copyToClipboard(`"${cleanPassageText(passage)}" — ${source.source}`);
    // The button turns green by comparing the status with the same word "Copied", so the two must
    // change together.
    showCopied(isCopied ? 'Copied' : COPY_FAILED);
  }

  // The citation is built from whichever author citedAs passes in, set against the author of the
  // whole book. The passage is unmounted while the card is closed, so its text cannot be found on
  // the page until the card opens.
  return (
    <section
      className={styles.source}
      data-source={index}
      {...citedAs(source.author, (author) =>
        joinPresent([
          writerInBook(author, resolveBook(found?.bookId)?.author),
          source.documentTitle,
        ]),
      )}
    >
      <header>
        <span className={styles.badge}>{index}</span>
        <button type="button" aria-expanded={isExpanded} onClick={onToggle}>
          {sourceLabel(source, found)}
          <ExpandIcon />
        </button>
        {found?.bookType && <Chip size="small" label={found.bookType} sx={{ color, bgcolor }} />}
        <Tooltip title={copied || 'Copy citation'}>
          <IconButton
            size="small"
            aria-label="Copy citation"
            color={copied === 'Copied' ? 'success' : undefined}
            onClick={copy}
          >
            <CopyIcon fontSize="small" />
          </IconButton>
        </Tooltip>
        {found && (
          <Tooltip title="Open source at this passage">
            <IconButton
              size="small"
              aria-label="Open source at this passage"
              onClick={() => onOpen(found)}
            >
              <OpenIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
      </header>
      <Collapse in={isExpanded} unmountOnExit>
        <blockquote>{cleanPassageText(passage)}</blockquote>
        {found && <PassageChips {...found} />}
      </Collapse>
    </section>
  );
}
