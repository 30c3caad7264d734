/*
 * Turns the dialectic model into a map to draw: speeches become nodes in the lanes of their
 * debaters, and reply links become edges between them. Nodes come first, because the edges are
 * checked against their ids, and the tree then sorts both under the threads of the model. Passages
 * are assigned to speeches by tab and paragraph range, so the model must be built from the same
 * tabs.
 */
import type { Debate, DebateTab } from '@contract/debates';
import { groupBy } from '../groupBy';
import type { DialecticItem, DialecticLink, DialecticModel, DialecticSide } from './dialecticModel';
import { speakerKey } from './speakers';
import { type DebateSpeech, debateSpeeches } from './speeches';

/** The speeches in lanes, one for each debater, joined by who answers whom. */
export interface ArgumentMap {
  lanes: DialecticSide[];
  nodes: MapNode[];
  edges: MapEdge[];
  tree: MapGroup[];
}

interface MapNode
  extends Pick<DebateSpeech, 'id' | 'tab' | 'tabTitle' | 'first' | 'last' | 'speaker'> {
  skey: string;
  /** Its position in printed order. */
  y: number;
  /**
   * An index into the map's own lanes, which may be fewer than the sides of the model.
   */
  lane: number;
  /** The passages inside the speech. */
  points: number;
}

interface MapEdge {
  from: string;
  to: string;
  /**
   * How many links were merged into this edge.
   */
  n: number;
  links: DialecticLink[];
}

/** The speeches that argue one proposition. */
export interface MapGroup {
  id: string;
  label: string;
  speeches: (Pick<DebateSpeech, 'id' | 'speaker' | 'tabTitle' | 'first' | 'tab'> & {
    items: DialecticItem[];
    replies: Omit<MapEdge, 'from'>[];
  })[];
}

export function dialecticMap(
  debate: Debate,
  tabs: readonly DebateTab[] | null | undefined,
  model: DialecticModel,
): ArgumentMap {
  // Interjections get no node, so a link to or from one loses its edge further down.
  const speeches = debateSpeeches(debate, tabs).filter(({ interjection }) => !interjection);
  const speaking = new Set(speeches.map(({ speaker }) => speakerKey(speaker)));
  // A side without a speech of its own gets no lane.
  const lanes = model.sides.filter(({ key }) => speaking.has(key));
  const nodes = speeches.map(({ id, tab, tabTitle, first, last, speaker }, y) => {
    const skey = speakerKey(speaker);
    // A speaker without a side is not found (-1) and is put in the first lane.
    const lane = Math.max(
      0,
      lanes.findIndex(({ key }) => key === skey),
    );
    const points = itemsWithin(model.items, { tab, first, last }).length;
    return { id, tab, tabTitle, first, last, speaker, skey, y, lane, points };
  });
  const edges = edgesOf(model.links, new Set(nodes.map(({ id }) => id)));
  return { lanes, nodes, edges, tree: treeOf(model, nodes, edges) };
}

function itemsWithin(
  items: readonly DialecticItem[],
  { tab, first, last }: Pick<DebateSpeech, 'tab' | 'first' | 'last'>,
): DialecticItem[] {
  // Both ends belong to the speech: one from 0 to 3 holds an item in paragraph 3.
  return items.filter((item) => item.tab === tab && item.para >= first && item.para <= last);
}

function edgesOf(links: readonly DialecticLink[], nodes: ReadonlySet<string>): MapEdge[] {
  // Links with the same two speeches share a key such as "1:0>1:4" and become one edge, so two
  // such links give a count of 2.
  return [...groupBy(links, (link) => `${link.aSpeech}>${link.reply.id}`).values()]
    .map((group) => ({
      from: group[0]?.aSpeech ?? '',
      to: group[0]?.reply.id ?? '',
      n: group.length,
      links: group,
    }))
    .filter(({ from, to }) => nodes.has(from) && nodes.has(to));
}

/**
 * A speech stands under every thread that has an item in it, and so may appear more than once. Its
 * replies are those to the whole speech, whichever thread they concern. Threads that no speech
 * holds are dropped.
 */
function treeOf(
  model: DialecticModel,
  nodes: readonly MapNode[],
  edges: readonly MapEdge[],
): MapGroup[] {
  return model.threads
    .map((thread) => ({
      id: thread.id,
      label: thread.label,
      speeches: nodes
        .map((node) => ({ node, items: itemsWithin(thread.items, node) }))
        .filter(({ items }) => items.length)
        .map(({ node: { id, speaker, tabTitle, first, tab }, items }) => ({
          id,
          speaker,
          tabTitle,
          first,
          tab,
          items,
          replies: edges
            .filter(({ from }) => from === id)
            .map(({ to, n, links }) => ({ to, n, links })),
        })),
    }))
    .filter(({ speeches }) => speeches.length);
}
