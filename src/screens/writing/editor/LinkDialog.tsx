/*
 * Lets the writer tie one block to another with a single click that picks both the type of the
 * link and its target. Each type has a section with the same chips, one for each block that can be
 * linked. A click writes the new edge through the editor and then closes the dialog.
 */
import { SHEET_LINK_TYPES } from '@contract/studySheet';
import {
  Button,
  Chip,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  Stack,
  Typography,
} from '@mui/material';
import type { WritingBlock } from '@/shared/documents/writing/document';
import { blockLabel, isBlank } from './blocks';
import { useDoc, useEditor } from './EditorContext';

export function LinkDialog({ block, onClose }: { block: WritingBlock; onClose(): void }) {
  const editor = useEditor();
  const blocks = useDoc((doc) => doc.blocks);
  // The block itself is no target. isBlank looks at text alone, unlike isEmpty, so a picture does
  // not by itself get a block listed.
  const others = blocks.filter((other) => other.id !== block.id && !isBlank(other));
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>Link this block</DialogTitle>
      <DialogContent sx={{ pt: 0 }} data-no-autolink>
        A plain link says two blocks are related. A typed link says how.
        {SHEET_LINK_TYPES.map((type) => (
          <section key={type}>
            <Typography variant="subtitle2" component="h3" sx={{ mt: 1.5, mb: 0.5 }}>
              {type}
            </Typography>
            <Stack direction="row" useFlexGap sx={{ flexWrap: 'wrap', gap: 0.5 }}>
              {others.map((other) => (
                <Chip
                  key={other.id}
                  size="small"
                  label={blockLabel(other)}
                  onClick={() => {
                    // The list is written whole with the old edges first, so the links that the
                    // block already has are kept.
                    editor.change(block.id, { edges: [...block.edges, { type, to: other.id }] });
                    onClose();
                  }}
                />
              ))}
            </Stack>
          </section>
        ))}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Close</Button>
      </DialogActions>
    </Dialog>
  );
}
