/**
 * Worksheets are printed from their plain elements, and in black: most classrooms have no colours.
 * Nearly all fit on one sheet of paper; the puzzles of the youngest have the largest letters.
 */
export const printStyles = `
  body { margin: 0.2in; color: #000; font: 10.5pt/1.3 Georgia, serif }
  /* Emoji, which the printed page has no font for. */
  i { display: none }
  a { color: inherit; text-decoration: none }
  /* What the library is to be searched for. */
  section:has(button) { display: none }
  h3 { margin: 0; font-size: 17pt }
  h4 { margin: 9pt 0 3pt; font-size: 12pt; break-after: avoid }
  p { margin: 2pt 0 }
  header { margin-bottom: 10pt }
  table { --side: 450pt; --cell: min(44pt, var(--side) / var(--columns)); margin-bottom: 12pt;
    border-collapse: collapse; break-inside: avoid }
  td { position: relative; width: var(--cell); height: var(--cell); padding: 0; text-align: center;
    font: bold calc(0.55 * var(--cell)) 'Courier New', monospace; print-color-adjust: exact }
  td[data-answer] { background: #ddd }
  [data-crossword] { --side: 380pt }
  [data-crossword] td { border: 1px solid #000 }
  [data-crossword] td[data-black] { background: #333 }
  [data-crossword] + div { display: grid; grid-template-columns: 1fr 1fr; gap: 20pt }
  td small { position: absolute; top: 1px; left: 2px; font: 7pt sans-serif }
  [data-words] { columns: 3; margin: 0; padding: 0; font-size: 12pt; list-style: none }
  [data-clues] { margin: 0; padding: 0; list-style: none }
  [data-clues] li { margin: 3pt 0; break-inside: avoid }
  [data-line] { height: 19pt; border-bottom: 1px solid #999 }
  [data-chip] { display: inline-block; margin: 0 6pt 3pt 0; padding: 0 7pt; border: 1px solid #999;
    border-radius: 9pt; font: inherit; background: none }
  blockquote { margin: 8pt 0; padding: 4pt 12pt; border-left: 3px solid #000 }
  section { break-inside: avoid-page }`;
