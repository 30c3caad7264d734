import type { DebateTag } from '@contract/debates';
import { categoryName, DIALECTICAL_CATEGORIES } from '@/shared/debates/categories';

/** A stretch of a paragraph, and the tags that cover all of it. */
export interface AnchorSegment {
  start: number;
  end: number;
  tags: readonly DebateTag[];
}

/** Cuts the text at every edge of a tag, and gives what lies between `from` and `to`. */
export function cutAtTags(
  length: number,
  tags: readonly DebateTag[],
  from = 0,
  to = length,
): AnchorSegment[] {
  const edges = tags.flatMap(({ spanStart = 0, spanEnd = 0 }) => [
    Math.max(0, spanStart),
    Math.min(length, spanEnd),
  ]);
  const cuts = [...new Set([0, length, ...edges])].sort((a, b) => a - b);
  return cuts
    .slice(1)
    .map((end, before) => {
      const start = cuts[before] ?? 0;
      const covering = tags.filter(
        ({ spanStart = 0, spanEnd = 0 }) => spanStart <= start && spanEnd >= end,
      );
      return { start: Math.max(start, from), end: Math.min(end, to), tags: covering };
    })
    .filter(({ start, end }) => start < end);
}

/** The tag whose category gives the stretch its colours. */
export function leadTag(tags: readonly DebateTag[]): DebateTag | undefined {
  const priority = ({ category }: DebateTag) => DIALECTICAL_CATEGORIES[category]?.priority ?? 0;
  const [first, ...others] = tags;
  return others.reduce(
    (lead, tag) => (lead && priority(tag) <= priority(lead) ? lead : tag),
    first,
  );
}

export function describeTags(tags: readonly DebateTag[]): string {
  return tags
    .map(({ category, speaker = '' }) => `${categoryName(category)}: ${speaker}`)
    .join(' • ');
}
