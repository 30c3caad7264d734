import type { GreekChapter } from '@contract/interlinear';
import type { ChapterRef } from '@core/bible/chapters';
import { loadGreekChapter } from '@/scripture/originalChapters';
import { alignBreakdownGlosses } from '@/shared/words/glosses';
import { isPhoneApp } from '@/store/platform';
import { loadBreakdown } from '../breakdown/loadBreakdown';

export interface ShownChapter extends ChapterRef {
  verses: GreekChapter;
  /** For each verse, the glosses that fit the place of its words. */
  glosses: ReturnType<typeof alignBreakdownGlosses>;
}

/** To fit the glosses to their words takes a while, and users go back and forth. */
const loaded = new Map<string, ShownChapter>();

export async function loadShownChapter(place: ChapterRef): Promise<ShownChapter | null> {
  const key = `${place.book} ${place.chapter}`;
  const known = loaded.get(key);
  if (known) return known;
  // Together, or the glosses would change under the reader's eyes.
  const [verses, breakdown] = await Promise.all([
    loadGreekChapter(place.book, place.chapter),
    isPhoneApp() ? null : loadBreakdown('greek', place),
  ]);
  if (!verses?.length) return null;
  // Without a breakdown each word has its own gloss.
  const sentences = typeof breakdown === 'string' ? null : breakdown;
  const shown = { ...place, verses, glosses: alignBreakdownGlosses(verses, sentences) };
  // Without the breakdown the next opening tries again.
  if (sentences) loaded.set(key, shown);
  return shown;
}
