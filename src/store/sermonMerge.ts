import { isPlainObject } from '@core/isPlainObject';
import { parseJSON } from '@/utils/parseJSON';
import { textHash } from '@/utils/textHash';
import { type Merge, mergeByRecord } from './merges';

type Fields = Record<string, unknown>;

/** By so many letters of its beginning a text is known again after it was edited. */
const BEGINNING = 20;

export const SERMON_POINTS = ['mainPoints', 'mainPointDetails'] as const;
export const SERMON_TEXTS = {
  ...({ sermonTitle: 'line', mainPoints: 'line' } as const),
  ...({ textPassage: 'text', introduction: 'text', conclusion: 'text' } as const),
  mainPointDetails: 'text',
} as const;

const mergeVersions = mergeByRecord({
  texts: SERMON_TEXTS,
  positional: [...SERMON_POINTS],
  paired: SERMON_POINTS,
  keepsWhole: 'mine',
});

/** For the sermon that is being written. Of two different sermons this device keeps its own. */
export const mergeSermons: Merge = (mineText, theirText, baseText) => {
  const [mine, theirs, base] = [mineText, theirText, baseText].map(readFields);
  const isOther = mine && theirs && haveParted(mine, theirs, base ?? {});
  return isOther ? mineText : mergeVersions(mineText, theirText, baseText);
};

/** One of the devices has begun a new sermon, or both have. */
function haveParted(mine: Fields, theirs: Fields, base: Fields): boolean {
  if (mine.startedAt && theirs.startedAt) return mine.startedAt !== theirs.startedAt;
  const titles = new Set([mine, theirs, base].map(({ sermonTitle }) => sermonTitle || ''));
  const hasTitles = Boolean(mine.sermonTitle && theirs.sermonTitle);
  const isNew = (sermon: Fields) => isNewSermon(sermon, base);
  return (hasTitles && titles.size === 3) || [mine, theirs].some(isNew);
}

/**
 * Whether it was begun in the place of the one before. Sermons of older versions don't tell when they
 * were begun: then nothing of what was written before is left in a new one.
 */
export function isNewSermon(sermon: Fields, before: Fields): boolean {
  if (sermon.startedAt && before.startedAt) return sermon.startedAt !== before.startedAt;
  const beginnings = textsOf(before).map((text) => text.slice(0, BEGINNING));
  const isKept = (text: string) => beginnings.some((beginning) => text.includes(beginning));
  return beginnings.length > 0 && !textsOf(sermon).some(isKept);
}

/** The sermon that has lost a merge becomes a document of My Study, and can be opened again. */
export function sermonCopy(text: string, device: string): [key: string, text: string][] {
  const sermon = readFields(text);
  if (!sermon) return [];
  const now = new Date().toISOString();
  const copy = {
    id: `sermon-${textHash(text)}`,
    category: 'sermon',
    title: `${sermon.sermonTitle || 'Untitled Sermon'} (from ${device})`,
    body: textsOf(sermon).join('\n\n'),
    tags: [],
    createdAt: now,
    updatedAt: now,
    sermonData: { v: 1, ...sermon, docFormat: null },
  };
  return [[`quillmeridian_my_study:${copy.id}`, JSON.stringify(copy)]];
}

/** What the user has written, but for the points: outlines have those in common. */
function textsOf(sermon: Fields): string[] {
  const { sermonTitle, textPassage, introduction, mainPointDetails, conclusion } = sermon;
  return [sermonTitle, textPassage, introduction, mainPointDetails, conclusion]
    .flat()
    .filter((text): text is string => typeof text === 'string' && text.trim() !== '');
}

function readFields(text: string | null | undefined): Fields | undefined {
  const fields = parseJSON(text);
  return isPlainObject(fields) ? fields : undefined;
}
