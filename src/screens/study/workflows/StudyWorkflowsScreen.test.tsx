/*
 * Renders the workflows screen at a saved place whose worksheet has no stored answers, and expects
 * a worksheet all the same.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { ScreenProps } from '@/kit/screenProps';
import StudyWorkflowsScreen from './StudyWorkflowsScreen';
import { methods } from './templates/methods';

test('a window that opens before a worksheet’s first answers are stored shows the worksheet', () => {
  const [method] = methods;
  // Nothing is stored under this documentId, so only workflowId can lead back to the method.
  const place = { workflowId: method?.id, custom: false, documentId: 'not stored yet' };
  const props = { savedPlace: () => place } as unknown as ScreenProps<'STUDY WORKFLOWS'>;
  render(<StudyWorkflowsScreen {...props} />);
  expect(screen.getByTestId('wf-worksheet').textContent).toContain(method?.name);
});
