import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { ScreenProps } from '@/kit/screenProps';
import { putMyStudyItem } from '@/store/study/myStudy';
import CurriculumStudioScreen from './CurriculumStudioScreen';

const objectives = () => screen.findByLabelText<HTMLTextAreaElement>(/Learning Objectives/);

test('a saved lesson opens once for each request, so that Back leaves what was written since', async () => {
  const standardLesson = { title: 'Grace', objectives: 'As saved' };
  const body = JSON.stringify({ type: 'standardBibleClass', standardLesson });
  const item = { id: 'grace', category: 'curriculum', title: 'Grace', body } as const;
  putMyStudyItem({ ...item, tags: [], createdAt: '', updatedAt: '' });
  const requestedAt = (time: number) => {
    const navigationData = { openCurriculumId: 'grace', _ts: time };
    const props = {
      navigationData,
      onNavigate() {},
    } as unknown as ScreenProps<'CURRICULUM_STUDIO'>;
    return <CurriculumStudioScreen {...props} />;
  };

  const { rerender } = render(requestedAt(1));
  fireEvent.change(await objectives(), { target: { value: 'Written since' } });
  rerender(requestedAt(1));
  expect((await objectives()).value).toBe('Written since');
  vi.stubGlobal('confirm', () => true);
  rerender(requestedAt(2));
  await expect.poll(async () => (await objectives()).value).toBe('As saved');
});
