/** The panels to choose from, in the order of their chips. */
export const VERSE_STUDY_FILTERS = {
  all: 'All',
  words: 'Words',
  margins: 'Margins',
  notes: 'Notes',
  tags: 'Tags',
  people: 'People',
  themes: 'Themes',
  debate: 'Debate',
  commentaries: 'Commentaries',
  library: 'Library',
  sermons: 'Sermons',
  classes: 'Bible Classes',
} as const;

export type StudyFilter = keyof typeof VERSE_STUDY_FILTERS;

/** "All" stands alone, and comes back when nothing else is left. */
export function toggleFilter(
  chosen: readonly StudyFilter[],
  filter: StudyFilter,
): readonly StudyFilter[] {
  if (filter === 'all') return ['all'];
  const others = chosen.filter((other) => other !== 'all' && other !== filter);
  const next = chosen.includes(filter) ? others : [...others, filter];
  return next.length > 0 ? next : ['all'];
}
