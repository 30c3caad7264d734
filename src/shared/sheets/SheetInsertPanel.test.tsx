/*
 * Tries out the insert panel together with `useInsertTarget` and the real sheet store, inside a
 * small `Screen` with a toolbar button and text boxes. A test usually fills a sheet, enters a text
 * box, opens the panel, presses Insert and then reads the box or the line that names the target.
 * In between, boxes are redrawn, removed or passed with the Tab key, because the target has to
 * stay right through all of that. Sheets live in local storage, which is emptied before each test.
 */
import type { NoteItem } from '@contract/studySheet';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { type ReactNode, useRef, useState } from 'react';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { closePanel as closeSermonPage, openPanel as openSermonPage } from '@/kit/sidePanel';
import { addSheetItem } from '@/store/study/sheetChanges';
import { createSheet, deleteSheet } from '@/store/study/sheets';
import { moduleScopeRef, useInsertTarget } from './insertTarget';
import { SheetInsertButton } from './SheetInsertButton';
import { SheetInsertPanel } from './SheetInsertPanel';

beforeEach(() => {
  cleanup();
  localStorage.clear();
});

/**
 * `opened` tells which document is open; another number makes the hook forget the text box that
 * was used.
 */
function Screen({ children, opened = 1 }: { children?: ReactNode; opened?: number }) {
  const inToolbar = useRef<HTMLDivElement>(null);
  // The scope is derived from the toolbar's element, and the hook and the panel have to get the
  // same one.
  const scope = moduleScopeRef(inToolbar);
  const target = useInsertTarget(scope, opened);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <main>
      <div className="qm-module-toolbar" ref={inToolbar}>
        <SheetInsertButton onClick={() => setIsOpen(!isOpen)} />
      </div>
      {children}
      <SheetInsertPanel
        open={isOpen}
        onClose={() => setIsOpen(false)}
        scope={scope}
        targetName={target.name}
        onInsert={(item) => target.insert((item as NoteItem).title)}
      />
    </main>
  );
}

/**
 * The title of a note is also the text inserted, as `Screen` hands only that to the target.
 */
function sheetWith(title: string, ...notes: string[]): string {
  const { id } = createSheet(title);
  for (const note of notes) addSheetItem(id, { kind: 'note', title: note } as NoteItem);
  return id;
}

/**
 * The panel has the same words as its label, so tests find the button by its text and the panel by
 * its label.
 */
const openPanel = () => fireEvent.click(screen.getByText('Insert from a study sheet'));
const targetLine = () => screen.getByTestId('insert-target').textContent;
/**
 * Anchored at both ends, so that it finds "Insert" and "Inserted" but not the toolbar's "Insert
 * from a study sheet".
 */
const insertButton = () => screen.getByRole<HTMLButtonElement>('button', { name: /^Insert(ed)?$/ });

// Each row has a name and the markup that yields it: a label without its asterisk, an `aria-label`
// ahead of the placeholder, the heading above without its picture, a placeholder without its dots,
// and a general name when there is nothing to go by.
test.each<[string, ReactNode]>([
  // biome-ignore lint/a11y/noLabelWithoutControl: the text box is its control.
  ['Introduction', <label key="1">Introduction *{<textarea />}</label>],
  ['Main idea', <input key="1" aria-label="Main idea" placeholder="Idea" />],
  ['Closing', [<h3 key="1">📜 Closing</h3>, <p key="2">{<input />}</p>]],
  ['write here', <input key="1" placeholder="…write here" />],
  ['the text box', <input key="1" type="search" />],
])('a text box is called %s', (name, box) => {
  sheetWith('Grace', 'A note');
  render(<Screen>{box}</Screen>);
  openPanel();
  expect(targetLine()).toBe('Click in a text box first, then choose Insert.');
  expect(insertButton().disabled).toBe(true);

  // The event alone is enough to make the box the target; it needn't have the real focus.
  fireEvent.focusIn(document.querySelector('main :is(input, textarea)') as Element);
  expect(targetLine()).toBe(`Inserts at the cursor in “${name}”.`);
});

// X is the item and the bar is the cursor. Only missing line breaks are added: "Hello\n" gets one
// more, "Hello\n\n" none. In the last row a single break follows, and a single one goes before the
// item too.
test.each([
  ['', '', 'X|'],
  ['Hello', '', 'Hello\n\nX|'],
  ['Hello\n', '', 'Hello\n\nX|'],
  ['Hello\n\n', 'World', 'Hello\n\nX|\n\nWorld'],
  ['Hello ', '\nWorld', 'Hello \nX|\nWorld'],
])('between %j and %j an item becomes a paragraph', (before, after, result) => {
  expect(insertBetween(<textarea aria-label="Text" />, before, after)).toBe(result);
});

