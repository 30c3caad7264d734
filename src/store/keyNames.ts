import { fileNameForKey, stemOf } from '@contract/storeFiles';

/**
 * File names have lost the ":" of their keys. Each prefix of record keys stands here with the keys
 * that only look like records of it, so that a file name can be read back as a key.
 */
const prefixes = new Map<string, Set<string>>([
  ['qm_study_workflow:', new Set(['qm_study_workflows'])],
  ['qm_study_sheet:', new Set(['qm_study_sheets'])],
  ['qm_morph_saved:', new Set(['qm_morph_saved_ids'])],
  ['qm_web_bookmarks:', new Set(['qm_web_bookmarks_ids'])],
  ['quillmeridian_my_study:', new Set(['quillmeridian_my_study_ids'])],
]);

export function registerKeyPrefix(prefix: string, keptKeys: string[]): void {
  if (prefix === safeName(prefix)) return;
  const kept = prefixes.get(prefix);
  if (kept) for (const key of keptKeys) kept.add(key);
  else prefixes.set(prefix, new Set(keptKeys));
}

export function canonicalKey(name: string): string {
  if (name !== safeName(name)) return name;
  for (const [prefix, keptKeys] of prefixes) {
    const isRecord = name.length > prefix.length && name.startsWith(safeName(prefix));
    if (isRecord && !keptKeys.has(name)) return prefix + name.slice(prefix.length);
  }
  return name;
}

export function keyFromFileName(fileName: string): string {
  const name = fileName.replace(/\.json$/, '');
  try {
    return canonicalKey(decodeURIComponent(name));
  } catch {
    return canonicalKey(name);
  }
}

function safeName(key: string): string {
  return stemOf(fileNameForKey(key));
}
