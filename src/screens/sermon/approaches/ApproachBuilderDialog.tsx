/*
 * Lets the user put an approach together from ready sections and typed ones. The name, the typed
 * section and the order live in one form draft, and every change to the order replaces the array
 * in it. Save hands the name and the whole order to the store of own approaches, and then closes
 * like Cancel. Both of these end the draft, while Escape or a click on the backdrop calls onClose
 * alone and doesn't end it.
 */
import CloseIcon from '@mui/icons-material/Close';
import UpIcon from '@mui/icons-material/KeyboardArrowUp';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  IconButton,
  TextField,
} from '@mui/material';
import type { KeyboardEvent } from 'react';
import { useFormDraft } from '@/kit/formDraft';
import { SERMON_APPROACHES } from '@/shared/documents/sermon/approaches';
import styles from './ApproachBuilderDialog.module.css';
import { type Section, saveOwnApproach } from './ownApproaches';

/**
 * Each section keeps the name of its approach for the small label in the list. Two approaches of 3
 * and 4 sections give 7 entries.
 */
const SECTION_POOL = SERMON_APPROACHES.flatMap(({ name, structure }) =>
  structure.map((section) => ({ section, from: name })),
);

const EMPTY = { name: '', ownSection: '', order: [] as Section[] };

/** Builds an approach of the user's own out of the sections of the others and new ones. */
export function ApproachBuilderDialog({ onClose }: { onClose(): void }) {
  const { fields, field, type, end } = useFormDraft('sermon approach', EMPTY);
  const { name, ownSection, order } = fields;
  const setOrder = (order: Section[]) => type({ order });
  // A section that is already in the order is added again, so rows there can't be told apart by
  // title.
  const add = (section: Section) => setOrder([...order, section]);
  // Spaces alone count as no section.
  const ownTitle = ownSection.trim();
  /** With the section that is being typed. */
  const wholeOrder = ownTitle ? [...order, { title: ownTitle, hint: '' }] : order;

  // An Enter that only confirms a word in an input method must not add the half-typed section. On
  // a blank field the order stays as it is.
  function addOwnSection({ key, nativeEvent }: KeyboardEvent): void {
    if (key !== 'Enter' || nativeEvent.isComposing) return;
    // Both fields change together. With A in the order and B typed, the order becomes A, B and the
    // field is emptied; left standing, B would be counted a second time by wholeOrder.
    type({ order: wholeOrder, ownSection: '' });
  }

  // Takes the section out and puts it back one place earlier: with A, B, C and place 2, C is taken
  // out and goes in at 1, giving A, C, B. Place 0 must not come here, as -1 would count from the
  // end; the button of the first row is disabled for that.
  function moveUp(place: number): void {
    const [moved] = order.slice(place, place + 1);
    if (moved) setOrder(order.toSpliced(place, 1).toSpliced(place - 1, 0, moved));
  }

  function close(): void {
    end();
    onClose();
  }

  // Uses the order with the section being typed, so nobody has to press Enter before saving. The
  // button is enabled only with a name that isn't blank and at least one section.
  function save(): void {
    saveOwnApproach(name, wholeOrder);
    close();
  }

  return (
    <Dialog open fullWidth maxWidth="md" onClose={onClose}>
      <DialogTitle>Build your own approach</DialogTitle>
      <DialogContent>
        <TextField
          autoFocus
          fullWidth
          size="small"
          margin="dense"
          label="Name this approach"
          {...field('name')}
        />
        <div className={styles.columns}>
          <section>
            <h3>SECTIONS TO PULL FROM</h3>
            <ul className={styles.list}>
              {SECTION_POOL.map(({ section, from }) => (
                <li key={section.title}>
                  <button type="button" onClick={() => add(section)}>
                    {section.title}
                    <small>{from}</small>
                  </button>
                </li>
              ))}
            </ul>
            <TextField
              fullWidth
              size="small"
              placeholder="or write your own section"
              {...field('ownSection')}
              onKeyDown={addOwnSection}
              slotProps={{ htmlInput: { 'aria-label': 'Write your own section' } }}
            />
          </section>
          <section>
            <h3>{`YOUR ORDER (${order.length})`}</h3>
            <ol className={styles.list}>
              {order.length === 0 && <li>Click a section on the left to add it here.</li>}
              {order.map(({ title }, i) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the same section may stand twice.
                <li key={i}>
                  <span>{`${i + 1}. ${title}`}</span>
                  <IconButton
                    size="small"
                    aria-label={`Move ${title} up`}
                    disabled={i === 0}
                    onClick={() => moveUp(i)}
                  >
                    <UpIcon />
                  </IconButton>
                  <IconButton
                    size="small"
                    aria-label={`Remove ${title}`}
                    onClick={() => setOrder(order.toSpliced(i, 1))}
                  >
                    <CloseIcon />
                  </IconButton>
                </li>
              ))}
            </ol>
          </section>
        </div>
      </DialogContent>
      <DialogActions>
        <Button onClick={close}>Cancel</Button>
        <Button
          variant="contained"
          disabled={!name.trim() || wholeOrder.length === 0}
          onClick={save}
        >
          Save approach
        </Button>
      </DialogActions>
    </Dialog>
  );
}
