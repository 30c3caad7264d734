import { getVersionInfo } from '@core/bible/versions';
import type { Content } from '@/store/contentStatus';
import { bibleFolder, builtInBook } from './bibleFiles';

/** A version's text, to ask `whyMissing` about. */
export function versionContent(version: string): Content {
  const { id, label, source } = getVersionInfo(version);
  const content = { path: bibleFolder(id), name: label };
  return source === 'bundled' ? { ...content, isInstalled: () => hasBuiltInText(id) } : content;
}

/** Of which the lessons, the memory cards and the examples quote their verses. */
export const KJV_TEXT: Content = { ...versionContent('KJV'), name: 'The King James text' };

/** Reads only the shortest book. */
export function hasBuiltInText(id: string): boolean {
  return builtInBook(id, 'twojohn') !== undefined;
}
