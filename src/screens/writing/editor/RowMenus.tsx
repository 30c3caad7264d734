/*
 * Turns the question that a row has asked into the one menu or dialog that answers it. The parent
 * holds the question and passes it down with onClose, and the block is looked up in the document
 * by the question's id. Each menu writes one field of that block through the editor and then
 * closes.
 */
import { ListItemIcon, Menu, MenuItem } from '@mui/material';
import { type BlockKind, WRITING_BLOCK_KINDS } from '@/shared/documents/writing/choices';
import type { RowQuestion } from './BlockRow';
import { claimLabel, claimsOf, findBlock } from './blocks';
import { useDoc, useEditor } from './EditorContext';
import { KIND_ICONS } from './kindIcons';
import { LinkDialog } from './LinkDialog';
import { TrailDialog } from './TrailDialog';

/**
 * claimLabel trims the text and then cuts it, so a claim of 80 characters shows its first 52.
 */
const CLAIM_LENGTH = 52;
/**
 * Object.entries gives its keys as plain strings, and the cast makes them block kinds again for
 * KIND_ICONS and the change.
 */
const KINDS = Object.entries(WRITING_BLOCK_KINDS) as [
  BlockKind,
  { label: string; color: string },
][];

interface Props {
  question: RowQuestion | null;
  onClose(): void;
}

/** The menus and dialogs of all rows. */
export function RowMenus({ question, onClose }: Props) {
  // As a hook this must run on each draw, before any return, so findBlock is given null while
  // there is no question.
  const block = useDoc((doc) => findBlock(doc, question?.id ?? null));
  // This stands before the check for the block, because the trail can still be read and written on
  // after its block is gone.
  if (question?.about === 'trail') return <TrailDialog id={question.id} onClose={onClose} />;
  // The other menus have nothing to change once the block is deleted, so nothing is drawn then.
  if (!question || !block) return null;
  const props = { block, anchor: question.anchor, onClose };
  switch (question.about) {
    case 'kind':
      return <KindMenu {...props} />;
    case 'claim':
      return <ClaimMenu {...props} />;
    case 'link':
      return <LinkDialog {...props} />;
  }
}

interface MenuProps {
  block: NonNullable<ReturnType<typeof findBlock>>;
  anchor: HTMLElement;
  onClose(): void;
}

function KindMenu({ block, anchor, onClose }: MenuProps) {
  const editor = useEditor();
  return (
    <Menu open anchorEl={anchor} onClose={onClose}>
      {KINDS.map(([kind, { label, color }]) => {
        const Icon = KIND_ICONS[kind];
        return (
          <MenuItem
            key={kind}
            dense
            selected={kind === block.kind}
            onClick={() => {
              editor.change(block.id, { kind });
              onClose();
            }}
          >
            <ListItemIcon sx={{ color }}>
              <Icon fontSize="small" />
            </ListItemIcon>
            {label}
          </MenuItem>
        );
      })}
    </Menu>
  );
}

function ClaimMenu({ block, anchor, onClose }: MenuProps) {
  const editor = useEditor();
  const claims = useDoc(({ blocks }) => claimsOf(blocks));
  // Called while drawing, this makes the click handler for one choice; null takes the support
  // away.
  const choose = (supports: string | null) => () => {
    editor.change(block.id, { supports });
    onClose();
  };
  return (
    <Menu open anchorEl={anchor} onClose={onClose} data-no-autolink>
      <MenuItem dense selected={!block.supports} onClick={choose(null)}>
        <i>supports which claim?</i>
      </MenuItem>
      {claims.map((claim) => (
        <MenuItem
          key={claim.id}
          dense
          selected={claim.id === block.supports}
          onClick={choose(claim.id)}
        >
          {claimLabel(claim, CLAIM_LENGTH)}
        </MenuItem>
      ))}
    </Menu>
  );
}
