/*
 * Collects the settings of a new plan in a draft and turns them into a stored plan on submit. The
 * source and the division method decide which fields are drawn, while the values of hidden fields
 * stay in the draft. Numbers are kept as typed text until createPlan converts them, and a preview
 * under the day field shows how many readings would come out. After a submit the title is emptied,
 * the dialog closes and the new plan goes to onCreate.
 */
import { books } from '@core/bible/books';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  MenuItem,
  TextField,
  type TextFieldProps,
} from '@mui/material';
import type { FormEvent } from 'react';
import { closeThen } from '@/kit/closeThen';
import { useFormDraft } from '@/kit/formDraft';
import { libraryCatalog } from '@/shared/library/catalog';
import type { DivisionMode, PlanScope, ReadingPlan } from '@/store/readingPlans';
import { calendarLabel, scopeChapters } from './division';
import { LibraryBookField } from './LibraryBookField';
import styles from './NewPlanDialog.module.css';
import { createBiblePlan, createLibraryPlan } from './readingPlans';

/**
 * The value goes into the draft, the label is what the menu shows.
 */
type Choice<Value extends string> = [value: Value, label: string];

const SOURCES: Choice<'bible' | 'library'>[] = [
  ['bible', 'Bible'],
  ['library', 'Library book'],
];
const SCOPES: Choice<'book' | 'ot' | 'nt' | 'whole'>[] = [
  ['book', 'A single book'],
  ['ot', 'Old Testament'],
  ['nt', 'New Testament'],
  ['whole', 'Whole Bible'],
];
const MODES: Choice<DivisionMode>[] = [
  ['calendar', 'Calendar — finish in N days (auto-split)'],
  ['chunk', 'Chunk — fixed amount per session'],
  ['manual', "Manual — I'll define each reading"],
];
/**
 * The name serves as the value too, because scopeChapters looks a book up by its exact name.
 */
const BOOKS = books.map(({ name }): Choice<string> => [name, name]);

/** As typed: a number that is left out has a usual one. */
interface Fields {
  title: string;
  /**
   * Taken from the list above, so a choice added to that list's type is allowed here as well.
   */
  source: (typeof SOURCES)[number][0];
  scope: (typeof SCOPES)[number][0];
  bibleBook: string;
  libraryBookId: string;
  mode: DivisionMode;
  targetUnits: string;
  totalUnits: string;
  unitName: string;
}

/**
 * The Bible book has to be one of the names in BOOKS, or the select would start with a value it
 * has no entry for.
 */
const FIRST_FIELDS: Fields = {
  title: '',
  source: 'bible',
  scope: 'book',
  bibleBook: 'Genesis',
  libraryBookId: '',
  mode: 'calendar',
  targetUnits: '30',
  totalUnits: '20',
  unitName: 'section',
};

interface Props {
  isOpen: boolean;
  onClose(): void;
  onCreate(plan: ReadingPlan): void;
}

