/*
 * Turns notes and their links into the nodes and edges of the graph. Ids carry the whole logic: a
 * note, passage or book gets the same id wherever it is linked from, so the maps merge repeats.
 * Edges are collected first, and weights are counted from them afterwards, so that repeated links
 * count once.
 */
import type { NoteFile } from '@/store/notes/noteNames';
import { findNoteByTitle } from '@/store/noteText/findNote';
import { type LinkableBook, matchLibraryLink, type NoteLink } from '@/store/noteText/noteLinks';
import { formatNoteRef, type NoteRef } from '@/store/noteText/noteRefs';

export const NODE_TYPES = ['note', 'bible', 'library'] as const;
export type NodeType = (typeof NODE_TYPES)[number];

export interface GraphPassage {
  book: string;
  chapter: number;
  verse: number;
}

export type GraphNode = { id: string; label: string; weight: number } & (
  | { type: 'note'; notePath: string }
  | { type: 'bible'; bibleRef: GraphPassage }
  | { type: 'library'; libraryId: string | number }
);

export interface GraphEdge {
  id: string;
  source: string;
  target: string;
}

export interface GraphElements {
  nodes: GraphNode[];
  edges: GraphEdge[];
}

/**
 * Nodes start at 1 and gain 1 for each edge at either end, up to this limit.
 */
export const MAX_WEIGHT = 20;

/** A node for each note and for each passage and book linked to; an edge for each distinct link. */
export function buildNotesGraph(
  notes: readonly NoteFile[],
  books: readonly LinkableBook[],
  linksOf: (fullPath: string) => readonly NoteLink[],
): GraphElements {
  // Every note is here from the start, so one without links still has a node.
  const nodes = new Map(notes.map(noteNode).map((node) => [node.id, node]));
  const edges = new Map<string, GraphEdge>();

  // A link that matches no note or book gives an empty list, and so neither node nor edge. A Bible
  // link may give several targets.
  function targetsOf(link: NoteLink, folder: string): GraphNode[] {
    if (link.kind === 'bible') return link.refs.map(passageNode);
    const note = link.kind === 'note' && findNoteByTitle(notes, link.title, folder);
    if (note) return [noteNode(note)];
    const book = link.kind === 'library' && matchLibraryLink(link.raw, books);
    return book ? [bookNode(book)] : [];
  }

  for (const note of notes) {
    const source = noteNode(note).id;
    const targets = linksOf(note.fullPath).flatMap((link) => targetsOf(link, note.folder));
    for (const target of targets) {
      // A note that links to itself gets no edge.
      if (target.id === source) continue;
      // The first node with an id stays; a later equal one serves only for its id.
      if (!nodes.has(target.id)) nodes.set(target.id, target);
      // The direction counts. If A links to B twice and B to A once, there are two edges, and both
      // nodes end with a weight of 3.
      const id = `${source}->${target.id}`;
      edges.set(id, { id, source, target: target.id });
    }
  }
  for (const { source, target } of edges.values()) {
    for (const node of [nodes.get(source), nodes.get(target)])
      if (node && node.weight < MAX_WEIGHT) node.weight += 1;
  }
  return { nodes: [...nodes.values()], edges: [...edges.values()] };
}

function noteNode({ fullPath, title }: NoteFile): GraphNode {
  const label = title || 'Untitled';
  return { id: `note:${fullPath}`, label, type: 'note', notePath: fullPath, weight: 1 };
}

/** A range is known by its first verse or chapter. */
function passageNode({ book, chapter, verse }: NoteRef): GraphNode {
  // A whole chapter 3 has an id ending in ":3" and its first verse one ending in ":3:1". They are
  // separate nodes, though both open at verse 1.
  return {
    id: `bible:${book}:${chapter}${verse === null ? '' : `:${verse}`}`,
    label: formatNoteRef({ book, chapter, verse }),
    type: 'bible',
    bibleRef: { book, chapter, verse: verse ?? 1 },
    weight: 1,
  };
}

function bookNode({ id, title }: LinkableBook): GraphNode {
  return { id: `library:${id}`, label: title, type: 'library', libraryId: id, weight: 1 };
}
