/*
 * Draws one layer entry as a card with a head and, when open, either its details or the edit form.
 * The card keeps no state: the parent says what is open and gets the entry's id back through the
 * callbacks. World entries differ, as their head opens the encyclopedia dialog instead of the
 * details, so they have an Edit button beside it.
 */
import { type CSSProperties, memo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { CitationLine } from './CitationLine';
import { LayerEditForm } from './LayerEditForm';
import styles from './LayerEntryCard.module.css';
import { LAYER_CATEGORY_LABELS, layerColor, type ShownEntry } from './layers';

interface Props {
  entry: ShownEntry;
  /**
   * Decides whether anything below the head is drawn.
   */
  isOpen: boolean;
  /**
   * Has an effect only while the card is open. A card closed during an edit shows the form again
   * when it is reopened.
   */
  isFormOpen: boolean;
  /**
   * The callbacks take the id or entry so that one function can serve all cards. A new function on
   * each drawing by the parent would make `memo` useless.
   */
  onToggle(id: string): void;
  onEdit(id: string): void;
  onEditEnd(id: string): void;
  /** Shows what the encyclopedia has on it. */
  onSummary(entry: ShownEntry): void;
}

/** Each is drawn again only when it changes: a letter in the search field leaves most of them alone. */
export const LayerEntryCard = memo((props: Props) => {
  const { entry, isOpen, isFormOpen, onToggle, onEdit, onEditEnd, onSummary } = props;
  const { id, category, title, disputed } = entry;
  // Cuts the source off for the head: "1844 (per Veltor)" gives "1844". A label without that mark
  // stays whole, because `split` then returns it as the only piece.
  const [year] = entry.yearLabel.split(' (per Veltor');
  // Also decides what the head announces to screen readers: a dialog for a world entry, an
  // expanded or collapsed part for the others.
  const isWorld = category === 'world';
  return (
    <article
      data-testid="layer-entry"
      data-layer={entry.layer}
      data-open={isOpen}
      className={styles.card}
      style={{ '--tone': layerColor(entry.layer) } as CSSProperties}
    >
      <div className={styles.line}>
        <button
          type="button"
          className={styles.head}
          aria-haspopup={isWorld ? 'dialog' : undefined}
          aria-expanded={isWorld ? undefined : isOpen}
          onClick={() => (isWorld ? onSummary(entry) : onToggle(id))}
        >
          <b>{year}</b>
          <strong>{title}</strong>
          <span>{LAYER_CATEGORY_LABELS[category] ?? category}</span>
          {disputed && (
            <span data-testid="disputed-chip" className={styles.disputedChip}>
              Disputed
            </span>
          )}
          {entry.edited && <span>Edited</span>}
        </button>
        {isWorld && (
          <button
            type="button"
            className={styles.button}
            data-testid="layer-edit-chip"
            onClick={() => onEdit(id)}
          >
            Edit
          </button>
        )}
      </div>
      {isOpen && (
        <div data-testid="layer-detail" className={styles.detail}>
          {entry.morvast && <p>{entry.yearLabel}</p>}
          {isFormOpen ? (
            <LayerEditForm entry={entry} onClose={() => onEditEnd(id)} />
          ) : (
            <Detail {...props} />
          )}
        </div>
      )}
    </article>
  );
});

/**
 * Shows the text, then the optional parts, then the sources. Parts without content are left out
 * with their headings, except "Cited to", which is always there. A link without a `bookId` gets no
 * button, as there would be no book to open.
 */
function Detail({ entry, onEdit, onSummary }: Props) {
  // The empty lists stand in for absent fields so that `length` and `map` work below; `cites` has
  // no such default and is read with `?.` instead.
  const { userNotes, sought = [], works = [], disputed, people = [], links = [], cites } = entry;
  return (
    <>
      <p>{entry.summary}</p>
      {userNotes && <p className={styles.notes}>My notes: {userNotes}</p>}
      {sought.length > 0 && <Lines heading="What they sought" lines={sought} />}
      {works.length > 0 && (
        <Lines
          heading="Key works"
          lines={works.map(({ title, note }) => (note ? `${title} (${note})` : title))}
        />
      )}
      {disputed && (
        <div data-testid="disputed-box" className={styles.disputed}>
          <Lines
            heading={`Disputed: ${disputed.claim}`}
            lines={(disputed.views ?? []).map(({ view }) => view)}
          />
          {disputed.note && <p>{disputed.note}</p>}
        </div>
      )}
      {people.length > 0 && <p>People: {people.join(', ')}</p>}
      {links.map(
        ({ bookId, note }) =>
          bookId && (
            <button
              key={`${bookId} ${note}`}
              type="button"
              className={styles.link}
              onClick={() => openScreen('LIBRARY', { openBookId: bookId })}
            >
              {note}
            </button>
          ),
      )}
      <h4>Cited to</h4>
      {cites?.map((cite, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the sources never change places.
        <CitationLine key={at} cite={cite} />
      ))}
      <button
        type="button"
        className={styles.button}
        data-testid="layer-edit"
        onClick={() => onEdit(entry.id)}
      >
        Edit
      </button>
      {entry.category === 'world' && (
        <button type="button" className={styles.button} onClick={() => onSummary(entry)}>
          Wikipedia
        </button>
      )}
    </>
  );
}

/**
 * Each line is its own React key, so the lines of one list have to differ from each other.
 */
function Lines({ heading, lines }: { heading: string; lines: string[] }) {
  return (
    <>
      <h4>{heading}</h4>
      {lines.map((line) => (
        <p key={line}>- {line}</p>
      ))}
    </>
  );
}
