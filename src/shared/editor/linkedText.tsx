/*
 * Turns note links, tags, Bible passages, library books and embedded files within a text into
 * things to click or see. `renderLinkedText` passes each string child to `renderLinkedString`,
 * which finds the links, drops the kinds that have no callback, cuts the text at the rest and
 * draws each piece. Whether a link leads somewhere shows in its hint and its style, and a click on
 * it stays within it.
 */
import { marks } from '@contract/marks';
import { isPictureName } from '@contract/notePictures';
import { cutAtSpans } from '@core/text/spans';
import {
  Children,
  type ComponentProps,
  type ComponentType,
  createContext,
  Fragment,
  type ReactNode,
  useContext,
} from 'react';
import { Emoji } from '@/kit/Emoji';
import type { NoteFile } from '@/store/notes/noteNames';
import {
  findNoteByTitle,
  headingInLink,
  labelOfLink,
  titleInLink,
} from '@/store/noteText/findNote';
import {
  findNoteTags,
  type LinkableBook,
  matchLibraryLink,
  type NoteLink,
  readWikiLinks,
} from '@/store/noteText/noteLinks';
import { formatNoteRef, type LinkSegment, type NoteRef } from '@/store/noteText/noteRefs';
import { asLink } from '@/utils/asLink';
import { inOrder } from '@/utils/inOrder';
import styles from './linkedText.module.css';

/** Draws the pictures whose addresses only the screen understands. */
export const Picture = createContext<ComponentType<ComponentProps<'img'>> | 'img'>('img');

/** What the links lead to. Without its callback, a tag, passage or book stays plain text. */
type Destinations<Book> = [
  /** Null while they are being listed: then no link looks broken. */
  notes: readonly NoteFile[] | null,
  onOpenNote?: ((title: string, note: NoteFile | null) => void) | null,
  onTag?: ((tag: string) => void) | null,
  onBibleRef?: ((ref: NoteRef) => void) | null,
  onLibraryBook?: ((book: Book) => void) | null,
  books?: readonly Book[],
  /** "resolved" shows "Romans 8:28" for "Rom 8:28", and a book's whole title. */
  labels?: 'typed' | 'resolved',
];

/** Links the children that are text; what is drawn already stays as it is. */
export function renderLinkedText<Book extends LinkableBook>(
  children: ReactNode,
  ...destinations: Destinations<Book>
): ReactNode {
  // Elements are not searched: text inside them is linked only if they call this themselves.
  return Children.map(children, (child) =>
    typeof child === 'string' ? renderLinkedString(child, ...destinations) : child,
  );
}

