/*
 * Holds the choices for a document's page size, line spacing, font size and font, and turns a
 * stored value back into its label. The page sizes count 96 pixels to the inch, so Letter is 8.5 ×
 * 96 = 816 wide and 11 × 96 = 1056 high.
 */
import type { DocFormat } from '../document/docFormat';

interface Choice<Value> {
  value: Value;
  label: string;
}

/** Of the page on the screen, in CSS pixels. */
export const PAGE_SIZES: (Choice<DocFormat['pageSize']> & { width: number; height: number })[] = [
  { value: 'letter', label: 'US Letter (8.5 × 11)', width: 816, height: 1056 },
  { value: 'a4', label: 'A4 (210 × 297mm)', width: 794, height: 1123 },
  { value: 'legal', label: 'US Legal (8.5 × 14)', width: 816, height: 1344 },
];

export const LINE_SPACINGS: Choice<number>[] = [
  { value: 1, label: 'Single' },
  { value: 1.15, label: '1.15' },
  { value: 1.5, label: '1.5' },
  { value: 2, label: 'Double' },
  { value: 2.5, label: '2.5' },
];

export const DOC_FONT_SIZES: Choice<number>[] = [10, 11, 12, 13, 14, 16, 18, 20, 24].map(
  (value) => ({ value, label: `${value}pt` }),
);

/**
 * The value is a whole CSS font list with its fallbacks. A bare 'Georgia' equals none of them.
 */
export const DOC_FONTS: Choice<string>[] = [
  { value: '"Times New Roman", Times, serif', label: 'Times New Roman' },
  { value: 'Georgia, serif', label: 'Georgia' },
  { value: 'Garamond, "EB Garamond", serif', label: 'Garamond' },
  { value: '"Palatino Linotype", Palatino, serif', label: 'Palatino' },
  { value: 'Arial, Helvetica, sans-serif', label: 'Arial' },
  { value: 'Verdana, Geneva, sans-serif', label: 'Verdana' },
  { value: 'Calibri, Carlito, sans-serif', label: 'Calibri' },
];

/** Nothing for a value that is not among the choices. */
export function labelOf<Value>(choices: Choice<Value>[], value: Value): string {
  // Compared with ===, so 1.15 finds '1.15', while 1.2 finds nothing and gives ''.
  return choices.find((choice) => choice.value === value)?.label ?? '';
}
