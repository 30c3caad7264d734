/*
 * Shows a person's card, as a drawer from the bottom on narrow screens and as a dialog on others.
 * The id leads through `findPerson` to a record that is undefined while it loads and null when the
 * index lacks it, and `Card` draws a spinner, a notice or the facts and books accordingly. Links
 * inside reach `closeAndOpen` through the `OpenScreen` context.
 */
import { COLORS } from '@contract/colors';
import { marks } from '@contract/marks';
import type { PersonRecord } from '@contract/people';
import CloseIcon from '@mui/icons-material/Close';
import {
  Button,
  CircularProgress,
  Dialog,
  Drawer,
  IconButton,
  Typography,
  useMediaQuery,
} from '@mui/material';
import { useMemo, useState } from 'react';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { useSettled } from '@/kit/useSettled';
import { requestAddToSheet } from '@/store/study/sheetItems';
import { failedTo } from '@/utils/errorReports';
import { loadLibraryCatalog } from '../catalog';
import { OpenScreen } from './cardParts';
import { PersonBooks } from './PersonBooks';
import styles from './PersonCard.module.css';
import { PersonFacts } from './PersonFacts';
import { loadPeopleIndex } from './peopleIndex';

interface Props {
  personId: string | null;
  open: boolean;
  onClose(): void;
  /** In place of `openScreen`, for what the card leads to. */
  onOpen?: typeof openScreen;
}

const SHEET = {
  maxHeight: '85vh',
  background: COLORS.white,
  borderRadius: '16px 16px 0 0',
  pb: 'env(safe-area-inset-bottom)',
};

export function PersonCard({ personId, open, onClose, onOpen = openScreen }: Props) {
  // The card still shows its person while it fades out.
  const [shownId, setShownId] = useState(personId);
  // Setting state while rendering makes React render again at once with the new id. The comparison
  // keeps this from looping, and a null id leaves the last person in place.
  if (personId && personId !== shownId) setShownId(personId);
  // The memo keeps one promise per id; without it each render would start another search.
  const person = useSettled(useMemo(() => (shownId ? findPerson(shownId) : null), [shownId]));
  // Ends just under 600 pixels, where the `sm` breakpoint of MUI begins. `noSsr` gives the true
  // answer on the first render, so a phone does not start with the dialog.
  const isPhone = useMediaQuery('(max-width: 599.95px)', { noSsr: true });

  const closeAndOpen: typeof openScreen = (...request) => {
    onClose();
    onOpen(...request);
  };

  const paper = { 'aria-label': person?.name ?? 'Person', 'data-testid': 'person-card-paper' };
  const card = (
    <OpenScreen value={closeAndOpen}>
      <Card key={shownId} person={person} onClose={onClose} />
    </OpenScreen>
  );
  return isPhone ? (
    <Drawer
      anchor="bottom"
      open={open}
      onClose={onClose}
      sx={{ zIndex: 'modal' }}
      slotProps={{ paper: { ...paper, sx: SHEET } }}
    >
      <div className={styles.handle} />
      {card}
    </Drawer>
  ) : (
    <Dialog open={open} onClose={onClose} maxWidth="sm" fullWidth slotProps={{ paper }}>
      {card}
    </Dialog>
  );
}

/**
 * Waits for the catalogue too, because `BookLink` looks up titles in it while rendering. If the
 * catalogue fails, the card still appears, and the links use the title and year from the record.
 */
async function findPerson(id: string): Promise<PersonRecord | null> {
  const [index] = await Promise.all([
    loadPeopleIndex(),
    loadLibraryCatalog().catch(failedTo("load the library's catalogue", null)),
  ]);
  return index?.byId.get(id) ?? null;
}

function Card({ person, onClose }: { person?: PersonRecord | null; onClose(): void }) {
  // A person without a note goes to the sheet with an empty summary.
  const addToSheet = ({ id, name, note = '' }: PersonRecord) =>
    requestAddToSheet({ kind: 'person', personId: id, name, summary: note });

  return (
    <Typography component="div" className={styles.card} {...{ [marks.noAutolink]: '' }}>
      <header>
        <h2>{person === null ? 'Not in the index' : person?.name}</h2>
        {person && canOpenScreen('STUDY SHEETS') && (
          <Button size="small" data-tour="person-add-sheet" onClick={() => addToSheet(person)}>
            + Sheet
          </Button>
        )}
        <IconButton aria-label="Close" data-tour-close="" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <div className={styles.body}>
        {person === undefined && <CircularProgress size={22} />}
        {person && <PersonFacts person={person} />}
        {person && <PersonBooks person={person} />}
      </div>
    </Typography>
  );
}
