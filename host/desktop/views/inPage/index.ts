/**
 * Runs in every frame of an outside page, in a script world that the page's code can't see. It tells
 * the host what a headless browser shows nowhere: the cursor, the caret, menus and drop-down lists.
 */
import { watchCursor } from './cursor';
import { watchDropDowns } from './dropDown';
import { chooseOption } from './lists';
import { pick, watchPickers } from './pickers';
import { nextReports, report } from './reports';
import { onSiteCall } from './siteCalls';
import { watchSuggestions } from './suggestions';
import { focusedElement, isTextField, paste, selectedText, watchCaret } from './textFields';
import { watchTitle } from './title';

if (window.top !== window) {
  window.addEventListener(
    'pointerdown',
    ({ clientX: x, clientY: y }) => report({ type: 'press', x, y }),
    true,
  );
}
watchCursor();
watchCaret();
watchDropDowns();
watchSuggestions();
watchPickers();
watchTitle();
onSiteCall('view-copy', ({ detail }) => report({ type: 'copy', text: String(detail) }));
afterPage('contextmenu', (event) => {
  if (event.defaultPrevented) return;
  event.preventDefault();
  const path = event.composedPath();
  const link = path.find((it) => it instanceof HTMLAnchorElement && it.href);
  report({
    type: 'menu',
    link: link ? (link as HTMLAnchorElement).href : '',
    selection: selectedText(),
    isEditable: isTextField(focusedElement()),
  });
});
for (const type of ['copy', 'cut']) {
  afterPage(type, (event) => {
    const { clipboardData, defaultPrevented } = event as ClipboardEvent;
    const text = defaultPrevented ? clipboardData?.getData('text/plain') : selectedText();
    report({ type: 'copy', text: text ?? '' });
  });
}

Object.assign(globalThis, { quillmeridianView: { nextReports, chooseOption, pick, paste } });

/** Listens after the page's own listeners, which may have prevented the event. */
function afterPage(type: string, listener: (event: Event) => void): void {
  window.addEventListener(
    type,
    (event) => {
      if (event.isTrusted) window.addEventListener(type, listener, { once: true });
    },
    true,
  );
}