test('in a field of one line an item keeps its distance', () => {
  // A field of one line can't hold line breaks, so spaces set the item apart.
  expect(insertBetween(<input aria-label="Text" />, 'ab', 'cd')).toBe('ab X| cd');
});

test('several lines go into the text below a heading', () => {
  sheetWith('Grace', 'A story\n\nIts end');
  render(
    <Screen>
      <input aria-label="Point 1" />
      <textarea aria-label="Details" defaultValue="Hope" />
    </Screen>,
  );
  // The target is a field of one line, which would lose the breaks of this item; the text area
  // after it receives the item and becomes the new target.
  fireEvent.focusIn(screen.getByLabelText('Point 1'));
  openPanel();
  fireEvent.click(insertButton());
  expect(screen.getByLabelText<HTMLInputElement>('Point 1').value).toBe('');
  expect(screen.getByLabelText<HTMLTextAreaElement>('Details').value).toBe(
    'Hope\n\nA story\n\nIts end',
  );
  expect(targetLine()).toBe('Inserts at the cursor in “Details”.');
});

test('what is selected stays, as the Tab key selects a whole field', () => {
  sheetWith('Grace', 'X');
  render(<Screen>{<input aria-label="Title" defaultValue="Hope" />}</Screen>);
  const box = screen.getByLabelText<HTMLInputElement>('Title');
  fireEvent.focusIn(box);
  // Inserting at this selection in the usual way would replace "Hope"; the item has to go behind
  // it.
  box.select();
  openPanel();
  fireEvent.click(insertButton());
  expect(box.value).toBe('Hope X');
});

test('a field that the Tab key passes receives nothing, until something is done in it', () => {
  sheetWith('Grace', 'X');
  const names = ['Title', 'Questions', 'Conclusion'];
  render(
    <Screen>
      {names.map((name) => (
        <input key={name} aria-label={name} />
      ))}
    </Screen>,
  );
  openPanel();
  const box = (name: string) => screen.getByLabelText(name);
  // The key event comes first, as it does in a browser, so the hook can tell this focus from one
  // by click. `act` lets React finish the updates that a direct `focus()` causes.
  const passTo = (name: string) => {
    fireEvent.keyDown(document.activeElement ?? document.body, { key: 'Tab' });
    act(() => box(name).focus());
  };
  for (const name of names) passTo(name);
  expect(targetLine()).toContain('Conclusion');
  // Typing, clicking and any key but Tab in a field each make it the target.
  const acts = [
    () => fireEvent.input(box('Questions'), { target: { value: 'Why?' } }),
    () => fireEvent.click(box('Questions')),
    () => fireEvent.keyDown(box('Questions'), { key: 'ArrowRight' }),
  ];
  // The name `act` hides the imported one inside this loop only; `passTo` was defined outside and
  // still uses the import.
  for (const act of acts) {
    // Puts the target back on "Conclusion", so each round starts alike.
    fireEvent.click(box('Conclusion'));
    passTo('Questions');
    expect(targetLine()).toContain('Conclusion');
    act();
    passTo('Title');
    expect(targetLine()).toContain('Questions');
  }
});

test('nobody has been in the text box of the document that is opened next', () => {
  sheetWith('Grace', 'X');
  // The key makes a new text area with the same label. By its name alone it could be taken for the
  // old one; the new `opened` is what rules that out.
  const draw = (opened: number) => (
    <Screen opened={opened}>
      <textarea key={opened} aria-label="Point 2" />
    </Screen>
  );
  const { rerender } = render(draw(1));
  openPanel();
  fireEvent.click(screen.getByLabelText('Point 2'));
  expect(targetLine()).toContain('Point 2');
  rerender(draw(2));
  expect(targetLine()).toContain('Click in a text box first');
  fireEvent.click(screen.getByLabelText('Point 2'));
  expect(targetLine()).toContain('Point 2');
});

test('on a phone, where the panel covers the text boxes, the keys stay in it until Escape', async () => {
  // Every call of `matchMedia` returns this one object, so the test can change `matches` and send
  // the event to whoever listens.
  const phone = Object.assign(new EventTarget(), { matches: true });
  vi.stubGlobal('matchMedia', () => phone);
  // Runs after a failure too, so the other tests don't stay on a phone.
  onTestFinished(() => void vi.unstubAllGlobals());
  sheetWith('Grace', 'X');
  render(<Screen>{<input aria-label="Title" />}</Screen>);
  // The focus has to be here before the panel opens, as Escape brings it back to this field.
  screen.getByLabelText('Title').focus();
  openPanel();
  const panel = screen.getByLabelText('Insert from a study sheet');
  expect(panel.contains(document.activeElement)).toBe(true);
  // Going to a wide screen and back must not drop the focus out of the panel.
  for (const matches of [false, true]) {
    Object.assign(phone, { matches });
    await act(async () => void phone.dispatchEvent(new Event('change')));
    expect(panel.contains(document.activeElement)).toBe(true);
  }
  fireEvent.keyDown(panel, { key: 'Escape' });
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByLabelText('Title')));
});

