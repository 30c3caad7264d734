/*
 * Renders one block of the document as a row: its editor, and once the row is whole, its buttons,
 * references and links. A row is given only an id and looks up the block through the editor
 * context, and its changes go back through that same context. Questions that need a menu or dialog
 * are not answered here but passed up through `onAsk` with the block's id and the button to open
 * at. The smaller components look up the other blocks that a claim or link points to by id, so
 * they show the labels of the current document.
 */
import type { SHEET_LINK_TYPES } from '@contract/studySheet';
import AddIcon from '@mui/icons-material/Add';
import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import WarningIcon from '@mui/icons-material/WarningAmber';
import { type CSSProperties, type MouseEvent, memo } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { htmlWithWriter } from '@/shared/documents/writing/byModel';
import { WRITING_BLOCK_KINDS } from '@/shared/documents/writing/choices';
import { FLOAT_WIDTH, type WritingBlock } from '@/shared/documents/writing/document';
import { refsOfBlock } from '@/shared/documents/writing/references';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { useSelected } from '@/utils/observable';
import { BlockEditor } from './BlockEditor';
import styles from './BlockRow.module.css';
import { blockLabel, claimLabel, findBlock, isBlank } from './blocks';
import { useBlock, useDoc, useEditor } from './EditorContext';
import { KIND_ICONS } from './kindIcons';
import { openReference } from './openReference';

const CLAIM_LENGTH = 52;

/** What a row leaves to the menus and dialogs that all rows share. */
export interface RowQuestion {
  about: 'kind' | 'claim' | 'link' | 'trail';
  id: string;
  /**
   * Filled from `currentTarget`, the button itself, since `target` may be the icon inside it that
   * was clicked.
   */
  anchor: HTMLElement;
}

interface Props {
  id: string;
  /** False while it is nothing but its text. */
  isWhole: boolean;
  /** A claim that nothing supports. */
  lacksEvidence: boolean;
  /**
   * Should be the same function from render to render: `memo` compares props by identity, so a new
   * one would render all rows again.
   */
  onAsk(question: RowQuestion): void;
}

/** Plain elements: a document has hundreds of rows. */
export const BlockRow = memo(function BlockRow({ id, isWhole, lacksEvidence, onAsk }: Props) {
  const block = useBlock(id);
  const editor = useEditor();
  // The lookup may find no block for the id. Both hooks stand above this return because React
  // needs the same hooks to run in each render.
  if (!block) return null;

  const { kind } = block;
  const { label, color } = WRITING_BLOCK_KINDS[kind];
  const Icon = KIND_ICONS[kind];
  // While `isWhole` is false the text can already be edited, and only the buttons and what stands
  // below are left out. `data-unsupported` becomes undefined instead of false, which drops the
  // attribute; React would write out “false”, and a selector for the bare attribute would still
  // match. The colour reaches the stylesheet as `--kind`, a custom property that `CSSProperties`
  // doesn't know, hence the cast.
  return (
    <div
      className={styles.row}
      data-kind={kind}
      data-unsupported={lacksEvidence || undefined}
      style={{ '--kind': color } as CSSProperties}
    >
      <div className={styles.content}>
        <BlockEditor block={block} />
        <div className={styles.below}>
          {isWhole && <BelowText block={block} lacksEvidence={lacksEvidence} onAsk={onAsk} />}
        </div>
      </div>
      {isWhole && (
        <>
          <button
            type="button"
            className={styles.kind}
            title={label}
            onClick={({ currentTarget }) => onAsk({ about: 'kind', id, anchor: currentTarget })}
          >
            <Icon fontSize="small" />
          </button>
          <button
            type="button"
            className={styles.tool}
            title="Add a block below"
            onClick={() => editor.addAfter(id)}
          >
            <AddIcon fontSize="small" />
          </button>
          <button
            type="button"
            className={styles.tool}
            title="Delete this block"
            onClick={() => editor.remove(id)}
          >
            <DeleteIcon fontSize="small" />
          </button>
        </>
      )}
    </div>
  );
});

interface BelowProps {
  block: WritingBlock;
  lacksEvidence: boolean;
  onAsk: Props['onAsk'];
}