export function renderLinkedString<Book extends LinkableBook>(
  text: string,
  ...[notes, onOpenNote, onTag, onBibleRef, onLibraryBook, books = [], labels]: Destinations<Book>
): string | ReactNode[] {
  // A kind without its callback is filtered out before the text is cut, so it stays exactly as
  // typed, brackets included. Notes and files need no callback to be drawn.
  const wanted = { note: true, tag: onTag, bible: onBibleRef, library: onLibraryBook, file: true };
  const links = [...readWikiLinks(text), ...findNoteTags(text)].filter(({ kind }) => wanted[kind]);
  if (links.length === 0) return text;

  function draw(link: NoteLink): ReactNode {
    switch (link.kind) {
      case 'note': {
        // Null has two meanings here: the notes are still being listed, or none has this title.
        // `isKnown` tells them apart, so that no link looks broken during loading.
        const note = notes && findNoteByTitle(notes, link.title);
        const isKnown = !notes || !!note;
        // "[[#Outline]]" has no title before its heading, so it points into the note at hand and
        // must not offer to create one.
        const isHeading = !note && !titleInLink(link.title);
        if (isHeading && !onOpenNote) return labelOfLink(link.title);
        // A known note gets the whole link, so its heading reaches the callback. For a missing one
        // the heading is cut off: "[[Hope#One|two]]" offers to create "Hope", not "Hope#One".
        const title = isKnown || isHeading ? link.title : titleInLink(link.title);
        const hint = isHeading
          ? `Go to "${headingInLink(link.title)}"`
          : `${isKnown ? 'Open' : 'Click to create'} "${title}"`;
        return (
          <Link
            kind="note"
            label={labelOfLink(link.title)}
            hint={hint}
            isKnown={isKnown || isHeading}
            open={() => onOpenNote?.(title, note)}
          />
        );
      }
      case 'tag': {
        const label = `#${link.tag}`;
        return (
          <Link
            kind="tag"
            label={label}
            hint={`Filter by ${label}`}
            open={() => onTag?.(link.tag)}
          />
        );
      }
      case 'bible':
        // One pair of brackets can hold several passages, and each gets its own link: "John 3:16;
        // Rom 8:28, 30" gives three.
        return inOrder(link.segments.map(passageLink));
      case 'library':
        return bookLink(link.raw);
      case 'file':
        return <EmbeddedFile name={link.name} label={link.label} />;
    }
  }

  function passageLink({ raw, ref }: LinkSegment) {
    // Without `open` the link is drawn as unknown, and the hint says what could not be read.
    if (!ref) return <Link kind="bible" label={raw} hint={`Could not parse: ${raw}`} />;
    const passage = formatNoteRef(ref);
    return (
      <Link
        kind="bible"
        label={labels === 'resolved' ? passage : raw}
        hint={`Open ${passage} in Bible`}
        open={() => onBibleRef?.(ref)}
      />
    );
  }

  function bookLink(raw: string) {
    const book = matchLibraryLink(raw, books);
    if (!book) return <Link kind="library" label={raw} hint={`No library book matches: ${raw}`} />;
    return (
      <Link
        kind="library"
        label={labels === 'resolved' ? book.title : raw}
        hint={`Open "${book.title}" in Library`}
        open={() => onLibraryBook?.(book)}
      />
    );
  }

  // The pieces keep the order of the text. The link's index serves as key, as one link may draw
  // several elements.
  return cutAtSpans(text, links).map((piece) =>
    typeof piece === 'string' ? piece : <Fragment key={piece.index}>{draw(piece)}</Fragment>,
  );
}

/** A label in figures is the picture's width. */
function EmbeddedFile({ name, label }: { name: string; label: string }) {
  const Drawn = useContext(Picture);
  // Only leading digits count: "300" and "300x200" both give a width of 300, and "Map" gives none.
  const [width] = /^\d+/.exec(label) ?? [];
  // A width is no description, so the name takes its place, as it does for an empty label.
  const text = (!width && label) || name;
  // With the default `Picture` nobody around can resolve the name to an address, so text is shown
  // instead of a broken picture.
  if (Drawn === 'img' || !isPictureName(name)) return text;
  // A name may hold spaces, which an address may not: "my map.png" becomes "my%20map.png".
  return <Drawn src={encodeURI(name)} alt={text} width={width} />;
}

/**
 * An empty sign also leaves out the space after it.
 */
const SIGNS = { note: '', tag: '', bible: '📖', library: '📚', file: '' };

interface LinkProps {
  kind: NoteLink['kind'];
  label: string;
  hint: string;
  open?: () => void;
  isKnown?: boolean;
}

/**
 * Unless told otherwise, a link counts as known when it can be opened. Note links pass `isKnown`
 * themselves, since a missing note can still be clicked to create it.
 */
function Link({ kind, label, hint, open, isKnown = !!open }: LinkProps) {
  // A link that leads nowhere still stops the click, or what surrounds the text would react to it.
  const actions = open ? asLink(open) : { onClick: stop, [marks.noAutolink]: '' };
  return (
    <span className={`${styles[kind]} ${isKnown ? '' : styles.unknown}`} title={hint} {...actions}>
      {SIGNS[kind] && <Emoji>{SIGNS[kind]}</Emoji>}
      {SIGNS[kind] && ' '}
      {label}
    </span>
  );
}

function stop(event: { stopPropagation(): void }): void {
  event.stopPropagation();
}
