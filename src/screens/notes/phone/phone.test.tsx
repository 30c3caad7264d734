/*
 * Drives the phone buttons, their dialogs and the scanned photo as a user would, against a phone
 * whose plugins are test doubles. Each test installs the phone before it renders, since the
 * buttons look for their plugins while rendering. From there it presses visible labels in order
 * and checks the screen, the calls to the plugins and the note handed to onCreateNote. The first
 * test installs no phone and so stands for the desktop.
 */
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { PhoneButtons } from './PhoneButtons';
import type { ScanResult } from './plugins';
import { ScannedPhoto } from './ScannedPhoto';
import { installTestPhone } from './testPhone';

// The one author here is what puts "Author" into the vocabulary that the sermon test expects.
vi.mock('@/shared/library/catalog', () => ({
  loadLibraryCatalog: async () => [{ author: 'Ann Author' }],
}));

afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

/**
 * The first section holds two columns in the wrong order, with a word split across them. The low
 * confidence brings up the "hard to read" notice, and the original path allows the full photo to
 * be read instead.
 */
const SCAN: ScanResult = {
  path: '/page.jpg',
  fileName: 'page.jpg',
  text: 'On love\nJohn 3:16 and again John 3:16 but Romans 8:28',
  confidence: 0.4,
  sections: [['giveness is free.', 'His for-'], ['The end']],
  cropped: true,
  originalPath: '/photo.jpg',
};

function open() {
  const props = { saveFirst: vi.fn(), onWarning: vi.fn(), onCreateNote: vi.fn(async () => true) };
  return { ...props, ...render(<PhoneButtons {...props} />) };
}

/**
 * Waits for each label, because the buttons and dialogs load on demand and later steps follow from
 * promises. A label must match exactly one element by then, or findByText fails.
 */
async function press(...labels: string[]) {
  for (const label of labels) {
    const control = await screen.findByText(label);
    // The async act lets promises settle that the click has started, before the next label is
    // looked for.
    await act(async () => fireEvent.click(control));
  }
}

test('the desktop offers neither button, and says where a photo is', async () => {
  expect(open().container.innerHTML).toBe('');
  render(<ScannedPhoto fileName="page.jpg" alt="Handout" />);
  await screen.findByRole('img', { name: 'Handout, photo not on this device' });
});

