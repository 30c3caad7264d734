/*
 * Builds the citation of the tab's current page and delivers it to the clipboard, a Study Sheet or
 * an editor, then gives back the notice to show. Editors are reached by an event that carries a
 * shared object: whoever takes the citation marks it as handled, and the code after the event
 * picks a fallback if nobody did.
 */
import { emit } from '@contract/events';
import { citeWebPage } from '@/shared/web/citeWebPage';
import { insertIntoWriting } from '@/shared/web/insertIntoWriting';
import { viewerMeta } from '@/shared/web/webViewerBridge';
import { requestAddToSheet, webSheetItem } from '@/store/study/sheetItems';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { failedTo } from '@/utils/errorReports';
import type { ViewerTab } from './viewerTab';

export type CiteAction = 'notes' | 'writing' | 'sheet' | 'copy' | 'bibliography';

/** Sends the citation of the page where the user wants it. Gives what to tell them. */
export async function citePage(tab: ViewerTab, action: CiteAction): Promise<string> {
  const { url, title } = tab.state.get();
  // If the page's own details cannot be read or are null, the address and title from the tab's
  // state stand in.
  const meta = (await viewerMeta(tab.tabId).catch(
    failedTo('read what the page says of itself', null),
  )) ?? { url, title };
  const { source, note, entry } = citeWebPage({ pageUrl: url, ...meta });

  async function copy({ text, html }: typeof note, notice: string): Promise<string> {
    return (await copyToClipboard(text, html)) ? notice : COPY_FAILED;
  }

  if (action === 'copy') return copy(note, 'Citation copied');
  if (action === 'bibliography') return copy(entry, 'Bibliography entry copied');
  if (action === 'sheet') {
    requestAddToSheet(webSheetItem({ url: source.url, meta, citation: note.text }));
    return '';
  }

  const insert = {
    target: action,
    ...note,
    url: source.url,
    title: source.title,
    source,
    handled: false,
  };
  // The flag is read right after this call, so a listener must set it on this very object before
  // emit returns.
  emit('qm-insert-citation', insert);
  if (action === 'notes') {
    if (insert.handled) return 'Citation added to the note';
    return copy(note, 'Open a note for editing to insert it there; the citation is copied');
  }
  // The second way is tried only when no listener took the citation, so it is not inserted twice.
  const isAdded = insert.handled || insertIntoWriting(insert);
  return isAdded ? 'Citation added to Start Writing' : 'The citation could not be added';
}
