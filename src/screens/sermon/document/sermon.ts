import { isPlainObject } from '@core/isPlainObject';

/** A sermon, as `qm_sermon_draft` keeps the one being written. */
export interface SermonDraft {
  sermonTitle: string;
  /** The day of preaching, such as "2026-04-05". */
  sermonDate: string;
  /** The id of its approach. */
  sermonType: string;
  /** Words in braces were supplied by the translators. */
  textPassage: string;
  mainPoints: string[];
  /** What is said on each point, at the point's place. */
  mainPointDetails: string[];
  introduction: string;
  conclusion: string;
  /** Epoch milliseconds; tells two sermons apart that take each other's place. Older ones lack it. */
  startedAt?: number;
}

const TEXTS = [
  'sermonTitle',
  'sermonDate',
  'sermonType',
  'textPassage',
  'introduction',
  'conclusion',
] as const;

export type SermonText = (typeof TEXTS)[number];

const THREE_POINTS = ['', '', ''];

/** Every stored sermon comes in here: it may be old, damaged or half empty. */
export function readSermon(stored: unknown): SermonDraft {
  const fields = isPlainObject(stored) ? stored : {};
  const text = (name: SermonText) => asText(fields[name]);
  const mainPoints = asTexts(fields.mainPoints) ?? THREE_POINTS;
  const details = asTexts(fields.mainPointDetails) ?? [];
  return {
    sermonTitle: text('sermonTitle'),
    sermonDate: text('sermonDate'),
    sermonType: text('sermonType'),
    textPassage: text('textPassage'),
    mainPoints,
    mainPointDetails: mainPoints.map((_, i) => details[i] ?? ''),
    introduction: text('introduction'),
    conclusion: text('conclusion'),
    startedAt: typeof fields.startedAt === 'number' ? fields.startedAt : undefined,
  };
}

function asText(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? `${value}` : '';
}

function asTexts(value: unknown): string[] | undefined {
  return Array.isArray(value) ? value.map(asText) : undefined;
}

export const BLANK_SERMON = readSermon(null);
