/*
 * These tests build one small notes graph from the texts below and reuse it for the drawing, the
 * filter and the selection by keys. Other tests take a generated graph through the large layout,
 * check how colours are shaded, and follow a theme from the store through the editor and back. The
 * stored theme is the state that tests could pass on to each other, so it is removed after each
 * one. Graphs are made headless, so no canvas is needed to read styles and classes.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import cytoscape from 'cytoscape';
import { afterEach, expect, test } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { toNoteFile } from '@/store/notes/noteNames';
import { readWikiLinks } from '@/store/noteText/noteLinks';
import { useStored } from '@/store/storedValue';
import { buildNotesGraph } from './buildNotesGraph';
import { applyGraphFilter, selectNext } from './drawing';
import { GraphThemeEditor } from './GraphThemeEditor';
import { applyGraphTheme } from './graphStyle';
import {
  DEFAULT_GRAPH_THEME,
  graphTheme,
  loadGraphTheme,
  saveGraphTheme,
  shadeColor,
} from './graphTheme';
import { arrangeLargeGraph } from './largeLayout';

// The editor is unmounted before the value it reads is removed. Without the removal, a theme saved
// by one test would be the starting theme of the next.
afterEach(() => {
  cleanup();
  graphTheme.remove();
});

/**
 * The links cover the awkward cases: a note that links to itself, a title in other letter case, a
 * target that does not exist, a colon where the file name has another sign, and one verse named in
 * two ways.
 */
const TEXTS: Record<string, string> = {
  'Romans∶ Law': '[[Romans: Law]] [[john notes]] [[Missing]] [[lib: hymns]] [[lib: nothing]]',
  'John notes': '[[Romans: Law]] [[John 3:16-18]] [[Jn 3:16; John 3]]',
  Psalter: Array.from({ length: 25 }, (_, at) => `[[Ps ${at + 1}]]`).join(),
};
const notes = Object.keys(TEXTS).map((title) =>
  toNoteFile('/n', { relativePath: `${title}.md`, modified: 0, size: 0 }),
);
/**
 * The callback gets a full path, so three characters go from each end: "/n/Psalter.md" becomes
 * "Psalter", the key in TEXTS.
 */
const { nodes, edges } = buildNotesGraph(notes, [{ id: 7, title: 'Old Hymns' }], (path) =>
  readWikiLinks(TEXTS[path.slice(3, -3)] ?? ''),
);

// A weight is one plus the edges at the node, up to 20. Romans has one edge to John notes, one
// from it and one to Old Hymns, which makes 4; Psalter would have 26 and stops at 20.
test('each distinct link is one edge, and adds to the weight of both its ends', () => {
  const weights = nodes.map(({ label, weight }) => `${label} ${weight}`);
  expect(weights.slice(0, 6)).toEqual([
    'Romans∶ Law 4',
    'John notes 5',
    'Psalter 20',
    'Old Hymns 2',
    'John 3:16 2',
    'John 3 2',
  ]);
  expect(nodes[5]).toMatchObject({ id: 'bible:John:3', bibleRef: { chapter: 3, verse: 1 } });
  // Three edges leave or join Romans, two more go from John notes to its references, and 25 come
  // from Psalter. The self link and the missing targets add none.
  expect(edges).toHaveLength(30);
});

test('in the layout of a large graph, what is linked is near, and single notes stand below', () => {
  const ids = Array.from({ length: 600 }, (_, n) => `note:${n}`);
  const all = ids.map((id) => ({ id, label: id, type: 'note', notePath: id, weight: 1 }) as const);
  // Ten rings of fifty notes, and a hundred notes by themselves.
  const links = ids.slice(0, 500).map((source, n) => {
    // The ring's first index keeps the target in the same ring: note 49 links back to 0, and note
    // 50 to 51.
    const ring = n - (n % 50);
    return { id: source, source, target: `note:${ring + ((n + 1) % 50)}` };
  });
  const places = arrangeLargeGraph({ nodes: all, edges: links });
  // NaN for a missing id makes the comparisons below fail, where a default of zero could let them
  // pass.
  const place = (id: string) => places[id] ?? { x: Number.NaN, y: Number.NaN };
  const lengths = links.map(({ source, target }) =>
    Math.hypot(place(source).x - place(target).x, place(source).y - place(target).y),
  );
  expect(lengths.reduce((sum, length) => sum + length) / lengths.length).toBeLessThan(300);
  const heights = ids.map((id) => place(id).y);
  expect(Math.min(...heights.slice(500))).toBeGreaterThan(Math.max(...heights.slice(0, 500)));
  // Positions are compared as text, so two nodes on one rounded point would give fewer than 600.
  expect(new Set(Object.values(places).map(({ x, y }) => `${x} ${y}`)).size).toBe(600);
});

