/*
 * Checks that copying a selection and pressing "cite" name the same source for it: words marked as
 * another's are "Quoted by" the speaker, his own words are plainly his, though both stand in one
 * paragraph.
 */
import type { DebateContentItem, LoadedDebate } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { installCopyWithSources } from '@/shared/assistant/copying/copyWithSources';
import { TabContext } from './context';
import { ParagraphBody } from './ParagraphBody';
import { ParagraphTools } from './ParagraphTools';

const OWN = 'Hear what he prayed: ';
const PRAYER = 'Incline thine ears to us, and hear thy servant whom thou hast nourished.';
const SAID = 'I waited in vain yesterday, “as he well knows”, for one argument.';

// In the first two cases the prayer starts at offset 21, where the speaker's own words end, and
// just the selection differs. In the third, quotation marks within his own speech must not make it
// a quotation.
test.each<[string, Partial<DebateContentItem>, string, string]>([
  [OWN + PRAYER, { others: [{ index: OWN.length, length: PRAYER.length }] }, PRAYER, 'Quoted by '],
  [OWN + PRAYER, { others: [{ index: OWN.length, length: PRAYER.length }] }, OWN, ''],
  [SAID, { quoted: false }, SAID, ''],
])('of “%s” each part is cited as his whose it is', (text, more, marked, by) => {
  installCopyWithSources();
  const item = { type: 'paragraph', speaker: 'A. Ames', text: asPrinted(text), ...more };
  const tab = { debate: { id: 'd', title: 'On Prayer' } as LoadedDebate, tab: {}, tabIndex: 0 };
  const { container } = render(
    <TabContext value={{ ...tab, onOpenVerse: () => undefined } as never}>
      <div data-debate-para="2">
        <ParagraphBody item={item as DebateContentItem} index={2}>
          <ParagraphTools item={item as DebateContentItem} index={2} />
        </ParagraphBody>
      </div>
    </TabContext>,
  );
  // The offsets are counted in the whole text, so this first text node has to reach at least to
  // the end of the marked words.
  const node = document.createTreeWalker(container, NodeFilter.SHOW_TEXT).nextNode() as Text;
  const start = text.indexOf(marked);
  getSelection()?.setBaseAndExtent(node, start, node, start + marked.length);
  const clipboardData = new DataTransfer();
  container.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true }));
  // The paragraph's index is 2, and citations count from 1.
  expect(clipboardData.getData('text/plain')).toContain(`1. ${by}A. Ames, “On Prayer”, ¶3.`);
  // The selection made above still stands, and the button's citation depends on it too.
  fireEvent.click(screen.getByRole('button', { name: 'cite' }));
  expect(screen.getByTestId('debate-citation').textContent).toBe(`${by}Ames, "On Prayer", ¶3.`);
});
