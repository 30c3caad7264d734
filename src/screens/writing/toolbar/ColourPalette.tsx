/*
 * Offers a row of colours in a toolbar menu and applies the chosen one to the text as the value of
 * an edit command. Swatches passes a colour and not a click, so the handler that `choose` makes is
 * called at once.
 */
import type { ReactNode } from 'react';
import type { EditCommand } from '@/shared/editor/richTextEditing';
import { useEditor } from '../editor/EditorContext';
import { Swatches } from './Swatches';
import { ToolbarMenu } from './ToolbarMenu';

interface Props {
  label: string;
  icon: ReactNode;
  colours: readonly string[];
  command: EditCommand;
}

export function ColourPalette({ label, icon, colours, command }: Props) {
  const { formatting } = useEditor();
  return (
    <ToolbarMenu isPalette label={label} icon={icon}>
      {(choose) => (
        <Swatches
          label={label}
          colours={colours}
          onChoose={(value) => choose(() => formatting.format(command, value))()}
        />
      )}
    </ToolbarMenu>
  );
}
