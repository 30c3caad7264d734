/**
 * Runs in a site's own script world, in place of calls that have no effect in a headless browser.
 * `inPage/` hears their events, and believes none without a click or key of the user's.
 */
import type { SiteCall } from './inPage/siteCalls';

const { clipboard } = navigator;
const { showPicker } = HTMLInputElement.prototype;

/** False when the call is not allowed now. */
function call(type: SiteCall, detail?: string, target: EventTarget = document): boolean {
  const options = { detail, bubbles: true, composed: true, cancelable: true };
  return target.dispatchEvent(new CustomEvent(type, options));
}

if (clipboard) {
  const writeText = async (text: string) => {
    if (!call('view-copy', String(text))) throw new DOMException('Not allowed', 'NotAllowedError');
  };
  const write = async (items: ClipboardItem[]) => {
    const item = items.find(({ types }) => types.includes('text/plain'));
    if (!item) throw new DOMException('Only text can be copied', 'NotAllowedError');
    await writeText(await (await item.getType('text/plain')).text());
  };
  Object.assign(clipboard, { writeText, write });
}

HTMLInputElement.prototype.showPicker = function () {
  if (call('view-picker', undefined, this)) showPicker.call(this);
};