/** The text afterwards, with the cursor as a bar. */
function insertBetween(field: ReactNode, before: string, after: string): string {
  sheetWith('Grace', 'X');
  render(<Screen>{field}</Screen>);
  const box = screen.getByLabelText<HTMLTextAreaElement>('Text');
  box.value = before + after;
  fireEvent.focusIn(box);
  // Comes after the value is set, since setting it moves the cursor.
  box.setSelectionRange(before.length, before.length);
  openPanel();
  fireEvent.click(insertButton());
  expect(insertButton().textContent).toBe('Inserted');
  // Selected text would be missing from this result, so a match also shows that nothing is
  // selected.
  return `${box.value.slice(0, box.selectionStart)}|${box.value.slice(box.selectionEnd)}`;
}

test('a text box that was drawn anew receives it at its end', () => {
  sheetWith('Grace', 'X');
  // Another key makes React replace the element. The cursor of the old one is lost with it, so the
  // item goes to the end.
  const box = (key: string) => <textarea key={key} aria-label="Conclusion" defaultValue="Amen" />;
  const { rerender } = render(<Screen>{box('1')}</Screen>);
  fireEvent.focusIn(screen.getByLabelText('Conclusion'));
  openPanel();
  rerender(<Screen>{box('2')}</Screen>);
  fireEvent.click(insertButton());
  expect(screen.getByLabelText<HTMLTextAreaElement>('Conclusion').value).toBe('Amen\n\nX');
});

test('a text box that is gone receives nothing, and the panel says so', () => {
  sheetWith('Grace', 'X');
  const { rerender } = render(<Screen>{<input />}</Screen>);
  fireEvent.focusIn(document.querySelector('main input') as Element);
  openPanel();
  rerender(<Screen />);
  // The box vanished while the panel was open, so the press finds no target and must not be
  // confirmed with "Inserted".
  fireEvent.click(insertButton());
  expect(insertButton().textContent).toBe('Insert');
  expect(targetLine()).toBe('Click in a text box first, then choose Insert.');
});

test('a text box on a page that was left is not offered', () => {
  sheetWith('Grace', 'X');
  const { rerender } = render(<Screen>{<input aria-label="Description" />}</Screen>);
  fireEvent.focusIn(screen.getByLabelText('Description'));
  // Here the box goes before the panel opens, so the panel must not name it even at first.
  rerender(<Screen />);
  openPanel();
  expect(targetLine()).toBe('Click in a text box first, then choose Insert.');
});

test('a narrow screen at the edge of the window has the panel on its other side', () => {
  // The screen reaches the right edge of the window and leaves no room there. A `right` of 400px,
  // its own width, puts the panel directly to its left, and the screen needs no margin.
  const pane = { left: innerWidth - 400, right: innerWidth, width: 400 } as DOMRect;
  const measure = vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(pane);
  render(<Screen />);
  openPanel();
  expect(screen.getByLabelText('Insert from a study sheet').style.right).toBe('400px');
  expect(document.querySelector('main')?.style.marginRight).toBe('');
  measure.mockRestore();
});

test('the panel gives way to the page of the sermon', () => {
  render(<Screen />);
  openPanel();
  act(() => openSermonPage('right'));
  expect(screen.queryByLabelText('Insert from a study sheet')).toBeNull();
  // The side panel is opened and closed by plain functions outside the rendered tree, so `cleanup`
  // can't be relied on to close it for the next test.
  act(closeSermonPage);
});

test('the panel shows the sheet used last, and another one when that is deleted', () => {
  render(<Screen />);
  openPanel();
  expect(document.body.textContent).toContain('No study sheets yet.');
  expect(screen.queryByText('Open Study Sheets')).toBeNull();

  let last = '';
  // The store is changed from outside the components, so `act` is needed for the panel to be
  // redrawn before it is read.
  act(() => {
    sheetWith('Grace', 'Of grace');
    last = sheetWith('Faith', 'Of faith');
  });
  expect(screen.getByTestId('insert-item').textContent).toContain('Of faith');
  // With the sheet used last gone, the panel falls back to the one that remains.
  act(() => deleteSheet(last));
  expect(screen.getByTestId('insert-item').textContent).toContain('Of grace');
});
