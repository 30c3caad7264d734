/** A note's page look, kept in a block at the top of its own text. */
export interface NoteFormat {
  fontFamily: string;
  /** In pixels. */
  fontSize: number;
  lineHeight: number;
  /** "left", "center", "right" or "justify". */
  align: string;
  /** A key of NOTE_THEMES, unless the note was written elsewhere. */
  theme: string;
}

export const DEFAULT_NOTE_FORMAT: Readonly<NoteFormat> = {
  fontFamily: 'Georgia',
  fontSize: 16,
  lineHeight: 1.7,
  align: 'left',
  theme: 'default',
};

export const NOTE_THEMES = new Map([
  ['default', { label: 'Default', text: '#1C1917', background: 'transparent' }],
  ['sepia', { label: 'Sepia', text: '#4a3b2a', background: '#f8f2e6' }],
  ['plum', { label: 'Plum', text: '#3B0F70', background: '#f0ecf7' }],
  ['slate', { label: 'Slate', text: '#1e293b', background: '#f1f5f9' }],
  ['night', { label: 'Night', text: '#e5e5e5', background: '#1e1b26' }],
]);

export const NOTE_FONTS = [
  'Georgia',
  'Palatino',
  'Times New Roman',
  'Helvetica Neue',
  'Arial',
  'Verdana',
  'SF Mono',
  'Menlo',
] as const;

const FIELDS = Object.keys(DEFAULT_NOTE_FORMAT) as (keyof NoteFormat)[];
const FRONT_MATTER = /^---\s*\n(.*?)\n---\s*/s;

/** Front matter of any other kind stays part of the body. */
export function parseNoteFormat(text: unknown): { format: NoteFormat; body: string } {
  const whole = typeof text === 'string' ? text : '';
  const [block = '', content = ''] = FRONT_MATTER.exec(whole) ?? [];
  if (!/qm_format\s*:/.test(content)) return { format: { ...DEFAULT_NOTE_FORMAT }, body: whole };

  const fields = FIELDS.map((field) => [
    field,
    readField(content, field) ?? DEFAULT_NOTE_FORMAT[field],
  ]);
  return { format: Object.fromEntries(fields), body: whole.slice(block.length) };
}

/** The lines that another program has added to our block. */
export function otherFrontMatter(text: string): string[] {
  const content = FRONT_MATTER.exec(text)?.[1] ?? '';
  if (!/qm_format\s*:/.test(content)) return [];
  const ours = new RegExp(String.raw`^\s*(?:qm_format|${FIELDS.join('|')})\s*:`);
  return content.split(/\r?\n/).filter((line) => line.trim() && !ours.test(line));
}

/** A note in the default format carries no block, unless that has other lines. */
export function serializeNoteFormat(
  format: NoteFormat | null | undefined,
  body: string,
  otherLines: readonly string[] = [],
): string {
  const isDefault = (field: keyof NoteFormat) =>
    `${format?.[field]}` === `${DEFAULT_NOTE_FORMAT[field]}`;
  if (!format || (FIELDS.every(isDefault) && otherLines.length === 0)) return body;
  const lines = FIELDS.map((field) => `  ${field}: ${format[field]}`);
  return ['---', 'qm_format:', ...lines, ...otherLines, '---', body].join('\n');
}

function readField(content: string, field: keyof NoteFormat): string | number | undefined {
  const written = new RegExp(String.raw`^[ \t]*${field}[ \t]*:[ \t]*(\S.*)`, 'm').exec(
    content,
  )?.[1];
  const value = written?.trimEnd().replace(/^["']|["']$/g, '');
  if (!value) return undefined;
  if (typeof DEFAULT_NOTE_FORMAT[field] === 'string') return value;
  return Number.isFinite(Number(value)) ? Number(value) : undefined;
}
