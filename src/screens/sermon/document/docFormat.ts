import { isPlainObject } from '@core/isPlainObject';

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

/** Another size of the text, with headings that grow or shrink along. */
export function withTextSize(format: DocFormat, fontSize: number): Partial<DocFormat> {
  const scaled = (size: number) => Math.round((size * fontSize) / format.fontSize);
  return {
    fontSize,
    titleFontSize: scaled(format.titleFontSize),
    headingFontSize: scaled(format.headingFontSize),
  };
}

/** What a stored format leaves out stays as it was. */
export function mergeFormat(current: DocFormat, stored: unknown): DocFormat {
  if (!isPlainObject(stored)) return current;
  const format: DocFormat = { ...current, ...stored };
  // "720", a slip for "72", would leave one letter a line.
  const margins = Object.entries({ ...current.margins, ...format.margins }).map(([side, width]) => [
    side,
    Math.min(width, WIDEST_MARGIN),
  ]);
  return { ...format, margins: Object.fromEntries(margins) };
}