test('a photo is asked for by a bare file name only', async () => {
  const { scanner, images } = installTestPhone(SCAN);
  images.add('page.jpg');
  const { rerender } = render(<ScannedPhoto fileName="page.jpg" />);
  expect((await screen.findByAltText('Scanned page')).getAttribute('src')).toBe('device:/page.jpg');
  rerender(<ScannedPhoto fileName="../page.jpg" />);
  // Straight after the new name the old photo must be gone, although the plugin's answer for it is
  // still in state.
  expect(screen.queryByRole('img')).toBeNull();
  await screen.findByText(/this photo isn't on this device/);
  // The one call was for "page.jpg": the name with a folder in it never reached the plugin.
  expect(scanner.imageInfo).toHaveBeenCalledOnce();
});

test('a scan becomes a note with the chosen links, and outlives a failed save', async () => {
  const { scanner } = installTestPhone(SCAN);
  const { saveFirst, onWarning, onCreateNote } = open();
  // The rejection carries no message, so the general warning is shown.
  scanner.scan.mockRejectedValueOnce({});
  await press('Scan', 'Take photo');
  expect(saveFirst).toHaveBeenCalledBefore(scanner.scan);
  expect(onWarning).toHaveBeenCalledWith('The page could not be scanned.');

  // Pressing the Romans chip unlinks it. John 3:16 occurs twice but counts as one reference, hence
  // "1 of 2".
  await press('Scan', 'Choose from library', 'Romans 8:28');
  screen.getByText('John 3:16 ×2');
  screen.getByText(/^1 of 2 Bible references will be linked/);
  screen.getByText(/hard to read/);
  // The first save reports failure, so the review must stay open with its text for the second.
  onCreateNote.mockResolvedValueOnce(false);
  await press('Save note');
  screen.getByText('Could not save the note. Your scan is still here.');
  await press('Save note');
  expect(onCreateNote).toHaveBeenLastCalledWith('Scans', {
    title: 'On love',
    body: '![Scanned page](qm-scan:page.jpg)\n\nOn love\n[[John 3:16]] and again [[John 3:16]] but Romans 8:28\n',
  });
  expect(screen.queryByText('Review scan')).toBeNull();
});

test('edits give way to another reading only when the user agrees, and no photo is left behind', async () => {
  const { images } = installTestPhone(SCAN);
  const confirm = vi.fn(() => false);
  vi.stubGlobal('confirm', confirm);
  open();
  await press('Scan', 'Take photo', 'Swap columns');
  const area = screen.getByLabelText<HTMLTextAreaElement>('Recognised text');
  // Swapping puts "His for-" before "giveness is free." and joins the split word. The section with
  // a single block stays a paragraph of its own.
  expect(area.value).toBe('His forgiveness is free.\n\nThe end');

  fireEvent.change(area, { target: { value: 'Mine' } });
  await press('Swap columns', 'Use full photo', 'Cancel');
  // Each of the three presses would lose the edit, so each asks; all are refused and the text
  // stays.
  expect([area.value, confirm.mock.calls.length]).toEqual(['Mine', 3]);
  confirm.mockReturnValueOnce(true);
  await press('Use full photo');
  // The new reading replaces the text, and the cropped page's photo is deleted in favour of the
  // full one.
  expect([area.value, ...images]).toEqual(['The whole page', 'full.jpg']);
  // The text is unedited again, so Cancel goes through although confirm is back to answering no.
  await press('Cancel');
  expect(images.size).toBe(0);
});

test('a sermon goes from the first-use notice to a note', async () => {
  const { recorder, record, send, handlers } = installTestPhone(SCAN);
  const { onCreateNote } = open();
  await press('Record sermon', 'Not now', 'Download speech model', 'I understand');
  await press('Download speech model', 'Start recording');
  expect(recorder.start.mock.lastCall?.[0].vocabulary).toEqual(
    expect.arrayContaining(['Third John', 'Author']),
  );

  // Words still being recognised already count as heard, at 5 seconds. The settled segment then
  // replaces them and moves the time to 4.
  act(() => send('volatile', { text: 'Turn to John 3:16', start: 5 }));
  screen.getByText('John 3:16 · 0:05');
  const segments = [{ text: 'Turn to John 3:16.', start: 4, end: 8 }];
  act(() => send('segments', { segments }));
  screen.getByText('John 3:16 · 0:04');
  // The rest is spoken while the phone is locked.
  record.segments = [...segments, { text: 'Now Acts 2:38.', start: 75, end: 80 }];
  // Coming back into view makes the page read the plugin's record again, which brings in the
  // segment that no event announced.
  fireEvent(document, new Event('visibilitychange'));
  await screen.findByText('References heard (2)');

  await press('Stop', 'Keep timestamps in the note', 'Save note');
  // Timestamps are on until their box is pressed, so neither paragraph starts with one here.
  expect(onCreateNote).toHaveBeenCalledWith('Sermons', {
    title: expect.stringMatching(/^Sermon /),
    body: expect.stringContaining('kept.*\n\nTurn to [[John 3:16]].\n\nNow [[Acts 2:38]].\n'),
  });
  // The plugin's own copy is cleared once the note is made, and no listener is left behind.
  expect(recorder.clear).toHaveBeenCalledOnce();
  expect(handlers.size).toBe(0);
});

test('a running recording is taken over, and stays on the screen until it has really ended', async () => {
  const { recorder } = installTestPhone(SCAN, { state: 'interrupted', reason: 'A call came in.' });
  vi.stubGlobal('confirm', () => true);
  open();
  await screen.findByText('A call came in. It picks up again by itself.');
  // The first cancel fails, so the recording must keep its Discard button for another try.
  recorder.cancel.mockRejectedValueOnce(new Error('busy'));
  await press('Discard');
  screen.getByText('Could not stop cleanly.');
  await press('Discard');
  await waitFor(() => expect(screen.queryByText('Discard')).toBeNull());
});

test('a transcript that was never saved is offered again', async () => {
  const segments = [{ text: 'Grace.', start: 75, end: 76 }];
  installTestPhone(SCAN, { state: 'stopped', segments, recovered: true });
  open();
  await screen.findByText(/so it was recovered/);
  // The segment starts at 75 seconds, which is written as 1:15.
  screen.getByDisplayValue('[1:15] Grace.');
});
