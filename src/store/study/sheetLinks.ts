import type { SheetLink, StudySheet } from '@contract/studySheet';

export function isSameLink(one: Omit<SheetLink, 'id'>, other: SheetLink): boolean {
  return one.from === other.from && one.to === other.to && one.type === other.type;
}

/** Two devices may each have drawn the same link, or one a link to what the other removed. */
export function withValidLinks(sheet: Partial<StudySheet>): Partial<StudySheet> {
  if (!Array.isArray(sheet.items) || !Array.isArray(sheet.edges)) return sheet;
  const itemIds = new Set(sheet.items.map(({ id }) => id));
  const edges = sheet.edges
    .filter(({ from, to }) => itemIds.has(from) && itemIds.has(to))
    .filter((link, index, all) => index === all.findIndex((other) => isSameLink(link, other)));
  return { ...sheet, edges };
}