/** What the block refers to and is linked with, and what can be done to it. */
function BelowText({ block, lacksEvidence, onAsk }: BelowProps) {
  const { id, kind, edges } = block;
  const editor = useEditor();
  // Makes the click handler for one question, so the claim, link and trail buttons differ only in
  // `about`.
  const ask =
    (about: RowQuestion['about']) =>
    ({ currentTarget }: MouseEvent<HTMLElement>) =>
      onAsk({ about, id, anchor: currentTarget });

  // A link is removed by its position, not by its type and target, because the same link may occur
  // twice: of the links A, B, B, removing the last leaves A, B. `toSpliced` returns a new array,
  // so the block's old `edges`, which an earlier state of the document may still hold, stay as
  // they were.
  return (
    <>
      {refsOfBlock(block).map((ref, i) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: a reference may stand there twice.
          key={i}
          type="button"
          className={styles.reference}
          onClick={() => openReference(ref)}
        >
          {ref.display}
        </button>
      ))}
      {kind === 'evidence' && <SupportedClaim block={block} onOpen={ask('claim')} />}
      {lacksEvidence && (
        <span className={styles.warning}>
          <WarningIcon fontSize="small" /> no evidence attached
        </span>
      )}
      {edges.map((link, i) => (
        <LinkLine
          // biome-ignore lint/suspicious/noArrayIndexKey: the same link may be made twice.
          key={i}
          {...link}
          onRemove={() => editor.change(id, { edges: edges.toSpliced(i, 1) })}
        />
      ))}
      <span className={styles.actions}>
        {kind === 'illustration' && <Placement block={block} />}
        <button type="button" onClick={ask('link')}>
          link
        </button>
        <button type="button" onClick={ask('trail')}>
          trail
        </button>
        {canOpenScreen('STUDY SHEETS') && (
          <button
            type="button"
            title="Add this block to a study sheet"
            disabled={isBlank(block)}
            onClick={() => addToSheet(block)}
          >
            sheet
          </button>
        )}
      </span>
    </>
  );
}

function SupportedClaim(props: {
  block: WritingBlock;
  onOpen(event: MouseEvent<HTMLElement>): void;
}) {
  // `supports` may name a block that is gone or has since become another kind. Both give null, and
  // the button then asks for a claim instead of showing one. The selector returns a string, which
  // compares equal as long as the label reads the same.
  const label = useDoc((doc) => {
    const claim = findBlock(doc, props.block.supports);
    return claim?.kind === 'claim' ? claimLabel(claim, CLAIM_LENGTH) : null;
  });
  return (
    <button type="button" aria-haspopup="menu" className={styles.claim} onClick={props.onOpen}>
      {label ?? <i>supports which claim?</i>}
    </button>
  );
}

/**
 * `type` and `to` come from spreading an entry of the block's `edges`, so their names must match
 * the fields stored there. `to` is the id of the block linked to.
 */
interface LinkProps {
  type: (typeof SHEET_LINK_TYPES)[number];
  to: string;
  onRemove(): void;
}

function LinkLine({ type, to, onRemove }: LinkProps) {
  const target = useDoc((doc) => blockLabel(findBlock(doc, to)));
  return (
    <span className={styles.link}>
      <b>{type}</b> → {target}{' '}
      <button type="button" aria-label={`Remove the link “${type}”`} onClick={onRemove}>
        ×
      </button>
    </span>
  );
}

/** How an illustration stands in the chart. */
function Placement({ block }: { block: WritingBlock }) {
  // These are the defaults for a block that was never placed: “panel” shows as pressed, and the
  // width is the one `looksOf` in the block editor falls back on. A width other than 25, 40 or 60
  // leaves all three width buttons unpressed.
  const { id, float = 'none', width = FLOAT_WIDTH } = block;
  const editor = useEditor();
  const isChart = useSelected(editor.display, ({ view }) => view === 'chart');
  // Placement is offered in the chart view only; the hooks above run in every view.
  if (!isChart) return null;
  // A width can be chosen while the block stands as a panel. It is stored, but the block editor
  // applies it only after one of the wrap buttons has set `float` to left or right.
  return (
    <>
      {(['none', 'left', 'right'] as const).map((side) => (
        <button
          key={side}
          type="button"
          aria-pressed={side === float}
          onClick={() => editor.change(id, { float: side })}
        >
          {side === 'none' ? 'panel' : `wrap ${side}`}
        </button>
      ))}
      {[25, 40, 60].map((percent) => (
        <button
          key={percent}
          type="button"
          aria-pressed={percent === width}
          onClick={() => editor.change(id, { width: percent })}
        >
          {percent}%
        </button>
      ))}
    </>
  );
}

function addToSheet(block: WritingBlock): void {
  const label = `Start Writing · ${WRITING_BLOCK_KINDS[block.kind].label}`;
  // The sheet is handed the block's HTML as it is at the click. `source` holds just a type and a
  // label with the block's kind, not its id, so it doesn't tell which block the text came from.
  requestAddToSheet({
    kind: 'text',
    html: htmlWithWriter(block),
    source: { type: 'writing', label },
  });
}
