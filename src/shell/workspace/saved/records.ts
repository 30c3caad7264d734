import { parseJSON } from '@/utils/parseJSON';

/** Stored text may hold anything: it is looked at field by field. */
export type Stored = Record<string, unknown>;

export function isRecord(value: unknown): value is Stored {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function parseRecord(text: string | null | undefined): Stored | undefined {
  const value: unknown = parseJSON(text);
  return isRecord(value) ? value : undefined;
}

export function recordsIn(list: unknown): Stored[] {
  return Array.isArray(list) ? list.filter(isRecord) : [];
}
