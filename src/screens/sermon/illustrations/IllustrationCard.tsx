/*
 * Shows one illustration as a card with its category, text and tags, and offers buttons to open it
 * up, copy it or insert it. The card changes no stored data itself: it hands the whole
 * illustration to the callbacks of its parent, and draws the star, edit and delete buttons only
 * for callbacks it was given. Its own state is short-lived, namely whether it is expanded and what
 * the last insert or copy came to.
 */
import CheckIcon from '@mui/icons-material/Check';
import CopyIcon from '@mui/icons-material/ContentCopy';
import EditIcon from '@mui/icons-material/Edit';
import StarIcon from '@mui/icons-material/Star';
import StarBorderIcon from '@mui/icons-material/StarBorder';
import { Button, Chip, IconButton, Tooltip } from '@mui/material';
import { type CSSProperties, useEffect, useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { openScreen } from '@/kit/openScreen';
import { useBriefStatus } from '@/kit/useBriefStatus';
import type { Illustration } from '@/store/illustrations';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { categoryOf } from './categories';
import styles from './IllustrationCard.module.css';

const COPIED_MS = 2000;
/**
 * Holds for a collapsed card. With six tags it shows four and a “+2” chip; with four or fewer the
 * chip is absent.
 */
const TAGS_SHOWN = 4;

interface Props {
  illustration: Illustration;
  /** Tells whether it stands in the sermon now. */
  onInsert(illustration: Illustration): boolean;
  /**
   * Without it the card has no star at all, not a disabled one.
   */
  onToggleFavorite?(illustration: Illustration): void;
  /** Only the user's own can be changed. */
  onEdit?(illustration: Illustration): void;
  onDelete?(illustration: Illustration): void;
}

export function IllustrationCard({ illustration, onInsert, ...actions }: Props) {
  const { onToggleFavorite, onEdit, onDelete } = actions;
  const { title, content, source, tags, favorite, place } = illustration;
  const { shortLabel, icon: Icon, color } = categoryOf(illustration.category);
  const [status, showStatus] = useBriefStatus();
  // Governs both the shortened text and the tags, so one button opens and closes them together.
  const [isExpanded, setIsExpanded] = useState(false);
  const tagsShown = isExpanded ? tags : tags.slice(0, TAGS_SHOWN);

  // The category colour goes to the style sheet as a custom property, which CSSProperties does not
  // know, hence the cast. The insert button says “Inserted” only if onInsert returns true;
  // otherwise its label stays as it was.
  return (
    <article
      className={`qm-row ${styles.card}`}
      style={{ '--category': color } as CSSProperties}
      data-testid="illustration"
    >
      <header>
        <Icon />
        <h3>{title}</h3>
        {onToggleFavorite && (
          <IconButton
            size="small"
            aria-label="Favorite"
            aria-pressed={favorite}
            onClick={() => onToggleFavorite(illustration)}
          >
            {favorite ? <StarIcon className={styles.gold} /> : <StarBorderIcon />}
          </IconButton>
        )}
      </header>
      <div className={styles.source}>
        <Chip size="small" label={shortLabel} />
        {source && <i>{source}</i>}
      </div>
      <p className={isExpanded ? undefined : styles.short}>{content}</p>
      <div className={styles.tags}>
        {tagsShown.map((tag) => (
          <Chip key={tag} size="small" variant="outlined" label={tag} />
        ))}
        {tags.length > tagsShown.length && (
          <Chip size="small" variant="outlined" label={`+${tags.length - tagsShown.length}`} />
        )}
      </div>
      <footer>
        <Button size="small" onClick={() => setIsExpanded(!isExpanded)}>
          {isExpanded ? 'Show less' : 'Read more'}
        </Button>
        {place && (
          <Button size="small" onClick={() => openScreen('LIBRARY', place, 'newTab')}>
            Open book
          </Button>
        )}
        {onEdit && (
          <Tooltip title="Edit">
            <IconButton size="small" className="qm-row-tools" onClick={() => onEdit(illustration)}>
              <EditIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
        {onDelete && (
          <Tooltip title="Delete">
            <DeleteButton onClick={() => onDelete(illustration)} />
          </Tooltip>
        )}
        <CopyButton text={content} />
        <Button
          size="small"
          variant="outlined"
          className={styles.insert}
          onClick={() => onInsert(illustration) && showStatus('Inserted')}
        >
          {status || 'Insert'}
        </Button>
      </footer>
    </article>
  );
}

/**
 * Copies only the text it is given, which the card fills with the content, without title or
 * source.
 */
function CopyButton({ text }: { text: string }) {
  // The outcome is also the tooltip's text, and null brings back “Copy”.
  const [outcome, setOutcome] = useState<'Copied!' | typeof COPY_FAILED | null>(null);

  // A change from one outcome to the other clears the old timer first, so the new one gets its
  // full time. A second copy with the same outcome changes no state, and the first timer runs on.
  useEffect(() => {
    if (!outcome) return;
    const timer = setTimeout(() => setOutcome(null), COPIED_MS);
    return () => clearTimeout(timer);
  }, [outcome]);

  return (
    <Tooltip title={outcome ?? 'Copy'}>
      <IconButton
        size="small"
        onClick={async () => setOutcome((await copyToClipboard(text)) ? 'Copied!' : COPY_FAILED)}
      >
        {outcome === 'Copied!' ? <CheckIcon fontSize="small" /> : <CopyIcon fontSize="small" />}
      </IconButton>
    </Tooltip>
  );
}
