// @vitest-environment jsdom
// What is proven here hangs on mutation records that come as they do in browsers.

import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { VersePopupContext } from '../popup/useVersePopup';
import { autolinkScripture } from './autolink';
import { ScriptureAutolinker } from './ScriptureAutolinker';

/**
 * One object for all renders, so the effect that depends on the pop-up does not run again when a
 * page is redrawn.
 */
const popup = { showPopup: vi.fn(async () => {}), hidePopup() {} };

afterEach(() => {
  // Unmounts the page, which undoes its effects before the next test. The spy is shared, so its
  // calls are cleared as well.
  cleanup();
  popup.showPopup.mockClear();
});

function Page({ children }: { children: ReactNode }) {
  return (
    <VersePopupContext value={popup}>
      <ScriptureAutolinker>{children}</ScriptureAutolinker>
    </VersePopupContext>
  );
}

/**
 * Links made by the linker have a title. Asking for it leaves out those that a test writes by hand
 * with the same class.
 */
const linksIn = (root: Element) =>
  [...root.querySelectorAll('.scripture-link[title]')].map((link) => link.textContent);
/**
 * Has to wait: the linker is loaded in idle time, and after that it follows changes through
 * mutation records.
 */
const linked = (texts: string[]) => waitFor(() => expect(linksIn(document.body)).toEqual(texts));

/**
 * Links once, without React and outside the page.
 */
function linkedHtml(html: string): HTMLElement {
  const root = document.createElement('div');
  root.innerHTML = html;
  autolinkScripture(root);
  return root;
}

test('a paragraph keeps its words, and each reference says where it leads', () => {
  const root = linkedHtml('<p>Read John 3:16, 18-20. <b>Rom. 5:8 ff.</b> today</p>');
  expect(root.textContent).toBe('Read John 3:16, 18-20. Rom. 5:8 ff. today');
  expect(linksIn(root)).toEqual(['John 3:16, 18-20', 'Rom. 5:8 ff.']);
  // "ff." runs to the end of the chapter, and Romans 5 has 21 verses.
  expect(root.querySelector('b span')?.getAttribute('title')).toBe('Romans 5:8-21 — Click to read');
  expect(root.firstElementChild?.getAttribute('data-scripture-linked')).toBe('true');

  // A second pass must change nothing, neither nesting links nor splitting the text further.
  const once = root.innerHTML;
  autolinkScripture(root);
  expect(root.innerHTML).toBe(once);
});

test('words of an old book are read as it writes them', () => {
  const words = 'See Eph. 2. ver. 8. and Act. 2. 39.';
  // In ordinary text a full stop does not lead from chapter to verse, so only the chapter is read.
  // Marked as old print, the same words give chapter and verse.
  expect(linksIn(linkedHtml(`<p>${words}</p>`))).toEqual(['Eph. 2']);
  expect(
    linksIn(linkedHtml(`<i data-qm-printed="old-print">${words} Song of Solomon 2:1</i>`)),
  ).toEqual(['Eph. 2. ver. 8', 'Act. 2. 39', 'Song of Solomon 2:1']);
  // The Douay Bible counts most psalms one lower, so its Psalm 34 leads to chapter 35 while the
  // words stay as printed.
  const douay = linkedHtml('<i data-qm-printed="douay">(Psalm 34:10)</i>');
  expect(douay.querySelector('[data-chapter="35"][data-verse="10"]')).not.toBeNull();
});

test.each([
  'div contenteditable',
  'div data-no-autolink',
  'div data-scripture-linked',
  'span class="scripture-link"',
  'div role="tab"',
  'button',
  'a href="#"',
  'code',
])('text inside <%s> stays plain', (tag) => {
  // The tag is left open, and the HTML parser closes it at the end.
  const root = linkedHtml(`<${tag}><i>John 3:16</i>`);
  // Starting inside the element must not help: what forbids links has to be looked for among the
  // ancestors too.
  autolinkScripture(root.querySelector('i') as Element);
  expect(linksIn(root)).toEqual([]);
});