/** Keeps what was typed while it is closed. */
export function NewPlanDialog({ isOpen, onClose, onCreate }: Props) {
  const { fields, field, type } = useFormDraft('reading plan', FIRST_FIELDS);
  const { source, scope, mode } = fields;
  const isOfLibrary = source === 'library';
  // A manual plan is not divided, so no scope is asked for. The draft's scope is still stored with
  // it, and a later look at the plan's label ignores it in that mode.
  const hasScope = !isOfLibrary && mode !== 'manual';
  // Zero outside calendar mode, which also hides the preview. An emptied field gives Number('') =
  // 0 and hides it in the same way.
  const days = mode === 'calendar' ? Number(fields.targetUnits) : 0;
  // What the days are spread over: units for a library book, chapters for the Bible. With the
  // first values, Genesis has 50 chapters over 30 days, so the preview reads "Makes 25 readings".
  const length = isOfLibrary ? Number(fields.totalUnits) : scopeChapters(scopeOf(fields)).length;
  const chunkLabel = `${isOfLibrary ? fields.unitName : 'Chapter'}s per session`;

  function create(event: FormEvent): void {
    event.preventDefault();
    // The plan is in the store from here on; onCreate further down is told of it and adds nothing.
    // The fields must be read before the title is cleared.
    const plan = createPlan(fields);
    // The other settings stay, ready for a similar plan.
    type({ title: '' });
    closeThen(onClose, () => onCreate(plan));
  }

  return (
    <Dialog
      open={isOpen}
      fullWidth
      maxWidth="sm"
      onClose={onClose}
      slotProps={{
        paper: {
          component: 'form',
          noValidate: true,
          onSubmit: create,
          'data-testid': 'rp-new-dialog',
        } as object,
      }}
    >
      <DialogTitle>New Reading Plan</DialogTitle>
      <DialogContent className={styles.fields}>
        <TextField autoFocus label="Plan title (optional)" {...field('title')} />
        <ChoiceField label="Source" choices={SOURCES} {...field('source')} />
        {isOfLibrary && (
          <LibraryBookField
            bookId={fields.libraryBookId}
            onChange={(libraryBookId) => type({ libraryBookId })}
          />
        )}
        {hasScope && <ChoiceField label="Scope" choices={SCOPES} {...field('scope')} />}
        {hasScope && scope === 'book' && (
          <ChoiceField label="Book" choices={BOOKS} {...field('bibleBook')} />
        )}
        <ChoiceField label="Division method" choices={MODES} {...field('mode')} />
        {mode !== 'manual' && (
          <TextField
            type="number"
            label={mode === 'calendar' ? 'Number of days' : chunkLabel}
            helperText={days > 0 && length > 0 && `Makes ${calendarLabel(length, days)}`}
            {...field('targetUnits')}
          />
        )}
        {isOfLibrary && mode !== 'manual' && (
          <>
            <TextField
              type="number"
              label="Total units in book"
              helperText="Yours to fill in. Where the reader shows “1 of 91”, it has 91 sections."
              {...field('totalUnits')}
            />
            <TextField
              label="Unit name"
              helperText="e.g. chapter, page, section"
              {...field('unitName')}
            />
          </>
        )}
        {mode === 'manual' && <p>You'll add each reading after creating the plan.</p>}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button type="submit" variant="contained">
          Create Plan
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Keeps long menus such as the list of Bible books scrollable instead of filling the screen.
 */
const MENU = { select: { MenuProps: { slotProps: { paper: { sx: { maxHeight: 300 } } } } } };

/**
 * The rest of the props, such as those from field(), are spread last and so win over the defaults
 * set here.
 */
function ChoiceField({ choices, ...field }: TextFieldProps & { choices: Choice<string>[] }) {
  return (
    <TextField select slotProps={MENU} {...field}>
      {choices.map(([value, label]) => (
        <MenuItem key={value} value={value}>
          {label}
        </MenuItem>
      ))}
    </TextField>
  );
}

function createPlan(fields: Fields): ReadingPlan {
  const { title, source, libraryBookId, totalUnits, unitName } = fields;
  // An empty number field becomes 0, which the create functions take as not given: they then use
  // 30 days or 3 chapters for the Bible, and 7 days or 10 units for a library book.
  const division = { divisionMode: fields.mode, targetUnits: Number(fields.targetUnits) };
  if (source === 'bible') return createBiblePlan({ title, scope: scopeOf(fields), ...division });
  // Ids are compared as text, since the draft holds text. When no book was chosen nothing is
  // found, and the plan is titled after 'Book'.
  const book = libraryCatalog.find(({ id }) => String(id) === libraryBookId);
  return createLibraryPlan({
    title,
    bookId: libraryBookId,
    bookTitle: book?.title ?? 'Book',
    totalUnits: Number(totalUnits),
    unitName,
    ...division,
  });
}

function scopeOf({ scope, bibleBook }: Fields): PlanScope {
  if (scope === 'whole') return { type: 'whole' };
  // Once 'whole' and 'book' are dealt with, 'ot' and 'nt' remain, and these are the very values
  // that a testament scope takes.
  return scope === 'book' ? { type: 'book', book: bibleBook } : { type: 'testament', which: scope };
}
