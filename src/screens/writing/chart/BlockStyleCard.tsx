/*
 * Shows a folding card of layout and type choices for the focused block and writes each choice
 * back through the editor. The block is looked up in the document by the session's focused id, so
 * the card holds no copy, and a change comes back to it through the document. Wrap and width
 * appear for illustrations only. The isOpen prop sets the fold when it changes; in between, the
 * user can fold the card by its heading.
 */
import { Button, Chip, MenuItem, Paper, TextField, Typography } from '@mui/material';
import type { ReactNode } from 'react';
import {
  BLOCK_STYLE_SIZES,
  WRITING_BLOCK_KINDS,
  WRITING_FONTS,
  WRITING_TEXT_COLOURS,
} from '@/shared/documents/writing/choices';
import { FLOAT_WIDTH, type WritingBlock } from '@/shared/documents/writing/document';
import { useSelected } from '@/utils/observable';
import { printChart } from '../documents/SaveAsMenu';
import { findBlock } from '../editor/blocks';
import { useDoc, useEditor } from '../editor/EditorContext';
import { Swatches } from '../toolbar/Swatches';

/**
 * `as const` keeps each float a literal such as 'left', not a plain string, so that it fits the
 * block's field.
 */
const SIDES = [
  { float: 'left', label: 'left' },
  { float: 'none', label: 'panel' },
  { float: 'right', label: 'right' },
] as const;

/** How the block that was being written in looks in the printed chart. */
export function BlockStyleCard({ isOpen }: { isOpen: boolean }) {
  const editor = useEditor();
  const focused = useSelected(editor.session.state, ({ focusedBlock }) => focusedBlock);
  const block = useDoc((doc) => findBlock(doc, focused));
  // Without a focused block, or when its id is no longer in the document, there is nothing to
  // style. The hooks must all stay above this return.
  if (!block) return null;

  // The defaults are for display and are not written to the block: one without an align shows
  // 'left' as chosen, yet still has no align of its own.
  const { id, kind, float = 'none', width = FLOAT_WIDTH, align = 'left', style = {} } = block;
  // Returns a handler and changes nothing yet, so a chip can take the result as its onClick. The
  // typeface field and the swatches learn their value only in the event, and so call the result at
  // once with a second pair of brackets.
  const change = (changes: Partial<WritingBlock>) => () => editor.change(id, changes);
  // The style goes to the editor as one object, so the spread carries the other settings along.
  // With a font and size 18 set, choosing "auto" keeps the font and makes the size undefined,
  // which the card shows as "auto" again.
  const changeStyle = (changes: WritingBlock['style']) =>
    change({ style: { ...style, ...changes } });

  // The controls need a real value for "document default": '' in the typeface list and
  // 'transparent' among the swatches. Both are turned into undefined before they are stored, so
  // the block has no setting of its own.
  return (
    <Paper elevation={4} sx={{ position: 'absolute', right: 16, bottom: 16, width: 250, p: 1.5 }}>
      <details open={isOpen}>
        <Typography variant="subtitle2" component="summary" sx={{ py: 0.25, cursor: 'pointer' }}>
          CHART TOOLS — {WRITING_BLOCK_KINDS[kind].label}
        </Typography>
        {kind === 'illustration' && (
          <>
            <Choices label="TEXT WRAP">
              {SIDES.map((side) => (
                <Choice
                  key={side.float}
                  label={side.label}
                  isChosen={side.float === float}
                  onClick={change({ float: side.float })}
                />
              ))}
            </Choices>
            <Choices label="WIDTH">
              {[25, 40, 60, 100].map((percent) => (
                <Choice
                  key={percent}
                  label={`${percent}%`}
                  isChosen={percent === width}
                  onClick={change({ width: percent })}
                />
              ))}
            </Choices>
          </>
        )}
        <Choices label="TYPEFACE">
          <TextField
            select
            fullWidth
            size="small"
            value={style.font ?? ''}
            slotProps={{ select: { displayEmpty: true }, htmlInput: { 'aria-label': 'Typeface' } }}
            onChange={({ target }) => changeStyle({ font: target.value || undefined })()}
          >
            <MenuItem value="">
              <i>document default</i>
            </MenuItem>
            {WRITING_FONTS.map(({ label, stack }) => (
              <MenuItem key={label} value={stack} style={{ fontFamily: stack }}>
                {label}
              </MenuItem>
            ))}
          </TextField>
        </Choices>
        <Choices label="SIZE">
          <Choice label="auto" isChosen={!style.size} onClick={changeStyle({ size: undefined })} />
          {BLOCK_STYLE_SIZES.map((size) => (
            <Choice
              key={size}
              label={size}
              isChosen={size === style.size}
              onClick={changeStyle({ size })}
            />
          ))}
        </Choices>
        <Choices label="COLOUR">
          <Swatches
            label="Colour"
            colours={['transparent', ...WRITING_TEXT_COLOURS]}
            none="document default"
            chosen={style.color ?? 'transparent'}
            onChoose={(colour) =>
              changeStyle({ color: colour === 'transparent' ? undefined : colour })()
            }
          />
        </Choices>
        <Choices label="ALIGN">
          {(['left', 'center', 'right'] as const).map((side) => (
            <Choice
              key={side}
              label={side}
              isChosen={side === align}
              onClick={change({ align: side })}
            />
          ))}
        </Choices>
        <Button size="small" onClick={() => printChart(editor.session)}>
          Print the chart
        </Button>
      </details>
    </Paper>
  );
}

/**
 * The caption takes the full width of a wrapping row, which pushes the choices onto the line below
 * it.
 */
function Choices({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div style={{ display: 'flex', flexWrap: 'wrap', gap: 4, marginBottom: 8 }}>
      <Typography variant="caption" sx={{ width: '100%' }}>
        {label}
      </Typography>
      {children}
    </div>
  );
}

/**
 * Pressing a chosen chip sends the same value again and does not clear it. aria-pressed tells
 * screen readers what the colour shows.
 */
function Choice(props: { label: string | number; isChosen: boolean; onClick(): void }) {
  return (
    <Chip
      size="small"
      label={props.label}
      color={props.isChosen ? 'primary' : undefined}
      aria-pressed={props.isChosen}
      onClick={props.onClick}
    />
  );
}
