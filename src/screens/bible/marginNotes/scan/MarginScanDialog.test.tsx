/*
 * Drives the scan dialog as a user would, from choosing a photo through drawing a box to saving,
 * with the handwriting reader and picture files replaced by mocks. It checks that late readings
 * are ignored and what happens when the picture can't be written. The scaling of pages is tested
 * directly.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { MarginScanDialog } from './MarginScanDialog';
import { scaledSize } from './picture';
import { readHandwriting } from './readHandwriting';
import { saveMarginScanImage } from './scanImages';

vi.mock('./readHandwriting', () => ({ readHandwriting: vi.fn(), releaseReader: vi.fn() }));
vi.mock('./scanImages', () => ({ saveMarginScanImage: vi.fn() }));
vi.mock('./picture', async (original) => {
  // The count gives each picture its own address, as the dialog uses the page's address as the key
  // of its crop area.
  let made = 0;
  const picture = async () => {
    made += 1;
    return { blob: new Blob([`${made}`]), url: `blob:${made}` };
  };
  // The rest of the module stays real, so the last test runs the true scaledSize.
  return { ...(await original<object>()), loadPicture: picture, cutOut: picture };
});

const onSave = vi.fn();
const onClose = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  Element.prototype.setPointerCapture = () => {};
  // Without a layout the size would be 0 and boxes would be clamped to nothing. This rectangle
  // starts at 0, 0, so client positions are also positions on the picture.
  Element.prototype.getBoundingClientRect = () => new DOMRect(0, 0, 600, 400);
});

async function openPage(): Promise<HTMLElement> {
  render(<MarginScanDialog book="John" chapter={3} verse={16} onSave={onSave} onClose={onClose} />);
  const input = document.querySelector('#margin-scan-input') as HTMLInputElement;
  // The input is hidden, so the file is handed to it directly instead of through the drop button.
  fireEvent.change(input, { target: { files: [new File(['x'], 'page.jpg')] } });
  return screen.findByTestId('margin-scan-page');
}

function drawBox(page: HTMLElement, width: number, height: number): void {
  fireEvent.pointerDown(page, { clientX: 10, clientY: 10 });
  fireEvent.pointerMove(page, { clientX: 10 + width, clientY: 10 + height });
  // Needs no position: the box is the one from the last move.
  fireEvent.pointerUp(page);
}

const text = () => (screen.getByLabelText('Note text') as HTMLTextAreaElement).value;

test('a reading that ends late does not overwrite that of a newer box', async () => {
  const readings: ((text: string) => void)[] = [];
  vi.mocked(readHandwriting).mockImplementation(
    () => new Promise((resolve) => void readings.push(resolve)),
  );
  const page = await openPage();
  // Only 10 wide, below the least size of 12, so it starts no reading; that is why just one is
  // expected after the next box.
  drawBox(page, 10, 40);
  drawBox(page, 100, 50);
  await waitFor(() => expect(readings).toHaveLength(1));
  drawBox(page, 200, 50);
  await waitFor(() => expect(readings).toHaveLength(2));
  // The readings are finished in reverse order, the newer box's first.
  readings[1]?.('newer');
  await waitFor(() => expect(text()).toBe('newer'));
  readings[0]?.('older');
  // Gives the older reading's continuation a turn before the text is checked again.
  await Promise.resolve();
  expect(text()).toBe('newer');
});

test('a picture that can’t be written keeps the dialog open, unless there is a text', async () => {
  vi.mocked(readHandwriting).mockResolvedValue('');
  // Null stands for a picture that could not be written.
  vi.mocked(saveMarginScanImage).mockResolvedValue(null);
  drawBox(await openPage(), 100, 50);
  await screen.findByText('No legible handwriting was found in that selection.');
  fireEvent.click(screen.getByText('Save to margin'));
  await screen.findByText(/^The picture could not be saved/);
  // Neither callback has run, so the selection is still there for another try.
  expect([onSave, onClose].map((it) => it.mock.calls.length)).toEqual([0, 0]);

  // With words in the field the same failure no longer blocks saving; they arrive trimmed, with a
  // null image.
  fireEvent.change(screen.getByLabelText('Note text'), { target: { value: ' So loved ' } });
  fireEvent.click(screen.getByText('Save to margin'));
  await waitFor(() => expect(onSave).toHaveBeenCalledWith({ text: 'So loved', image: null }));
  expect(onClose).toHaveBeenCalled();
});

// The first page is halved in both directions, which keeps its proportions; the second is small
// enough to stay as it is.
test.each([
  [4000, 3000, 2000, 1500],
  [1200, 900, 1200, 900],
])('a page of %i × %i is kept as %i × %i', (width, height, scaledWidth, scaledHeight) => {
  expect(scaledSize({ width, height })).toEqual({ width: scaledWidth, height: scaledHeight });
});
