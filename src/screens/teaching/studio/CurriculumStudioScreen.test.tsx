import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { ScreenProps } from '@/kit/screenProps';
import { putMyStudyItem } from '@/store/study/myStudy';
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
  for (const time of [1, 2]) {
    rerender(requestedAt(time));
    expect((await objectives()).value).toBe('Written since');
  }
});

test('a class form has what was typed after the program ended, and begins anew after Back', async () => {
  const requestedAt = savedAs('ruth', { type: 'ladiesClass' });
  const themes = () => screen.findByLabelText<HTMLInputElement>('Key Themes');
  const { unmount } = render(requestedAt(3));
  fireEvent.change(await themes(), { target: { value: 'Faithfulness' } });
  unmount();

  const again = render(requestedAt(4));
  expect((await themes()).value).toBe('Faithfulness');
  fireEvent.click(screen.getByText('← Back'));
  again.unmount();
  render(requestedAt(5));
  expect((await themes()).value).toBe('');
});

test('who saves a lesson without a title is led to the title', async () => {
  vi.stubGlobal('alert', () => {});
  vi.stubGlobal('confirm', () => true);
  for (const type of ['standardBibleClass', 'socraticBibleClass']) {
    render(savedAs(type, { type, standardLesson: {}, socraticLesson: {} })(10));
    fireEvent.click(await screen.findByText('Save Draft'));
    const title = screen.getByLabelText('Lesson Title');
    await waitFor(() => expect(document.activeElement).toBe(title));
    cleanup();
  }
});
