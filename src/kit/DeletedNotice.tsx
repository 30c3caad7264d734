import { Alert } from '@mui/material';

interface Props {
  /** What brings the record back. */
  if?: 'save' | 'write on' | 'save or write on';
}

/** For a form whose record was deleted elsewhere while it stood open. */
export function DeletedNotice({ if: action = 'save' }: Props) {
  return (
    <Alert severity="warning" sx={{ mb: 1 }}>
      This was deleted elsewhere while you had it open. If you {action}, it comes back.
    </Alert>
  );
}
