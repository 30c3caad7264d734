/*
 * Turns a theme into the complete cytoscape stylesheet of the graph. Each node type gets a rule
 * with its own fill, and the shared rules set labels, borders and edges. In a large graph the
 * fills are plain and small labels are left out.
 */
import type { Core, StylesheetJson } from 'cytoscape';
import { type GraphTheme, shadeColor } from './graphTheme';
import { NODE_SIZES } from './positions';

/** A canvas knows no variables. */
const controlsFont = () =>
  getComputedStyle(document.documentElement).getPropertyValue('--qm-font-controls');

export function applyGraphTheme(graph: Core, theme: GraphTheme, isLarge = false): void {
  // The gradient runs from a lighter centre to a darker rim: #4a154b gives #927393, #4a154b and
  // #300e31.
  const fills = Object.entries(theme.types).map(([type, color]) => ({
    selector: `node[type = "${type}"]`,
    style: {
      'background-color': color,
      // Seen from afar, thousands of gradients would only cost time.
      'background-fill': isLarge ? 'solid' : 'radial-gradient',
      'background-gradient-stop-colors': [shadeColor(color, 40), color, shadeColor(color, -35)],
      'background-gradient-stop-positions': ['0%', '45%', '100%'],
    },
  }));
  // This replaces the whole stylesheet, so the node sizes must be in it too. Where rules set the
  // same property the later one wins: selected comes after the plain border, and dimmed after the
  // opacity of edges.
  graph.style([
    NODE_SIZES,
    {
      selector: 'node',
      style: {
        label: 'data(label)',
        color: theme.text,
        'font-family': controlsFont(),
        'font-size': 11,
        // Too small to read, thousands of labels would only cost time.
        'min-zoomed-font-size': isLarge ? 8 : 0,
        'text-valign': 'bottom',
        'text-halign': 'center',
        'text-margin-y': 4,
        'text-wrap': 'wrap',
        'text-max-width': '120px',
        'border-width': 1,
        'border-color': theme.border,
      },
    },
    ...fills,
    { selector: 'node:selected', style: { 'border-width': 4, 'border-color': theme.selected } },
    {
      selector: 'edge',
      style: { width: 1.2, 'curve-style': 'haystack', 'line-color': theme.edge, opacity: 0.5 },
    },
    { selector: '.dimmed', style: { opacity: 0.15 } },
    { selector: '.hidden', style: { display: 'none' } },
  ] as StylesheetJson);
}
