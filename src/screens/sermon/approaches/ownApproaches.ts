import { COLORS } from '@contract/colors';
import { plural } from '@core/text/plural';
import {
  findApproach,
  READY_HEADINGS,
  SERMON_APPROACHES,
  type SermonApproach,
} from '@/shared/documents/sermon/approaches';
import { recordsWith, withFields } from '@/store/fields';
import { storedValue, useStored } from '@/store/storedValue';

export type Section = SermonApproach['structure'][number];

const NEW_APPROACH = {
  name: '',
  icon: null,
  description: '',
  color: COLORS.crimson,
  structure: [],
};

/** The approaches that the user has built, in the order in which they were saved. */
export const ownApproaches = storedValue('qm_sermon_custom_workflows', {
  fallback: {},
  normalize: (all: Record<string, SermonApproach>) =>
    Object.fromEntries(Object.entries(all).map(([id, stored]) => [id, soundApproach(id, stored)])),
});

function soundApproach(id: string, stored: SermonApproach): SermonApproach {
  const approach = withFields(stored, NEW_APPROACH);
  return { ...approach, id, structure: recordsWith(approach.structure, { title: '', hint: '' }) };
}

const withOwn = (own: Record<string, SermonApproach>) => [
  ...SERMON_APPROACHES,
  ...Object.values(own),
];

export function useApproaches(): SermonApproach[] {
  return withOwn(useStored(ownApproaches));
}

export function approachOf(id: string | null): SermonApproach | undefined {
  return findApproach(id, Object.values(ownApproaches.get()));
}

/** What is shown and printed for the type of a sermon: of an own approach its name, not its id. */
export function sermonTypeText(type: string): string {
  const approach = approachOf(type);
  return (approach?.isCustom ? approach.name : approach?.id) ?? '';
}

/** Whether the sermon's own approach has put this heading there. Any other was typed by the user. */
export function isSectionTitle(point: string, sermonType: string): boolean {
  return approachOf(sermonType)?.structure.some(({ title }) => title === point) ?? false;
}

/**
 * Headings that only say what belongs there, also in an own approach that was made of them. Those that the
 * user has named are his own words.
 */
export function isPlaceholder(point: string, sermonType: string): boolean {
  return isInstruction(point) || (READY_HEADINGS.has(point) && isSectionTitle(point, sermonType));
}

/**
 * "Verses X-Y: [Second Section]" and "Point 2 + Scripture Support" are no headings for hearers. They may be
 * left from the approach before.
 */
export function isInstruction(point: string): boolean {
  return READY_HEADINGS.has(point) && /\[.+\]$|^Point \d/.test(point);
}

export function saveOwnApproach(name: string, structure: Section[]): void {
  const approach: SermonApproach = {
    ...NEW_APPROACH,
    id: `custom-${Date.now().toString(36)}`,
    name: name.trim(),
    isCustom: true,
    description: `${plural(structure.length, 'section')}, your order`,
    structure,
  };
  ownApproaches.update((own) => ({ ...own, [approach.id]: approach }));
}
