/*
 * Renders references as clickable chips. The caller supplies the opener, already bound to its
 * word, and the references must be distinct, because each one serves as its own key.
 */
import Box from '@mui/material/Box';
import Chip from '@mui/material/Chip';
import type { useLexiconRefOpener } from '@/scripture/links/lexiconRefs';

interface Props {
  refs: readonly string[];
  openRef: ReturnType<typeof useLexiconRefOpener>;
}

export function KeyVerseChips({ refs, openRef }: Props) {
  return (
    <Box sx={{ display: 'flex', flexWrap: 'wrap', gap: '6px' }}>
      {refs.map((ref) => (
        <Chip
          key={ref}
          size="small"
          variant="outlined"
          label={ref}
          data-testid="lex-key-verse"
          onClick={(event) => openRef(ref, event)}
        />
      ))}
    </Box>
  );
}
