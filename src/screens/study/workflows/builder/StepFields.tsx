/*
 * Shows the form for one step: title, instructions, answer placeholder and tool. The values come
 * straight from the `step` prop, and a change is sent through `update` as a partial step to be
 * written at `place`.
 */
import { TextField, type TextFieldProps } from '@mui/material';
import { TEXT_OF } from '@/kit/textUndo';
import { type StepPlace, updateStep } from '../store/editing';
import { type WorkflowStep, workflowLimits } from '../store/workflow';
import { change } from './builderState';
import type { Update } from './moving';
import { ToolBox } from './ToolBox';
import styles from './WorkflowBuilder.module.css';

interface Props {
  step: WorkflowStep;
  place: StepPlace;
  update: Update;
}

export function StepFields({ step, place, update }: Props) {
  // Takes the workflow from the state at the time of the update, so that quick changes in a row
  // build on each other. `place` must still point at the step being shown.
  function edit(changes: Partial<WorkflowStep>): void {
    update((state) => change(state, updateStep(state.workflow, place, changes)));
  }

  // One name picks the value, the property to change, the test id and the text key. The step id in
  // that key keeps equal fields of different steps apart.
  const field = (
    name: 'title' | 'instruction' | 'placeholder',
    maxLength: number,
    rest: TextFieldProps,
  ) => (
    <TextField
      fullWidth
      size="small"
      value={step[name]}
      onChange={({ target }) => edit({ [name]: target.value })}
      slotProps={{
        htmlInput: {
          maxLength,
          'data-testid': `wfb-step-${name}`,
          [TEXT_OF]: `${step.id} ${name}`,
        },
      }}
      {...rest}
    />
  );
  return (
    <div className={styles.fields} data-testid="wfb-step-fields">
      {field('title', workflowLimits.stepTitle, { required: true, label: 'Step title' })}
      {field('instruction', workflowLimits.instruction, {
        multiline: true,
        minRows: 3,
        label: 'Instructions',
        helperText: 'What to do in this step. Shown above the answer field.',
      })}
      {field('placeholder', workflowLimits.placeholder, {
        label: 'Answer placeholder',
        helperText: 'Grey hint text in the empty answer field (optional).',
      })}
      <ToolBox tool={step.tool} onChange={(tool) => edit({ tool })} />
    </div>
  );
}
