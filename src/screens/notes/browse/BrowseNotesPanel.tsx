/*
 * Shows a sheet with chips for books, topics and folders beside the notes that match them. The
 * panel holds just the selection; the functions in facets turn the props into sets of paths per
 * key and filter the notes by them. A pressed chip passes its key up, toggleKey makes a new
 * selection, and the next render updates both the chips and the list. The selection goes when the
 * panel unmounts, so each opening starts unfiltered.
 */
import { marks } from '@contract/marks';
import type { BibleBacklinkIndex } from '@contract/notes';
import Close from '@mui/icons-material/Close';
import ExpandMore from '@mui/icons-material/ExpandMore';
import FolderOutlined from '@mui/icons-material/FolderOutlined';
import LocalOfferOutlined from '@mui/icons-material/LocalOfferOutlined';
import MenuBook from '@mui/icons-material/MenuBook';
import { Chip, IconButton, Tooltip, Typography } from '@mui/material';
import { useMemo, useState } from 'react';
import { AnchoredSheet } from '@/kit/AnchoredSheet';
import { LongList } from '@/kit/LongList';
import type { NoteFile } from '@/store/notes/noteNames';
import styles from './BrowseNotesPanel.module.css';
import {
  buildFacets,
  FACET_NAMES,
  type Facet,
  type FacetName,
  matchingNotes,
  NO_SELECTION,
  type TagsIndex,
  toggleKey,
} from './facets';

interface Props {
  files: readonly NoteFile[];
  /**
   * The paths in this index and in tagsIndex must equal the fullPath of the files. A path that
   * belongs to no file still counts on its chip but brings up no card.
   */
  backlinksIndex: BibleBacklinkIndex;
  tagsIndex: TagsIndex;
  onClose(): void;
  onOpenNote(fullPath: string): void;
}

/**
 * LongList is told this height for each row, so a style change that alters the height of a card
 * must be matched here.
 */
const CARD_HEIGHT = 60;

/**
 * Keyed by the facet names, since FacetSection looks its title and icon up by name. A facet added
 * to FACET_NAMES needs an entry here too.
 */
const SECTIONS = {
  books: { title: 'Books', Icon: MenuBook },
  topics: { title: 'Topics', Icon: LocalOfferOutlined },
  folders: { title: 'Folders', Icon: FolderOutlined },
};

/** Narrows the notes by the Bible books they link to, their hashtags and their folders. */
export function BrowseNotesPanel({ files, backlinksIndex, tagsIndex, onClose, onOpenNote }: Props) {
  // The starting value has an empty list for each facet, which lets all notes through. Clear
  // filters puts the same object back.
  const [selection, setSelection] = useState(NO_SELECTION);
  // The selection is no input here, so a press does not rebuild the facets. The chips therefore
  // count all notes under a key, not those left by other choices: Sermons (1) stays at 1 whatever
  // else is chosen.
  const facets = useMemo(
    () => buildFacets(files, backlinksIndex, tagsIndex),
    [files, backlinksIndex, tagsIndex],
  );
  const notes = matchingNotes(files, facets, selection);

  // The sheet is open for as long as the panel is mounted; closing it is up to the parent, through
  // onClose.
  return (
    <AnchoredSheet
      open
      onClose={onClose}
      label="Browse Notes"
      testId="notes-browse"
      maxWidth={1100}
      maxHeight={4000}
    >
      <header className={styles.header}>
        <Typography variant="h6" component="h2">
          Browse Notes
        </Typography>
        {FACET_NAMES.some((name) => selection[name].length > 0) && (
          <Chip size="small" label="Clear filters" onClick={() => setSelection(NO_SELECTION)} />
        )}
        <span role="status" className={styles.count}>
          {notes.length === 1 ? '1 note' : `${notes.length} notes`}
        </span>
        <Tooltip title="Close">
          <IconButton data-testid="notes-browse-close" onClick={onClose}>
            <Close fontSize="small" />
          </IconButton>
        </Tooltip>
      </header>
      <div className={styles.columns} {...{ [marks.noAutolink]: '' }}>
        <div className={styles.facets}>
          {FACET_NAMES.map((name) => (
            <FacetSection
              key={name}
              name={name}
              facet={facets[name]}
              chosen={selection[name]}
              onToggle={(key) => setSelection(toggleKey(selection, name, key))}
            />
          ))}
        </div>
        <div className={styles.notes}>
          {notes.length === 0 && <p className="qm-notice">No notes match the selected filters.</p>}
          <LongList items={notes} rowHeight={CARD_HEIGHT}>
            {({ fullPath, title, folder }) => (
              <button
                key={fullPath}
                type="button"
                className={`qm-card ${styles.card}`}
                onClick={() => onOpenNote(fullPath)}
              >
                <b>{title}</b>
                {folder && <small>{folder}/</small>}
              </button>
            )}
          </LongList>
        </div>
      </div>
    </AnchoredSheet>
  );
}

interface SectionProps {
  name: FacetName;
  facet: Facet;
  /**
   * The keys chosen in this facet alone. The panel binds the facet's name into onToggle, so a
   * section passes back a bare key.
   */
  chosen: readonly string[];
  onToggle(key: string): void;
}

/**
 * The details element does its own folding and starts open. The number in its heading counts keys,
 * while the number on a chip counts notes.
 */
function FacetSection({ name, facet, chosen, onToggle }: SectionProps) {
  const { title, Icon } = SECTIONS[name];
  return (
    <details open className={styles.section}>
      <summary>
        <ExpandMore fontSize="small" className={styles.arrow} />
        <Icon fontSize="small" />
        {title}
        <span className={styles.count}>{facet.size}</span>
      </summary>
      <div className={`qm-choices ${styles.chips}`}>
        {facet.size === 0 && <p className={styles.none}>None yet</p>}
        {[...facet].map(([key, paths]) => (
          <button
            key={key}
            type="button"
            className="qm-choice"
            aria-pressed={chosen.includes(key)}
            onClick={() => onToggle(key)}
          >
            {key} ({paths.size})
          </button>
        ))}
      </div>
    </details>
  );
}
