import { INLINE_TAG } from '@core/books/searchText';

/** Stands for a tag while the rules run, so that they leave it whole and look through it. */
const TAG = '\uE000';

type Repair = [fault: RegExp, repair: string];

const STARRED: Repair = [/(?<=[^*])\*([^*\n]+)\*(?!\*)/g, '$1'];

const QUOTES: Repair[] = [
  [/(?<=\w\uE000*)'(?=\uE000*\w)/g, '’'],
  [/"(?<=(?:^|[\s({[])\uE000*")/g, '“'],
  [/"/g, '”'],
  [/'(?<=(?:^|[\s({[])\uE000*')/g, '‘'],
  [/'/g, '’'],
];

/** What converters leave, and what scanners misread. */
const DEBRIS: Repair[] = [
  [/\\\|/g, '‖'],
  [/\\dagger\b/g, '†'],
  [/\\ddagger\b/g, '‡'],
  [/\\S\b/g, '§'],
  [/\\P\b/g, '¶'],
  [/(?<=[A-Za-z.])== */g, ' = '],
  [/\b- \b/g, ' '],
  [/behoved/g, 'behooved'],
  [/\bBee the\b/g, 'see the'],
  [/\bto bee\b/g, 'to see'],
  [/thud received/g, 'cloud received'],
  [/shall be burn\b/g, 'shall be turned'],
  [/\banto\b/g, 'unto'],
];

/** In a proofread text, a star or an odd spelling is the author's own. */
export function repairText(text: string, isProofread = false): string {
  const rules = isProofread ? QUOTES : [STARRED, ...QUOTES, ...DEBRIS];
  const tags = text.match(INLINE_TAG) ?? [];
  const masked = text.replaceAll(TAG, '').replace(INLINE_TAG, TAG);
  const repaired = rules.reduce((rest, [fault, repair]) => rest.replace(fault, repair), masked);
  return repaired.replaceAll(TAG, () => tags.shift() ?? '');
}
