import type { WebItem } from '@contract/studySheet';
import type { PageSnapshot } from '@contract/webViewer';
import { oneAtATime } from '@core/oneAtATime';
import { citeWebPage } from '@/shared/web/citeWebPage';
import { viewerSnapshot } from '@/shared/web/webViewerBridge';
import { updateSheetItemLater } from '@/store/study/sheetChanges';
import { failedTo } from '@/utils/errorReports';

const DAY = 24 * 60 * 60 * 1000;
const MOST_AUTHORS = 6;

/** Each look at a page opens a browser page of its own: a long sheet must not open fifty. */
const enqueue = oneAtATime();

export function isRefreshDue({ url, snapshot, snapshotAt }: WebItem): boolean {
  if (!url) return false;
  return !snapshot || !snapshotAt || Date.now() - Date.parse(snapshotAt) > DAY;
}

/**
 * Takes a new picture of the page, and fills in what the item does not know of it yet. Of a page that
 * did not load the item keeps all that it has; false then.
 */
export async function refreshWebItem(
  sheetId: string,
  item: WebItem & { id: string },
): Promise<boolean> {
  const answer = await enqueue(() => viewerSnapshot(item.url)).catch(
    failedTo('read the web page', null),
  );
  if (answer) await updateSheetItemLater(sheetId, item.id, refreshed(item, answer));
  return answer !== null;
}

export function refreshed(item: WebItem, { image, meta: page }: PageSnapshot): Partial<WebItem> {
  // It was put on the sheet when the page could not be read.
  const isUnread = !item.title || item.title === item.url;
  const title = isUnread ? page.title || item.title : item.title;
  const cited = { ...page, url: item.url, pageUrl: item.url, title };
  const snapshot = image ?? item.snapshot;
  return {
    ...(snapshot && { snapshot }),
    snapshotAt: new Date().toISOString(),
    title,
    site: item.site || page.site || '',
    description: item.description || page.description || '',
    published: item.published || page.published || '',
    authors: item.authors?.length ? item.authors : (page.authors ?? []).slice(0, MOST_AUTHORS),
    citation: (!isUnread && item.citation) || citeWebPage(cited).note.text,
  };
}
