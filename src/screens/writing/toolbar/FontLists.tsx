/*
 * Two toolbar menus that set the font and the size of the text. The font belongs to the whole
 * document, while a size goes to the title, the selected words or the document, depending on where
 * the caret is. Both show the current value on their button and mark it in the list.
 */
import { MenuItem } from '@mui/material';
import { WRITING_FONTS, WRITING_TEXT_SIZES } from '@/shared/documents/writing/choices';
import { useDoc, useEditor } from '../editor/EditorContext';
import { resizeText } from './formatting';
import { ToolbarMenu } from './ToolbarMenu';
import { useCaretSize } from './useCaretSize';

export function FontList() {
  const { session } = useEditor();
  const font = useDoc((doc) => doc.font);
  // A font stack that isn't in the list shows the plain word on the button, and no item is marked.
  const label = WRITING_FONTS.find(({ stack }) => stack === font)?.label ?? 'Font';
  return (
    <ToolbarMenu label="Font" text={label} font={font}>
      {(choose) =>
        WRITING_FONTS.map(({ label, stack }) => (
          <MenuItem
            key={label}
            dense
            selected={stack === font}
            style={{ fontFamily: stack }}
            onClick={choose(() => session.edit((doc) => ({ ...doc, font: stack })))}
          >
            {label}
          </MenuItem>
        ))
      }
    </ToolbarMenu>
  );
}

/** Sets the size of the selected words, of the title while that has the caret, or of all text. */
export function TextSizeList() {
  const { session, formatting } = useEditor();
  const documentSize = useDoc((doc) => doc.size);
  const { caret, follow, setSize: showSize } = useCaretSize();
  // The size at the caret wins; the size of the document stands in while none is known.
  const shown = caret.size ?? documentSize;

  // The title comes first, even if words are selected. A collapsed range is only a caret, so it
  // changes the size of the document, just as no selection does.
  function setSize(pixels: number): void {
    const selected = formatting.selected();
    showSize(pixels);
    if (caret.isInTitle) session.edit((doc) => ({ ...doc, titleSize: pixels }));
    else if (selected && !selected.range.collapsed) resizeText(selected, pixels);
    else session.edit((doc) => ({ ...doc, size: pixels }));
  }

  return (
    <ToolbarMenu label="Text size" testId="size-select" text={shown} onOpen={follow}>
      {(choose) =>
        WRITING_TEXT_SIZES.map((pixels) => (
          <MenuItem
            key={pixels}
            dense
            selected={pixels === shown}
            onClick={choose(() => setSize(pixels))}
          >
            {pixels}
          </MenuItem>
        ))
      }
    </ToolbarMenu>
  );
}
