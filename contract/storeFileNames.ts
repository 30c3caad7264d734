/**
 * Every key has a file of its own, also on a disk that ignores case or normalises Unicode. A name has
 * one of three forms, and only the last two hold a "%" or a "~":
 *
 *     qm_study_sheet:sh_1       qm_study_sheet_sh_1.json        plain, if it reads back as the key
 *     qm_study_sheet:ὁ          qm_study_sheet%3A%E1%BD%81.json escaped
 *     a key too long for that   its-beginning~hash.json         the file's first line holds the key
 *
 * The tables below decide the names of files that users have. Never change them: the keys of a new
 * store need no row, and simply take the escaped form.
 */

/** Each prefix of record keys, with the keys that only look like its records in a file's name. */
export const RECORD_PREFIXES: Readonly<Record<string, readonly string[]>> = {
  'qm_study_workflow:': ['qm_study_workflows'],
  'qm_study_sheet:': ['qm_study_sheets'],
  'qm_morph_saved:': ['qm_morph_saved_ids'],
  'qm_web_bookmarks:': ['qm_web_bookmarks_ids'],
  'quillmeridian_my_study:': ['quillmeridian_my_study_ids'],
  'qm_writing_doc:': ['qm_writing_doc_ids'],
  'qm_citation_entry:': ['qm_citation_entry_ids'],
};

const KEYS_WITH_CAPITALS = new Map(
  [
    'qm.chartFormats',
    'qm.greekLexicon',
    'qm.hebrewLexicon',
    'qm.sermonPlanner',
    'quillMeridian.citationBin.migrated',
    'quillMeridian.citationBin.v1',
    'quillMeridian.citationStyle.v1',
    'quillMeridianAddToMemory',
    'quillMeridianBibleTarget',
  ].map((key) => [key.toLowerCase(), key]),
);

/** "marker:name@domain" */
const OF_ACCOUNT = /^(qm_(?:kv|notes)_(?:seeded|sync_cursor(?:_head)?))_(.+)_([^_]+)$/;
/** "kind:key:suffix" */
const ABOUT_KEY = /^(qm_(?:sync_base|damaged|set_aside))_(.+)_([^_]+)$/;

/** A name has 255 bytes, and ends in ".json.tmp" while it is written. */
const LONGEST_STEM = 246;
const KEPT_OF_LONG_KEY = 120;

export function fileNameForKey(key: string): string {
  const plain = plainName(key);
  const readsBack = key !== '' && keyOfPlainName(plain.toLowerCase()) === key;
  const stem = readsBack ? plain : escapedName(key);
  if (stem !== null && stem.length <= LONGEST_STEM) return `${stem}.json`;
  return `${plain.slice(0, KEPT_OF_LONG_KEY)}~${hash(key)}.json`;
}

/** Of a hashed name only the beginning comes back, which is enough to tell whose data it is. */
export function keyFromFileName(file: string): string {
  const stem = file.replace(/\.json$/, '');
  if (!stem.includes('%')) return keyOfPlainName(stem);
  try {
    return decodeURIComponent(stem);
  } catch {
    return stem;
  }
}

export function isHashedFileName(file: string): boolean {
  return file.includes('~');
}

export function isStoreFileName(file: string): boolean {
  return /^[\w.%~-]+\.json$/.test(file);
}

/** The key with "_" for every character that a file's name can't be trusted with. */
export function plainName(key: string): string {
  return key.replace(/[^\w.-]/g, '_');
}

const RECORD_NAMES = Object.entries(RECORD_PREFIXES).map(([prefix, keptKeys]) => ({
  prefix,
  start: plainName(prefix),
  keptKeys,
}));

function keyOfPlainName(name: string): string {
  for (const { prefix, start, keptKeys } of RECORD_NAMES) {
    const isRecord = name.length > start.length && name.startsWith(start);
    if (isRecord && !keptKeys.includes(name)) return prefix + name.slice(start.length);
  }
  const marker = OF_ACCOUNT.exec(name);
  if (marker) return `${marker[1]}:${marker[2]}@${marker[3]}`;
  const about = ABOUT_KEY.exec(name);
  if (about) return `${about[1]}:${keyOfPlainName(about[2] ?? '')}:${about[3]}`;
  return KEYS_WITH_CAPITALS.get(name) ?? name;
}

/** null for an empty key, and for one with half a character. */
function escapedName(key: string): string | null {
  if (key === '' || /\p{Surrogate}/u.test(key)) return null;
  const escaped = key.replace(/[^a-z0-9_.-]/gu, percentEncode);
  // Without a "%" it would be another key's plain name.
  return escaped === key ? percentEncode(key.charAt(0)) + key.slice(1) : escaped;
}

function percentEncode(character: string): string {
  const code = character.charCodeAt(0);
  if (code > 127) return encodeURIComponent(character);
  return `%${code.toString(16).toUpperCase().padStart(2, '0')}`;
}

/** FNV-1a of 128 bits: the page has no digest that it need not wait for. */
function hash(text: string): string {
  let sum = 0x6c62272e07bb014262b821756295c58dn;
  for (let i = 0; i < text.length; i++) {
    sum = BigInt.asUintN(128, (sum ^ BigInt(text.charCodeAt(i))) * (2n ** 88n + 0x13bn));
  }
  return sum.toString(36);
}
