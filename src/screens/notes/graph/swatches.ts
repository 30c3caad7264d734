/**
 * Two fixed palettes: thirty single colours, and named backgrounds as CSS values. The colours are
 * written as one text and split at white space; trimming comes first, or the line breaks at both
 * ends would give empty entries.
 */
export const GRAPH_SWATCHES = `
  #4a154b #6b21a8 #8b5fbf #b06bdc #c9a8e6 #d9730d #e0820f #f6b35a #b91c1c #e2453f
  #ef6b6b #047857 #0e9f6e #56c596 #1e6fb8 #3b82f6 #7aa7e0 #1c1917 #6b6560 #b8b0a6
  #ffffff #ff2d95 #ff00ff #bf00ff #00e5ff #00ffc6 #aaff00 #ffea00 #ff6600 #ff1744
`
  .trim()
  .split(/\s+/);

/**
 * Some values are gradients, which suit a CSS background but not a cytoscape colour, and
 * shadeColor returns them as they are. The list keeps the order written here, and each name
 * becomes the label.
 */
export const GRAPH_BACKGROUND_PRESETS = Object.entries({
  White: '#ffffff',
  'Warm Paper': '#fafaf7',
  'Soft Gray': '#eceae6',
  Charcoal: '#1c1917',
  Midnight: '#0f1226',
  'Hazy Turquoise': 'radial-gradient(circle at 30% 25%, #c6dcdc, #8aa9a9 55%, #5e7d7d)',
  'Dusty Teal': 'linear-gradient(160deg, #7fa3a3, #4f6f6f)',
  'Slate Mist': 'radial-gradient(circle at 40% 30%, #aab4c2, #6f7a8a 60%, #4a5260)',
  'Lavender Haze': 'radial-gradient(circle at 35% 25%, #e7d9f2, #b79fd4 55%, #8b6fb0)',
  'Royal Purple': 'linear-gradient(160deg, #4a154b, #1f0a2e)',
  Sunset: 'linear-gradient(160deg, #f6b35a, #d9730d 55%, #9a4e08)',
  Ember: 'radial-gradient(circle at 30% 25%, #ef6b6b, #b91c1c 60%, #6e1414)',
  Forest: 'linear-gradient(160deg, #2f7d5c, #14402f)',
  'Deep Ocean': 'linear-gradient(160deg, #1e6fb8, #0b2f52)',
  Sky: 'radial-gradient(circle at 40% 25%, #cfe5ff, #7aa7e0 60%, #3b6aa0)',
  Sand: 'linear-gradient(160deg, #ece0c8, #c9b48a)',
  'Rose Quartz': 'radial-gradient(circle at 35% 25%, #fbe3ec, #e9a8c2 60%, #c97aa0)',
  'Graphite Grid': '#23262e',
  Aurora: 'linear-gradient(135deg, #00ffc6, #00e5ff 50%, #bf00ff)',
  'Neon Night': 'radial-gradient(circle at 50% 30%, #1a0030, #0a0018 70%, #000000)',
}).map(([label, css]) => ({ label, css }));
