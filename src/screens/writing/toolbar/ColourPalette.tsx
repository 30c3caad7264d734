import { type ReactNode, useRef } from 'react';
import type { EditCommand } from '@/shared/editor/richTextEditing';
import { format, type SelectedText, selectAgain, selectedText } from './formatting';
import { Swatches } from './Swatches';
import { ToolbarMenu } from './ToolbarMenu';

interface Props {
  label: string;
  icon: ReactNode;
  colours: readonly string[];
  command: EditCommand;
}

/** Colours the words that were selected when it was opened, or else those it coloured last. */
export function ColourPalette({ label, icon, colours, command }: Props) {
  const target = useRef<SelectedText | null>(null);

  function colour(value: string): void {
    if (!target.current?.area.isConnected) return;
    selectAgain(target.current);
    format(command, value);
    target.current = selectedText();
  }

  return (
    <ToolbarMenu
      isPalette
      label={label}
      icon={icon}
      onOpen={() => {
        target.current = selectedText() ?? target.current;
      }}
    >
      {(choose) => (
        <Swatches
          label={label}
          colours={colours}
          onChoose={(value) => choose(() => colour(value))()}
        />
      )}
    </ToolbarMenu>
  );
}
