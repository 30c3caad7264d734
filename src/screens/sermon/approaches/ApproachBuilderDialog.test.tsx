/*
 * Checks that text still standing in the own-section field is saved with the approach, though
 * Enter was never pressed on it.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { ApproachBuilderDialog } from './ApproachBuilderDialog';
import { ownApproaches } from './ownApproaches';

afterEach(cleanup);

// Enter adds 'First' to the order, while 'Last' is only typed. Both must be stored, in this order,
// under the typed name.
test('an approach is saved with the section that was typed last', () => {
  render(<ApproachBuilderDialog onClose={() => {}} />);
  const type = (label: string, value: string) =>
    fireEvent.change(screen.getByLabelText(label), { target: { value } });
  type('Name this approach', 'Mine');
  type('Write your own section', 'First');
  fireEvent.keyDown(screen.getByLabelText('Write your own section'), { key: 'Enter' });
  type('Write your own section', 'Last');
  fireEvent.click(screen.getByText('Save approach'));
  expect(Object.values(ownApproaches.get())).toMatchObject([
    { name: 'Mine', structure: [{ title: 'First' }, { title: 'Last' }] },
  ]);
});
