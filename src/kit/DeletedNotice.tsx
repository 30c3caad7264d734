import { Alert } from '@mui/material';

/** For a form whose record was deleted elsewhere while it stood open. */
export function DeletedNotice() {
  return (
    <Alert severity="warning" sx={{ mb: 1 }}>
      This was deleted elsewhere while you had it open. If you save, it comes back.
    </Alert>
  );
}
