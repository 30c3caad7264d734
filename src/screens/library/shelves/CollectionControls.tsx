/*
 * Lets the user choose, fill, rename, add and delete collections of books. CollectionControls
 * holds the edit mode and the state of the dialog and passes them to one of two forms, a strip of
 * chips or a menu, which take the same props. Both forms end in the same edit buttons, whose
 * requests to rename come back up and open the dialog. A book dropped on a chip is assigned at
 * once, without passing through the parent.
 */
import { ALL_BOOKS } from '@core/books/collections';
import AddIcon from '@mui/icons-material/Add';
import CheckIcon from '@mui/icons-material/Check';
import EditIcon from '@mui/icons-material/EditOutlined';
import ExpandIcon from '@mui/icons-material/ExpandMore';
import { Button, Divider, IconButton, Menu, MenuItem } from '@mui/material';
import { type DragEvent, type KeyboardEvent, useRef, useState } from 'react';
import { DeleteButton } from '@/kit/DeleteButton';
import { Emoji } from '@/kit/Emoji';
import { showMade } from '@/kit/showMade';
import { ToolRow } from '@/kit/ToolRow';
import styles from './CollectionControls.module.css';
import { CollectionDialog } from './CollectionDialog';
import { assignBook, canDelete } from './collections';
import type { Collections } from './useCollections';

/** Tells a dragged cover from any other dragged text. */
export const BOOK_DRAG_TYPE = 'application/x-quillmeridian-book';

/**
 * For a collection that is empty and not selected. It can still be chosen, and a chip brightens
 * while a book is held over it.
 */
const FADED = 0.55;

/**
 * Taken from the list itself, so it follows whatever useCollections provides.
 */
type Collection = Collections['list'][number];

interface Props {
  collections: Collections;
  selectedId: string;
  onSelect(id: string): void;
}

interface Controls extends Props {
  isEditing: boolean;
  onToggleEditing(): void;
  /** Without an id, a new one. */
  onEdit(id?: string): void;
}

/** A strip of chips, or in a narrow pane a menu. */
export function CollectionControls({ isNarrow, ...props }: Props & { isNarrow: boolean }) {
  // The edit mode and the dialog live here and not in the forms, so they outlast a switch between
  // strip and menu when the width changes.
  const [isEditing, setEditing] = useState(false);
  // Undefined means that no dialog is open; an object without an id means a dialog for a new
  // collection.
  const [edited, setEdited] = useState<{ id?: string }>();
  // The element in which showMade is to look for the saved collection, by the data-collection
  // attribute that the chips carry.
  const controls = useRef<HTMLDivElement>(null);
  const Form = isNarrow ? CollectionsMenu : CollectionStrip;
  return (
    <div ref={controls} className={styles.controls}>
      <Form
        {...props}
        isEditing={isEditing}
        onToggleEditing={() => setEditing(!isEditing)}
        onEdit={(id) => setEdited({ id })}
      />
      {edited && (
        <CollectionDialog
          collections={props.collections}
          id={edited.id}
          onClose={() => setEdited(undefined)}
          onSave={(id) => showMade(controls.current, `[data-collection="${id}"]`)}
        />
      )}
    </div>
  );
}

/**
 * The add button wraps onEdit in a function of its own. Passed directly, onEdit would receive the
 * click event as the id.
 */
function CollectionStrip(controls: Controls) {
  const { collections, isEditing, onToggleEditing, onEdit } = controls;
  return (
    <div
      className={styles.strip}
      data-testid="library-collections"
      title="Drag books onto a collection to organize"
    >
      <ToolRow>
        {collections.list.map((collection) => (
          <CollectionChip key={collection.id} collection={collection} {...controls} />
        ))}
      </ToolRow>
      <IconButton
        size="small"
        title="New collection"
        aria-label="New collection"
        onClick={() => onEdit()}
      >
        <AddIcon fontSize="small" />
      </IconButton>
      <IconButton
        size="small"
        color={isEditing ? 'primary' : 'default'}
        title={isEditing ? 'Done editing collections' : 'Edit collections'}
        aria-label="Edit collections"
        aria-pressed={isEditing}
        onClick={onToggleEditing}
      >
        {isEditing ? <CheckIcon fontSize="small" /> : <EditIcon fontSize="small" />}
      </IconButton>
    </div>
  );
}

/**
 * The edit buttons stand beside the chip's button and not in it, since HTML does not allow a
 * button inside a button.
 */
