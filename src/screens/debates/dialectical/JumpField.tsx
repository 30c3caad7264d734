import Autocomplete, { createFilterOptions } from '@mui/material/Autocomplete';
import TextField from '@mui/material/TextField';
import { debateTags } from '@/shared/debates/verifier';
import { canonicalVerseOrder, reviewedVerseRefs } from './verse';
import { ROW_PX, WindowedList } from './WindowedList';

interface Props {
  offered: 'reviewed' | 'all';
  value?: string;
  onJump(ref: string): void;
}

/** The rows must be as high as the list takes them to be. */
const LIST = { p: 0, '& .MuiAutocomplete-option': { height: ROW_PX, minHeight: 0 } };

const containing = createFilterOptions<string>({ trim: true });

/** Chooses among all the verses of the corpus, or types part of one. */
export default function JumpField({ offered, value = '', onJump }: Props) {
  const order = offered === 'reviewed' ? reviewedVerseRefs : canonicalVerseOrder;
  const refs = order(debateTags());
  return (
    <Autocomplete
      size="small"
      fullWidth
      options={refs}
      noOptionsText={refs.length > 0 ? 'No verses match.' : 'No verse has been reviewed yet.'}
      value={value}
      onChange={(_event, ref) => ref && onJump(ref)}
      filterOptions={containing}
      disableClearable
      // A row that is not drawn can't be reached from the other end.
      disableListWrap
      handleHomeEndKeys={false}
      slotProps={{ listbox: { component: WindowedList, sx: LIST } }}
      renderInput={(input) => <TextField {...input} label="Jump to view" />}
    />
  );
}
