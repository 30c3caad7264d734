/** The advertisements of a book, which are hidden unless the user asks for them. */
import { safeFilePath } from '@core/books/fileNames';
import { contentLoader } from '@/store/contentLoader';
import { kvStore } from '@/store/kvStore';

export const SHOW_ADS_KEY = 'qm_show_ads';

const { find: loadAdIndex } = contentLoader({
  read: (file: { volumes?: Record<string, unknown> }) => file.volumes,
});
const { find: loadAdList } = contentLoader({
  read: ({ hide }: { hide?: number[] }) => (Array.isArray(hide) ? new Set(hide) : null),
});

export function showAdsEnabled(): boolean {
  return kvStore.getItem(SHOW_ADS_KEY) === '1';
}

/** The numbers of its advertisement paragraphs; null when it has none or they cannot be read. */
export async function loadAdHideSet(slug?: string | null): Promise<ReadonlySet<number> | null> {
  const volumes = slug ? await loadAdIndex('/data/ads/index.json') : null;
  return slug && volumes?.[slug] ? loadAdList(safeFilePath('/data/ads/', slug, '.json')) : null;
}

export function adCounts(ads: ReadonlySet<number> | null, showAds: boolean) {
  return { adParagraphs: ads?.size ?? 0, adsHidden: ads !== null && !showAds };
}