function CollectionChip(props: Controls & { collection: Collection }) {
  const { id, icon, name, count } = props.collection;
  const [isUnderDrag, setUnderDrag] = useState(false);
  const isSelected = id === props.selectedId;

  function onDragOver(event: DragEvent) {
    // While a drag is under way the browser shows the types of its data but not the data, so this
    // is all that can be tested. Leaving without preventDefault refuses the drop.
    if (!event.dataTransfer.types.includes(BOOK_DRAG_TYPE)) return;
    event.preventDefault();
    event.dataTransfer.dropEffect = 'move';
    setUnderDrag(true);
  }

  function onDrop(event: DragEvent) {
    event.preventDefault();
    // A drop is not followed by a dragleave, so the highlight has to be taken away here.
    setUnderDrag(false);
    const bookKey = event.dataTransfer.getData(BOOK_DRAG_TYPE);
    // getData gives an empty string if the drag has no data of this type, and then nothing is
    // assigned.
    if (bookKey) assignBook(bookKey, id);
  }

  return (
    <span className={styles.collection}>
      <button
        type="button"
        className={`qm-choice ${isUnderDrag ? styles.underDrag : ''}`}
        style={{ opacity: count > 0 || isSelected || isUnderDrag ? 1 : FADED }}
        data-collection={id}
        aria-pressed={isSelected}
        onClick={() => props.onSelect(id)}
        onDragOver={onDragOver}
        onDragLeave={() => setUnderDrag(false)}
        onDrop={onDrop}
      >
        <span className={styles.label}>
          <Emoji>{icon}</Emoji> {name} {count > 0 && <small>{count}</small>}
        </span>
      </button>
      <EditButtons {...props} />
    </span>
  );
}

/**
 * The menu is open exactly while it has an anchor, which is the button that was clicked. If no
 * collection has the selected id, the button reads "All Books".
 */
function CollectionsMenu(controls: Controls) {
  const { collections, selectedId, isEditing, onToggleEditing } = controls;
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const selected = collections.list.find(({ id }) => id === selectedId);

  // Closes the menu before the dialog is asked for, so that the one does not lie over the other.
  // The edit buttons in the items get this version in place of the parent's.
  function onEdit(id?: string) {
    setAnchor(null);
    controls.onEdit(id);
  }

  return (
    <>
      <Button
        size="small"
        variant="outlined"
        className={styles.menuButton}
        data-testid="library-collections-button"
        aria-haspopup="menu"
        endIcon={<ExpandIcon />}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <span>
          {selected && <Emoji>{selected.icon}</Emoji>} {selected?.name ?? 'All Books'}
        </span>
      </Button>
      <Menu
        open={anchor !== null}
        anchorEl={anchor}
        data-testid="library-collections-menu"
        onClose={() => setAnchor(null)}
      >
        {collections.list.map((collection) => {
          const { id, icon, name, count } = collection;
          return (
            <MenuItem
              key={id}
              dense
              className={styles.item}
              style={{ opacity: count > 0 || id === selectedId ? 1 : FADED }}
              data-collection={id}
              selected={id === selectedId}
              onKeyDown={stepAlongButtons}
              onClick={() => {
                // Choosing a collection closes the menu. Switching the edit mode does not, so the
                // edit buttons appear in the items while the menu stays open.
                controls.onSelect(id);
                setAnchor(null);
              }}
            >
              <Emoji>{icon}</Emoji>
              <span>{name}</span>
              {id === selectedId && <CheckIcon fontSize="small" />}
              <small>{count}</small>
              <EditButtons {...controls} collection={collection} onEdit={onEdit} />
            </MenuItem>
          );
        })}
        <Divider />
        <MenuItem dense className={styles.item} onClick={() => onEdit()}>
          <AddIcon fontSize="small" /> New collection
        </MenuItem>
        <MenuItem dense className={styles.item} onClick={onToggleEditing}>
          <EditIcon fontSize="small" />
          {isEditing ? 'Done editing' : 'Edit collections'}
        </MenuItem>
      </Menu>
    </>
  );
}

/** Tab closes a menu, so the left and right arrows reach the buttons of an item. */
function stepAlongButtons({ key, target, currentTarget: item }: KeyboardEvent<HTMLElement>) {
  // Undefined for every other key, which is left to the menu.
  const step = { ArrowLeft: -1, ArrowRight: 1 }[key];
  // The item comes first, then its buttons from left to right; disabled ones are left out because
  // they cannot take the focus. From the item, right goes from 0 to 1, the rename button, and left
  // from there returns. A step past either end finds nothing and leaves the focus where it is.
  const stops = [item, ...item.querySelectorAll<HTMLElement>('button:enabled')];
  if (step) stops[stops.indexOf(target as HTMLElement) + step]?.focus();
}

/**
 * Shown in edit mode only, and not for the collection of all books. Where canDelete refuses, the
 * collection can still be renamed and its delete button is disabled.
 */
function EditButtons(props: Controls & { collection: Collection }) {
  const { id, name } = props.collection;
  if (!props.isEditing || id === ALL_BOOKS) return null;
  // What both buttons share: the label serves as tooltip and as accessible name, and it includes
  // the collection's name to tell the rows apart.
  const button = (label: string, act: () => void) => ({
    size: 'small' as const,
    title: label,
    'aria-label': label,
    // Asks for no more of the event than stopPropagation, so it fits whatever kind of event a
    // button passes.
    onClick(event: { stopPropagation(): void }) {
      // In the menu it stands inside the item that selects the collection.
      event.stopPropagation();
      act();
    },
  });
  return (
    <>
      <IconButton {...button(`Rename ${name}`, () => props.onEdit(id))}>
        <EditIcon fontSize="inherit" />
      </IconButton>
      <DeleteButton
        {...button(`Delete ${name}`, () => props.collections.remove(id))}
        disabled={!canDelete(id)}
      />
    </>
  );
}
