import type { NavData } from '@contract/navigation';
import { reportLinkFailure } from '@/scripture/linkFailures';
import { verseHistory } from '@/scripture/verseHistory';
import { canOpenModule, findEntry, moduleRegistry } from '../../moduleRegistry';

/** A screen that somebody asks for, and what it is to show. */
export interface ScreenRequest {
  moduleKey: string;
  data: NavData | null;
  /** It was asked for under a key of earlier versions. */
  isLegacy: boolean;
}

/** Keys of earlier versions lead to today's screens. */
export function mapLegacyModule(
  key: string,
  data: NavData | null = null,
): { moduleKey: string; data: NavData | null } {
  for (const { key: moduleKey, legacyKeys = {} } of Object.values(moduleRegistry)) {
    const convert = Object.hasOwn(legacyKeys, key) && legacyKeys[key];
    if (convert) return { moduleKey, data: convert(data) };
  }
  return { moduleKey: key, data };
}

/** A request in the one form that the routes compare. */
export function screenRequest(key: string, given?: NavData | null): ScreenRequest {
  const { moduleKey, data } = mapLegacyModule(key, given);
  return { moduleKey, data: data && withTextBookId(data), isLegacy: moduleKey !== key };
}

/** The request when it can be opened; otherwise the user is told why not. */
export function checkRequest(key: string, data?: NavData | null): ScreenRequest | undefined {
  const request = screenRequest(key, data);
  if (!canOpenModule(request.moduleKey)) {
    reportLinkFailure(String(key), 'unknown-module', 'navigate');
    return undefined;
  }
  const refusal = moduleRegistry[request.moduleKey].refusal?.(request.data ?? {});
  if (!refusal) return request;
  reportLinkFailure(key, refusal, 'navigate', refusal);
  return undefined;
}

/** Every passage that the Bible is sent to can be gone back to. */
export function recordPassage({ moduleKey, data }: ScreenRequest): void {
  if (moduleKey === 'BIBLE TEXTS') verseHistory.push(data);
}

/** Some senders have a book's id as a number, some as text. */
export function withTextBookId(data: NavData): NavData {
  return typeof data.openBookId === 'number' ? { ...data, openBookId: `${data.openBookId}` } : data;
}

export function hasFields(data: NavData | null | undefined): data is NavData {
  return !!data && Object.keys(data).length > 0;
}

export function without(data: NavData | null | undefined, ...fields: string[]): NavData {
  return Object.fromEntries(Object.entries(data ?? {}).filter(([key]) => !fields.includes(key)));
}

/** What tells one tab of a screen from another; undefined when any of them will do. */
export function identityOf(moduleKey: string, data: NavData | null | undefined): unknown {
  if (!data) return undefined;
  const own = findEntry(moduleKey)?.tabIdentity?.(data);
  const doc = data.activeDoc as NavData | null | undefined;
  return own || data.openBookId || data.id || data.title || doc?.id || doc?.title || undefined;
}
