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
/** Whatever a program names it; but no list, quotation or link, with which a text may begin. */
const KEY = String.raw`[^\s\-?:,[\]{}#&*!|>%@\x60][^\r\n]*?:\s`;
const LINE = String.raw`(?:(?=${KEY}|[ \t#]|-\s)[^\r\n]+)?[\r\n]`;
const END = String.raw`(?:---|\.{3})`;
/** A key below blank lines and comments; or nothing at all. */
const START = String.raw`(?:[ \t]*(?:#[^\r\n]*)?[\r\n])*(?<indent>[ \t]*)${KEY}|[\r\n]*${END}`;
/**
 * The block at the top of a note, in which programs keep what they know of it, and its lines. They
 * may all be indented. It ends with "---" or "...". A text between two rules is none.
 */
export const FRONT_MATTER = new RegExp(
  String.raw`^\uFEFF?---[ \t]*[\r\n]((?=${START})(?:${LINE})*)${END}[ \t]*(?![^\r\n])\s*`,
  'u',
);
/** What is ours of it: a line, and the fields that stand further in. */
const OWN_LINES = /^([ \t]*)qm_format[ \t]*:[^\n]*\n(?:\1[ \t]+[^\s#][^\n]*\n)*/m;

/** What other programs keep in front of the note stays part of its body. */
export function parseNoteFormat(text: unknown): { format: NoteFormat; body: string } {
  const whole = typeof text === 'string' ? text : '';
  const [block = ''] = FRONT_MATTER.exec(whole) ?? [];
  const [own] = OWN_LINES.exec(block) ?? [];
  if (!own) return { format: { ...DEFAULT_NOTE_FORMAT }, body: whole };

  const fields = FIELDS.map((field) => [
    field,
    readField(own, field) ?? DEFAULT_NOTE_FORMAT[field],
  ]);
  const others = block.replace(own, '');
  const isOurs = /^---\s*---\s*$/.test(others);
  const body = (isOurs ? '' : others) + whole.slice(block.length);
  return { format: Object.fromEntries(fields), body };
}

/** A note in the default format has no lines of ours. Else they go into the block that is there. */
export function serializeNoteFormat(format: NoteFormat | null | undefined, body: string): string {
  const isDefault = (field: keyof NoteFormat) =>
    `${format?.[field]}` === `${DEFAULT_NOTE_FORMAT[field]}`;
  if (!format || FIELDS.every(isDefault)) return body;
  const block = FRONT_MATTER.exec(body);
  const indent = block?.groups?.indent ?? '';
  const lines = ['qm_format:', ...FIELDS.map((field) => `  ${field}: ${format[field]}`)];
  const rest = block ? body.replace(/^---\s*?\n/, '') : `---\n${body}`;
  return ['---', ...lines.map((line) => indent + line), rest].join('\n');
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
