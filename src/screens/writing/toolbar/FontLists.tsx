import { MenuItem } from '@mui/material';
import { useRef } from 'react';
import { WRITING_FONTS, WRITING_TEXT_SIZES } from '@/shared/documents/writing/choices';
import { useDoc, useEditor } from '../editor/EditorContext';
import { resizeText, type SelectedText, selectedText } from './formatting';
import { ToolbarMenu } from './ToolbarMenu';
import { readCaret, useCaretSize } from './useCaretSize';

export function FontList() {
  const { session } = useEditor();
  const font = useDoc((doc) => doc.font);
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
  const { session } = useEditor();
  const documentSize = useDoc((doc) => doc.size);
  const [caret, setCaret] = useCaretSize();
  const shown = caret.size ?? documentSize;
  const target = useRef<SelectedText | null>(null);

  function setSize(pixels: number): void {
    const selected = target.current;
    setCaret({ ...caret, size: pixels });
    if (caret.isInTitle) session.edit((doc) => ({ ...doc, titleSize: pixels }));
    else if (selected?.area.isConnected) resizeText(selected, pixels);
    else session.edit((doc) => ({ ...doc, size: pixels }));
  }

  return (
    <ToolbarMenu
      label="Text size"
      testId="size-select"
      text={shown}
      onOpen={() => {
        target.current = selectedText();
        setCaret(readCaret);
      }}
    >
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
