import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  TextField,
} from '@mui/material';
import { type FormEvent, useId, useState } from 'react';
import type { OfferUndo } from '@/kit/useUndo';
import { type ReadingPlan, updatePlan } from './readingPlans';

interface Props {
  plan: ReadingPlan;
  onClose(): void;
  offerUndo: OfferUndo;
}

/** Asks for the name and then, for a plan of the Bible, how many readings it shall have. */
export function EditPlanDialog({ plan, onClose, offerUndo }: Props) {
  const [title, setTitle] = useState<string | null>(null);
  const current = plan.divisions.length;

  function save(changes: { title: string; readings?: number }): void {
    const bringBack = updatePlan(plan.id, changes);
    if (changes.readings) offerUndo('Plan divided again', bringBack);
    onClose();
  }

  function onName(answer: string | null): void {
    if (answer === null) onClose();
    else if (plan.source.kind === 'bible') setTitle(answer);
    else save({ title: answer });
  }

  if (title === null) {
    return <Question key="name" text="Plan name" initial={plan.title} onAnswer={onName} />;
  }
  return (
    <Question
      key="readings"
      text={`How many readings? (leave as-is to keep the current ${current})`}
      initial={String(current)}
      onAnswer={(answer) => {
        const readings = Number(answer);
        save({ title, readings: readings > 0 && readings !== current ? readings : undefined });
      }}
    />
  );
}

interface QuestionProps {
  text: string;
  initial: string;
  /** Null when it was cancelled. */
  onAnswer(answer: string | null): void;
}

function Question({ text, initial, onAnswer }: QuestionProps) {
  const [answer, setAnswer] = useState(initial);
  const titleId = useId();
  const cancel = () => onAnswer(null);

  function submit(event: FormEvent): void {
    event.preventDefault();
    onAnswer(answer);
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={cancel} aria-labelledby={titleId}>
      <form onSubmit={submit} data-no-autolink>
        <DialogTitle id={titleId}>{text}</DialogTitle>
        <DialogContent>
          <TextField
            autoFocus
            fullWidth
            autoComplete="off"
            value={answer}
            onFocus={({ target }) => target.select()}
            onChange={({ target }) => setAnswer(target.value)}
            slotProps={{ htmlInput: { 'aria-labelledby': titleId } }}
          />
        </DialogContent>
        <DialogActions>
          <Button onClick={cancel}>Cancel</Button>
          <Button type="submit" variant="contained">
            OK
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  );
}