test('text that React rewrites, shortens or removes is shown as React means it', async () => {
  // React keeps the text node of `first` and writes to it directly. Words that were split off for
  // a link must not be left standing beside the new ones.
  const sentence = (first: string | null, second: string) => (
    <p>
      {first} or <b>{second}</b> or Jude 3
    </p>
  );
  const { container, rerender } = render(sentence('See John 3:16!', 'Acts 2'), { wrapper: Page });
  await linked(['John 3:16', 'Acts 2', 'Jude 3']);

  const steps: [string | null, string, string[]][] = [
    ['See John 3:16!', 'Acts 3', ['John 3:16', 'Acts 3', 'Jude 3']],
    ['See Mark 1:1.', 'Acts 3', ['Mark 1:1', 'Acts 3', 'Jude 3']],
    // Just what the node was cut down to.
    ['See ', 'Acts 3', ['Acts 3', 'Jude 3']],
    ['Luke 2:7', 'nothing', ['Luke 2:7', 'Jude 3']],
    [null, 'nothing', ['Jude 3']],
  ];
  for (const [first, second, links] of steps) {
    rerender(sentence(first, second));
    // Lets the mutation records arrive. The words must be right by then, while the links may
    // follow later.
    await Promise.resolve();
    expect(container.textContent).toBe(`${first ?? ''} or ${second} or Jude 3`);
    await linked(links);
  }
});

test('a text that changes while it is out of the page comes back right', async () => {
  const { container } = render(<div />, { wrapper: Page });
  const pane = container.querySelector('div div') as Element;
  const tab = document.createElement('p');
  const text = tab.appendChild(document.createTextNode('On John 3:16 today'));
  pane.append(tab);
  await linked(['John 3:16']);

  tab.remove();
  await Promise.resolve();
  // The removal has been delivered by now, so an observer of the page gets no record of this
  // change. It has to be noticed when the paragraph returns.
  text.data = 'On Rom 5:8';
  await Promise.resolve();
  pane.append(tab);
  await linked(['Rom 5:8']);
  // Linking the new reference is not enough: nothing of the old text may remain around it.
  expect(tab.textContent).toBe('On Rom 5:8');
});

test('a text that is moved takes all its words along', async () => {
  const root = linkedHtml('<p>On John 3:16 today</p><p></p>');
  // Moves only the first text node, which linking had cut short. The rest of the sentence must
  // follow it and become plain text again, even though nothing keeps this root linked.
  root.lastChild?.appendChild(root.firstChild?.firstChild as Node);
  await Promise.resolve();
  expect(root.innerHTML).toBe('<p></p><p>On John 3:16 today</p>');
});

test('links open the pop-up by click and by Enter, whoever made them', async () => {
  const listener = vi.fn();
  const { container } = render(
    <>
      <p>See John 3:16, 18.</p>
      <a href="#top" className="scripture-link" data-scripture-ref="1 John 4:7-8">
        love
      </a>
      <i className="scripture-link">unreadable</i>
    </>,
    { wrapper: Page },
  );
  // Stands for a click handler of the page itself, and must hear nothing of a click that opens the
  // pop-up.
  container.addEventListener('click', listener);
  await linked(['John 3:16, 18']);

  fireEvent.keyDown(screen.getByText('John 3:16, 18'), { key: 'Tab' });
  fireEvent.keyDown(screen.getByText('John 3:16, 18'), { key: 'Enter' });
  const isFollowed = fireEvent.click(screen.getByText('love'));
  // Tab opens nothing. The range 7-8 hands on its end, 8, as the fifth argument, while the
  // separate verse 18 comes as the sixth.
  expect(popup.showPopup.mock.calls).toEqual([
    ['John', 3, 16, expect.any(Event), null, 18, { laterEnd: null }],
    ['1 John', 4, 7, expect.any(Event), 8, null, { laterEnd: null }],
  ]);
  // The first value is false because the link's default action was prevented, so "#top" is not
  // followed.
  expect([isFollowed, listener.mock.calls.length]).toEqual([false, 0]);

  // A link whose reference can't be read is left alone, and its click reaches the page as usual.
  fireEvent.click(screen.getByText('unreadable'));
  expect(listener).toHaveBeenCalledOnce();
});
