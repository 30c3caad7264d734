/*
 * Edits the optional tool of a step: which module it opens, the text of its button and, for
 * modules that take one, the passage to open at. The tool itself belongs to the caller and is
 * replaced as a whole through `onChange`, with undefined meaning no tool. Only the open picker and
 * the half-typed passage are kept here.
 */
import RemoveIcon from '@mui/icons-material/Close';
import { Button, IconButton, TextField } from '@mui/material';
import { useState } from 'react';
import { type StepTool, type ToolTarget, workflowLimits } from '../store/workflow';
import { formatPassage, lookupStudyTool, parsePassage, toolName } from '../tools';
import { ToolPicker } from './ToolPicker';
import styles from './WorkflowBuilder.module.css';

interface Props {
  tool?: StepTool;
  onChange(tool: StepTool | undefined): void;
}

/** What a step opens beside the worksheet. */
export function ToolBox({ tool, onChange }: Props) {
  const [isPicking, setPicking] = useState(false);

  // Null removes the tool. Choosing the module already set changes nothing, so its label and
  // passage survive; another module starts with an empty label and without the passage of the old
  // one.
  function pick(module: string | null): void {
    setPicking(false);
    if (!module) onChange(undefined);
    else if (module !== tool?.module) onChange({ module, label: '' });
  }

  return (
    <div className={`qm-headed ${styles.tool}`}>
      <strong>{tool ? toolName(tool.module) : 'Tool (optional)'}</strong>
      {!tool && (
        <p className={styles.hint}>
          A module this step opens beside the worksheet: the Bible, Word Study, the Library, Notes…
        </p>
      )}
      {tool && (
        <TextField
          fullWidth
          size="small"
          label="Button text"
          placeholder={`Open ${toolName(tool.module)}`}
          value={tool.label}
          onChange={({ target }) => onChange({ ...tool, label: target.value })}
          slotProps={{
            htmlInput: { maxLength: workflowLimits.label, 'data-testid': 'wfb-tool-label' },
          }}
        />
      )}
      {tool && lookupStudyTool(tool.module)?.passage && (
        <PassageField
          key={tool.module}
          target={tool.data}
          onChange={(data) => onChange({ ...tool, data })}
        />
      )}
      <div className={`qm-head-tools ${styles.stepTools}`}>
        <Button size="small" data-testid="wfb-step-tool" onClick={() => setPicking(true)}>
          {tool ? 'Change' : 'Add a tool'}
        </Button>
        {tool && (
          <IconButton
            size="small"
            title="Remove tool"
            aria-label="Remove tool"
            onClick={() => onChange(undefined)}
          >
            <RemoveIcon />
          </IconButton>
        )}
      </div>
      {isPicking && (
        <ToolPicker current={tool?.module} onPick={pick} onClose={() => setPicking(false)} />
      )}
    </div>
  );
}

interface PassageProps {
  target?: ToolTarget;
  onChange(target: ToolTarget | undefined): void;
}

/** Typed text is read when the field is left. */
function PassageField({ target, onChange }: PassageProps) {
  // Read from the target on mounting only. The key at the place of use mounts the field anew for
  // another module, which resets the text.
  const [text, setText] = useState(formatPassage(target));
  const [isUnread, setUnread] = useState(false);

  // Text that cannot be read shows the error and leaves the stored target as it was, while empty
  // text clears it. Comparing the formatted passages skips a change that makes no difference:
  // after Enter has applied the text, leaving the field does not report it again.
  function apply(): void {
    const read = parsePassage(text);
    setUnread(!read && !!text.trim());
    if ((read || !text.trim()) && formatPassage(read ?? undefined) !== formatPassage(target))
      onChange(read ?? undefined);
  }

  return (
    <TextField
      fullWidth
      size="small"
      label="Open at (optional)"
      placeholder="e.g. John 3:16"
      error={isUnread}
      helperText={
        isUnread ? 'Write a reference like Romans 8:28' : 'Empty: the passage the worksheet names'
      }
      value={text}
      onChange={({ target }) => {
        setText(target.value);
        // The error disappears with the next keystroke and is judged again on Enter or on leaving
        // the field.
        setUnread(false);
      }}
      onBlur={apply}
      onKeyDown={({ key }) => key === 'Enter' && apply()}
      slotProps={{ htmlInput: { 'data-testid': 'wfb-tool-passage' } }}
    />
  );
}
