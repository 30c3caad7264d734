import Autocomplete, { createFilterOptions } from '@mui/material/Autocomplete';
import TextField from '@mui/material/TextField';
import { WindowedList } from './WindowedList';

interface Props {
  options: readonly string[];
  value?: string;
  onJump(ref: string): void;
}

const containing = createFilterOptions<string>({ trim: true });

/** Chooses among all the verses of the corpus, or types part of one. */
export function JumpField({ options, value = '', onJump }: Props) {
  return (
    <Autocomplete
      size="small"
      sx={{ width: 210 }}
      options={options}
      value={value}
      onChange={(_event, ref) => ref && onJump(ref)}
      filterOptions={containing}
      // The verse on view may have no reviewed tag.
      isOptionEqualToValue={(option, shown) => option === shown}
      disableClearable
      // A row that is not drawn can't be reached from the other end.
      disableListWrap
      handleHomeEndKeys={false}
      slots={{ listbox: WindowedList }}
      renderInput={(input) => <TextField {...input} label="Jump to view" />}
    />
  );
}
