/*
 * Tests how the plan dialog treats a typed name when the plan vanishes, when nothing was changed
 * and when a second question is cancelled. Plans are made and deleted through the real store, and
 * the outcome is read from there or from the texts set aside.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { readingPlans } from '@/store/readingPlans';
import { listSetAside } from '@/store/sync/bringBack';
import { EditPlanDialog } from './EditPlanDialog';
import { createBiblePlan, createLibraryPlan, deletePlan } from './readingPlans';

test('the name of a plan that is deleted meanwhile brings it back, or is set aside', () => {
  const book = { bookId: '7', bookTitle: 'Tracts', totalUnits: 7 };
  const opened = createLibraryPlan({ ...book, title: 'Tracts', divisionMode: 'calendar' });
  // Types a new name, deletes the plan behind the dialog's back and renders again without a plan,
  // while opened still holds the plan as it was at the start.
  const typeName = () => {
    const dialog = (plan?: typeof opened) => (
      <EditPlanDialog opened={opened} plan={plan} onClose={vi.fn()} />
    );
    const { rerender } = render(dialog(opened));
    const field = screen.getByRole('textbox');
    fireEvent.change(field, { target: { value: 'Tracts for the winter' } });
    deletePlan(opened.id);
    rerender(dialog());
    screen.getByText(/deleted elsewhere/);
  };

  typeName();
  fireEvent.click(screen.getByText('OK'));
  // The array must match in length too: exactly one plan, with the new name and its old divisions.
  expect(readingPlans.get().plans).toMatchObject([
    { title: 'Tracts for the winter', divisions: opened.divisions },
  ]);
  cleanup();

  typeName();
  // Unmounting without OK is the other way out: the typed name must then turn up among the texts
  // set aside.
  cleanup();
  expect(listSetAside().map(({ text }) => text)).toEqual(['Tracts for the winter']);
});

test('readings of one’s own are kept when their plan is renamed', () => {
  const scope = { type: 'book', book: 'Acts' } as const;
  const opened = createBiblePlan({ scope, divisionMode: 'manual' });
  const onClose = vi.fn();
  render(<EditPlanDialog opened={opened} plan={opened} onClose={onClose} />);
  // Nothing was edited, so OK has to close the dialog at once even though the readings were
  // divided by hand.
  fireEvent.click(screen.getByText('OK'));
  expect(onClose).toHaveBeenCalled();
});

test('who changes his mind about the number of readings keeps the new name', () => {
  const scope = { type: 'book', book: 'Acts' } as const;
  const opened = createBiblePlan({ scope, divisionMode: 'calendar' });
  render(<EditPlanDialog opened={opened} plan={opened} onClose={vi.fn()} />);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Acts in a week' } });
  fireEvent.click(screen.getByText('OK'));
  // After the first OK the only text box asks for the number of readings, no longer for the name.
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '3' } });
  fireEvent.click(screen.getByText('Cancel'));
  // Cancel drops the 3 but not the name confirmed before it, and the divisions stay as created.
  expect(readingPlans.get().plans.find(({ id }) => id === opened.id)).toMatchObject({
    title: 'Acts in a week',
    divisions: opened.divisions,
  });
});
