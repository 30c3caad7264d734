/*
 * Two controls for the header, a search field and a row of toggle chips. Neither keeps state: the
 * value comes in through props, a change goes out through a callback, and the screen follows once
 * the parent passes the new value back.
 */
import SearchIcon from '@mui/icons-material/Search';
import { OutlinedInput } from '@mui/material';
import { ClearFieldButton } from '@/kit/ClearFieldButton';

/**
 * Spread into the field's styles only while there is text; spreading an empty string adds nothing,
 * so the default border stays.
 */
const HAS_TEXT = { '& fieldset': { borderColor: 'var(--qm-deep-plum)' } };

export function SearchBox({ text, onChange }: { text: string; onChange(text: string): void }) {
  return (
    <search style={{ display: 'contents' }}>
      <OutlinedInput
        size="small"
        data-testid="library-search"
        placeholder="Search by title, author, year, topic..."
        inputProps={{ 'aria-label': 'Search the library', spellCheck: false }}
        value={text}
        sx={{ flexShrink: 1, width: 480, gap: 1, ...(text && HAS_TEXT) }}
        startAdornment={<SearchIcon fontSize="small" color="action" />}
        endAdornment={
          text && <ClearFieldButton label="Clear search" onClear={() => onChange('')} />
        }
        onChange={(event) => onChange(event.target.value)}
        onKeyDown={({ key, currentTarget }) => {
          if (key !== 'Escape') return;
          // The field is controlled, so it is emptied through the parent, as if the user had
          // deleted the text.
          onChange('');
          currentTarget.blur();
        }}
      />
    </search>
  );
}

interface ChoiceProps<Key extends string> {
  label: string;
  testId?: string;
  choices: Record<Key, { label: string }>;
  chosen: Key;
  onChoose(key: Key): void;
}

/**
 * The chips follow the key order of the choices object, so that order is what the user sees.
 * Object.keys returns plain strings, hence the cast back to Key.
 */
export function ChoiceChips<Key extends string>(props: ChoiceProps<Key>) {
  const { label, testId, choices, chosen, onChoose } = props;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for a form.
    <div role="group" aria-label={label} data-testid={testId} className="qm-choices">
      {(Object.keys(choices) as Key[]).map((key) => (
        <button
          key={key}
          type="button"
          className="qm-choice"
          aria-pressed={key === chosen}
          onClick={() => onChoose(key)}
        >
          {choices[key].label}
        </button>
      ))}
    </div>
  );
}