test('the theme and the filter reach the drawing', () => {
  const elements = [...nodes, ...edges].map((data) => ({ data }));
  // Computed styles and ":visible" need styleEnabled when there is no canvas.
  const graph = cytoscape({ headless: true, styleEnabled: true, elements });
  applyGraphTheme(graph, { ...DEFAULT_GRAPH_THEME, edge: '#ff0000' });
  expect(graph.edges().first().style('line-color')).toBe('rgb(255,0,0)');
  // Psalter has the highest weight, which the size mapping turns into its largest width.
  expect(graph.getElementById('note:/n/Psalter.md').width()).toBe(45);

  // The filter has to ignore the space and the letter case. With references hidden, the two nodes
  // for John 3 drop out although their labels match.
  applyGraphFilter(graph, { text: ' JOHN', hiddenTypes: ['bible'] });
  expect(graph.elements(':visible').map((it) => it.data('label'))).toEqual(['John notes']);

  // A node that is told a class is styled and drawn anew, even if it had it.
  const touched: string[] = [];
  graph.on('class', 'node', ({ target }) => touched.push(target.data('label')));
  applyGraphFilter(graph, { text: 'psalter', hiddenTypes: ['bible'] });
  expect(touched).toEqual(['John notes', 'Psalter']);
  graph.destroy();
});

test('the keys lead round through the nodes that are shown', () => {
  const elements = [...nodes, ...edges].map((data) => ({ data }));
  const graph = cytoscape({ headless: true, elements });
  applyGraphFilter(graph, { text: '', hiddenTypes: ['bible'] });
  // With nothing selected, a step back starts at the last node, and the next step forward wraps
  // round to the first.
  const reached = ([-1, 1, 1, 1, -1] as const).map((by) => selectNext(graph, by));
  expect(reached).toEqual(['Old Hymns', 'Romans∶ Law', 'John notes', 'Psalter', 'John notes']);
  applyGraphFilter(graph, { text: 'nothing', hiddenTypes: [] });
  expect(selectNext(graph, 1)).toBe('');
  graph.destroy();
});

test.each([
  ['#000', 40, '#666666'],
  ['FF8000', -35, '#a65300'],
  ['plum', 40, 'plum'],
])('%s shaded by %i is %s', (color, percent, shaded) => {
  expect(shadeColor(color, percent)).toBe(shaded);
});

test('what a stored theme lacks comes from the default', () => {
  // Only the note colour is usable here: the custom list is no array, the edge colour is empty,
  // and "more" is no part of a theme.
  kvStore.setItem('qm_graph_theme', '{"types":{"note":"#111"},"custom":7,"edge":"","more":1}');
  const types = { ...DEFAULT_GRAPH_THEME.types, note: '#111' };
  expect(loadGraphTheme()).toEqual({ ...DEFAULT_GRAPH_THEME, types });
});

/**
 * Reads the stored theme and saves each change to it, so the editor is shown again with what it
 * has just changed.
 */
function Editor() {
  return (
    <GraphThemeEditor theme={useStored(graphTheme)} onChange={saveGraphTheme} onClose={() => {}} />
  );
}

test('the editor colours the selected row, and adds and deletes categories', () => {
  render(<Editor />);
  const field = screen.getByPlaceholderText('New category');
  // Only "my topic" is added. The first two names give keys that a node type and a canvas item
  // hold, and the last one gives "my-topic" again.
  for (const value of ['Bible', 'Edge', 'my topic', ' My  Topic']) {
    fireEvent.change(field, { target: { value } });
    fireEvent.submit(field);
  }
  fireEvent.click(screen.getByTitle('#ff00ff'));
  expect(loadGraphTheme().custom).toEqual([
    { key: 'my-topic', label: 'my topic', color: '#ff00ff' },
  ]);

  fireEvent.click(screen.getByLabelText('Delete my topic'));
  // The category that was selected is gone, so this colour must land nowhere.
  fireEvent.click(screen.getByTitle('#ffea00'));
  expect(loadGraphTheme()).toEqual(DEFAULT_GRAPH_THEME);

  fireEvent.click(screen.getByText('Connections'));
  fireEvent.click(screen.getByTitle('#ffea00'));
  fireEvent.click(screen.getByTitle('Charcoal'));
  expect(loadGraphTheme()).toMatchObject({ edge: '#ffea00', background: '#1c1917' });
});
