import type { NavData } from '@contract/navigation';

/** A screen that somebody asks for, and what it is to show. */
export interface ScreenRequest {
  moduleKey: string;
  data: NavData | null;
  /** It was asked for under a key of earlier versions. */
  legacy?: boolean;
}

/** Keys of earlier versions lead to today's screens, unless the registry still has them. */
export function mapLegacyModule(
  key: string,
  data?: NavData | null,
  registry: object = {},
): { moduleKey: string; data: NavData | null } {
  const unchanged = { moduleKey: key, data: data ?? null };
  if (Object.hasOwn(registry, key)) return unchanged;
  if (key === 'RAZUR UZIVE VOVARUR') return { ...unchanged, moduleKey: 'CURRICULUM_STUDIO' };
  if (key === 'MORPH SEARCH') return { moduleKey: 'WORD STUDY', data: morphSearchFromLegacy(data) };
  return unchanged;
}

export function morphSearchFromLegacy(data?: NavData | null): NavData {
  const { strong, guided, morph, _ts, _alwaysNew } = data ?? {};
  const search = strong || guided ? onlySet({ strong, guided }) : undefined;
  return onlySet({ view: 'search', search, morph, _ts, _alwaysNew });
}

/** A request in the one form that the routes compare. */
export function screenRequest(
  key: string,
  data?: NavData | null,
  registry?: object,
): ScreenRequest {
  const mapped = mapLegacyModule(key, data, registry);
  return {
    moduleKey: mapped.moduleKey,
    data: mapped.data && withTextBookId(mapped.data),
    legacy: mapped.moduleKey !== key,
  };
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
  const { book, chapter, verse } = data;
  if (moduleKey === 'VERSE STUDY' && book && chapter && verse) {
    return `verse:${book} ${chapter}:${verse}`;
  }
  const doc = data.activeDoc as NavData | null | undefined;
  return data.openBookId || data.id || data.title || doc?.id || doc?.title || undefined;
}

function onlySet(fields: NavData): NavData {
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
}
