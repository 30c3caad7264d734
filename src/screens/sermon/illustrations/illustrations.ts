/*
 * Changes the user's own illustrations, and filters and formats illustrations for the screen. Each
 * change hands the store a function of its current list, so it builds on what is stored at that
 * moment and not on what a screen read earlier.
 */
import { findTyped } from '@core/search/findTyped';
import { type Edit, withEdit } from '@/store/edits';
import { EMPTY_ILLUSTRATION, type Illustration, ownIllustrations } from '@/store/illustrations';
import { randomLetters } from '@/utils/ids';

/** What the user fills in. */
export type IllustrationTexts = Pick<
  Illustration,
  'title' | 'content' | 'category' | 'source' | 'tags'
>;

export interface IllustrationFilter {
  search: string;
  /** All of them where it is empty. */
  category: string;
  favoritesOnly: boolean;
}

/** An edited illustration keeps its place. One that was deleted meanwhile comes back. */
export function saveIllustration(
  edit: Edit<IllustrationTexts>,
  id = `ill-${Date.now().toString(36)}${randomLetters(6)}`,
): void {
  const now = new Date().toISOString();
  ownIllustrations.update((all) => {
    const edited = all.find((other) => other.id === id);
    // A new illustration and one deleted meanwhile both start from the empty one, and go to the
    // front of the list.
    const before = edited ?? { ...EMPTY_ILLUSTRATION, id, createdAt: now };
    const saved = { ...withEdit(ownIllustrations.key, before, edit), updatedAt: now };
    return edited ? all.map((other) => (other === edited ? saved : other)) : [saved, ...all];
  });
}

export function deleteIllustration(id: string): void {
  ownIllustrations.update((all) => all.filter((illustration) => illustration.id !== id));
}

/** The star of a built-in illustration is that of the user's copy, which the first star makes. */
export function toggleFavorite(illustration: Illustration): void {
  const { id, prebuilt } = illustration;
  ownIllustrations.update((all) => {
    if (all.some((other) => other.id === id))
      return all.map((other) =>
        other.id === id ? { ...other, favorite: !other.favorite } : other,
      );
    // An illustration that is neither stored nor built-in, such as a search result, leaves the
    // list as it is.
    return prebuilt ? [{ ...illustration, favorite: true, prebuilt: false }, ...all] : all;
  });
}

export function matching(all: Illustration[], filter: IllustrationFilter): Illustration[] {
  const { category, favoritesOnly, search } = filter;
  const chosen = all.filter(
    (illustration) =>
      (!category || illustration.category === category) &&
      (!favoritesOnly || illustration.favorite),
  );
  // Only the test for blankness trims. The search itself keeps its spaces, so 'salt ' differs from
  // 'salt'.
  if (!search.trim()) return chosen;
  return findTyped(chosen, search, ({ title, content, tags }) =>
    [title, content, ...tags].join('\n'),
  );
}

export function illustrationInsertText({ title, content, source }: Illustration): string {
  // Without a source the spread adds no element, so the text doesn't end in blank lines.
  return [`**${title}**`, content, ...(source ? [`— ${source}`] : [])].join('\n\n');
}
