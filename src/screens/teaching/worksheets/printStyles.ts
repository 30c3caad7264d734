/** Worksheets are printed from their plain elements, and in black: most classrooms have no colours. */
export const printStyles = `
  body { margin: 0.3in; color: #000; font: 12pt/1.4 Georgia, serif }
  /* Emoji, which the printed page has no font for. */
  i { display: none }
  a { color: inherit; text-decoration: none }
  h3 { margin: 0; font-size: 18pt }
  h4 { margin: 14pt 0 4pt; font-size: 13pt; break-after: avoid }
  p { margin: 3pt 0 }
  header { margin-bottom: 14pt }
  table { margin-bottom: 14pt; border-collapse: collapse; break-inside: avoid }
  td { position: relative; width: 24pt; height: 24pt; padding: 0; text-align: center;
    font: bold 13pt 'Courier New', monospace; print-color-adjust: exact }
  td[data-answer] { background: #ddd }
  [data-crossword] td { border: 1px solid #000 }
  [data-crossword] td[data-black] { background: #333 }
  td small { position: absolute; top: 1px; left: 2px; font: 6pt sans-serif }
  [data-words] { columns: 3; margin: 0; padding: 0; list-style: none }
  [data-clues] { margin: 0; padding: 0; list-style: none }
  [data-clues] li { margin: 3pt 0; break-inside: avoid }
  [data-line] { height: 24pt; border-bottom: 1px solid #999 }
  [data-chip] { display: inline-block; margin: 0 8pt 4pt 0; padding: 1pt 7pt; border: 1px solid #999;
    border-radius: 9pt; font: inherit; background: none }
  blockquote { margin: 12pt 0; padding: 6pt 12pt; border-left: 3px solid #000 }
  section { break-inside: avoid-page }`;
