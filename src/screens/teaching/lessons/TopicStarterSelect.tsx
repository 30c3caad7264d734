/*
 * Offers the ready-made topics and hands the picked one to `onPick`; as its value stays empty, the
 * same topic can be picked twice in a row.
 */
import { MenuItem, TextField } from '@mui/material';
import { TOPIC_STARTERS, type TopicStarter } from './topicStarters';

/** Never shows a choice: it fills in fields, which the teacher then changes. */
export function TopicStarterSelect({ onPick }: { onPick(starter: TopicStarter): void }) {
  return (
    <TextField
      select
      fullWidth
      size="small"
      label="Start from a topic"
      helperText="Once you have written something, it fills the empty fields only"
      data-testid="topic-starter"
      value=""
      onChange={({ target }) => {
        // The menu gives back only an id. One that belongs to no topic is passed over without a
        // call.
        const starter = TOPIC_STARTERS.find(({ id }) => id === target.value);
        if (starter) onPick(starter);
      }}
    >
      {TOPIC_STARTERS.map(({ id, title }) => (
        <MenuItem key={id} value={id} sx={{ whiteSpace: 'normal' }}>
          {title}
        </MenuItem>
      ))}
    </TextField>
  );
}
