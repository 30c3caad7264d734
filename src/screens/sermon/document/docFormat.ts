import { isPlainObject } from '@core/isPlainObject';
import { withFields } from '@/store/fields';

type Alignment = 'left' | 'center' | 'right';

/** How the sermon's pages look, on the screen and on paper. */
export interface DocFormat {
  fontFamily: string;
  /** Points. */
  fontSize: number;
  /** A multiple of the font size. */
  lineSpacing: number;
  titleAlignment: Alignment;
  bodyAlignment: Alignment | 'justify';
  /** In CSS pixels, 96 to the inch. */
  margins: Record<'top' | 'right' | 'bottom' | 'left', number>;
  pageSize: 'letter' | 'a4' | 'legal';
  showHeader: boolean;
  showFooter: boolean;
  headerText: string;
  footerText: string;
  showPageNumbers: boolean;
  titleFontSize: number;
  headingFontSize: number;
  includeDate: boolean;
  includePassage: boolean;
}

export const DEFAULT_FORMAT: DocFormat = {
  fontFamily: '"Times New Roman", Times, serif',
  fontSize: 12,
  lineSpacing: 1.5,
  titleAlignment: 'center',
  bodyAlignment: 'left',
  margins: { top: 72, right: 72, bottom: 72, left: 72 },
  pageSize: 'letter',
  showHeader: true,
  showFooter: true,
  headerText: '',
  footerText: '',
  showPageNumbers: true,
  titleFontSize: 24,
  headingFontSize: 16,
  includeDate: true,
  includePassage: true,
};

export const WIDEST_MARGIN = 144;

/** The smallest and the largest for text of 12 points. Every heading is larger than its text. */
const HEADING_SIZES = { titleFontSize: [16, 36], headingFontSize: [13, 24] } as const;

type Heading = keyof typeof HEADING_SIZES;

/** Larger text has larger headings; smaller text may have those of 12 points too. */
export function headingSizeRange(heading: Heading, fontSize: number): { min: number; max: number } {
  const [smallest, largest] = HEADING_SIZES[heading];
  const scaled = (size: number) => Math.round((size * fontSize) / DEFAULT_FORMAT.fontSize);
  return { min: scaled(smallest), max: Math.max(largest, scaled(largest)) };
}

/** Another size of the text, with headings that grow or shrink along. */
export function withTextSize(format: DocFormat, fontSize: number): Partial<DocFormat> {
  const scaled = (heading: Heading) => {
    const { min, max } = headingSizeRange(heading, fontSize);
    const size = Math.round((format[heading] * fontSize) / format.fontSize);
    return Math.min(Math.max(size, min), max);
  };
  return {
    fontSize,
    titleFontSize: scaled('titleFontSize'),
    headingFontSize: scaled('headingFontSize'),
  };
}

/** What a stored format leaves out, or has in another type, stays as it was. */
export function mergeFormat(current: DocFormat, stored: unknown): DocFormat {
  if (!isPlainObject(stored)) return current;
  const format = withFields<DocFormat>({ ...current, ...stored }, current);
  const margins = withFields({ ...current.margins, ...format.margins }, current.margins);
  // "720", a slip for "72", would leave one letter a line, and "-5" would take away all margins.
  const narrowed = Object.entries(margins).map(([side, width]) => [
    side,
    Math.min(Math.max(width, 0), WIDEST_MARGIN),
  ]);
  return { ...format, margins: Object.fromEntries(narrowed) };
}
