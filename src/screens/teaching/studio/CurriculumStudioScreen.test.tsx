/*
 * Drives the whole studio screen through saved curricula, checking what happens to typed work when
 * an item is reopened, left or saved. Each test stores an item, renders the screen with a request
 * to open it, and then acts through labels and button texts. The number given with a request
 * stands for its time, which the screen compares with the last one it handled.
 */
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { ScreenProps } from '@/kit/screenProps';
import { getMyStudyItem, putMyStudyItem } from '@/store/study/myStudy';
import CurriculumStudioScreen from './CurriculumStudioScreen';

afterEach(cleanup);

/** Keeps a curriculum, and gives the screen as it is asked to open it. */
function savedAs(id: string, content: object) {
  const item = {
    id,
    category: 'curriculum',
    title: 'Grace',
    body: JSON.stringify(content),
  } as const;
  const now = new Date().toISOString();
  putMyStudyItem({ ...item, tags: [], createdAt: now, updatedAt: now });
  // Taking the time as an argument lets a test repeat an old request or make a newer one for the
  // same item.
  return (time: number) => {
    const props = { navigationData: { openCurriculumId: id, _ts: time } };
    return <CurriculumStudioScreen {...(props as unknown as ScreenProps<'CURRICULUM_STUDIO'>)} />;
  };
}

const objectives = () => screen.findByLabelText<HTMLTextAreaElement>(/Learning Objectives/);

test('a saved lesson that is asked for again keeps what was written since', async () => {
  const standardLesson = { title: 'Grace', objectives: 'As saved' };
  const requestedAt = savedAs('grace', { type: 'standardBibleClass', standardLesson });

  const { rerender } = render(requestedAt(1));
  fireEvent.change(await objectives(), { target: { value: 'Written since' } });
  // Time 1 repeats a request already handled, which the screen skips. Time 2 is a new request that
  // does load the item again, and the typed text must survive that too.
  for (const time of [1, 2]) {
    rerender(requestedAt(time));
    expect((await objectives()).value).toBe('Written since');
  }
});

test('a class form keeps what was typed for its class until the user agrees to lose it', async () => {
  // Refuses at first, so the first press of Back must leave the form and its text in place.
  const confirm = vi.fn(() => false);
  vi.stubGlobal('confirm', confirm);
  // Two items of the same class, to show that text typed for one does not turn up in the other.
  const [ruth, esther] = ['ruth', 'esther'].map((id) => savedAs(id, { type: 'ladiesClass' }));
  const themes = () => screen.findByLabelText<HTMLInputElement>('Key Themes');
  const { rerender, unmount } = render(ruth?.(3));
  fireEvent.change(await themes(), { target: { value: 'Faithfulness' } });
  rerender(esther?.(4));
  expect((await themes()).value).toBe('');
  unmount();

  // The unmount ended the first studio, so the text found now must come from work kept outside the
  // component.
  const again = render(ruth?.(5));
  expect((await themes()).value).toBe('Faithfulness');
  fireEvent.click(screen.getByText('← Back'));
  expect((await themes()).value).toBe('Faithfulness');
  confirm.mockReturnValue(true);
  fireEvent.click(screen.getByText('← Back'));
  await screen.findByText('Build A Bible Class');
  again.unmount();
  // After the user agreed, the dropped text must not come back with a fresh screen.
  render(ruth?.(6));
  expect((await themes()).value).toBe('');
  fireEvent.click(screen.getByText('← Back'));
  await screen.findByText('Build A Bible Class');
  // Back was pressed three times, but the last time the form was empty and there was nothing to
  // ask about.
  expect(confirm).toHaveBeenCalledTimes(2);
});

test('the lessons of a class that opens with a form are a click away', async () => {
  const lessons = [{ title: 'Elders' }, { title: 'Deacons' }];
  render(savedAs('men', { type: 'mensClass', lessons })(7));
  await screen.findByText('2 lessons saved in this class');
  fireEvent.click(screen.getByText('Open the lessons'));
  await screen.findByText('Deacons');
  fireEvent.change(screen.getByLabelText('Description'), { target: { value: 'For leaders' } });
  fireEvent.click(await screen.findByText('Save to My Study'));
  await screen.findByText('Saved!');
  const saved = getMyStudyItem('men');
  expect(saved?.curriculumType).toBe('mensClass');
  // `toMatchObject` allows further fields in the saved body, so only the description and the
  // lesson titles are pinned.
  expect(JSON.parse(saved?.body ?? '')).toMatchObject({ description: 'For leaders', lessons });
});

test('who saves a lesson without a title is led to the title', async () => {
  vi.stubGlobal('alert', () => {});
  vi.stubGlobal('confirm', () => true);
  // Both lesson objects are stored empty, so one fixture serves either type.
  for (const type of ['standardBibleClass', 'socraticBibleClass']) {
    render(savedAs(type, { type, standardLesson: {}, socraticLesson: {} })(10));
    fireEvent.click(await screen.findByText('Save Draft'));
    const title = screen.getByLabelText('Lesson Title');
    await waitFor(() => expect(document.activeElement).toBe(title));
    // `afterEach` runs only after the whole test. Without this, the second round would find two
    // "Save Draft" buttons and the query would throw.
    cleanup();
  }
});
