/*
 * Lets a control stop counting as in use without any event that says the mouse has left it, and
 * expects the next pointer move to close its tooltip.
 */
import { Button, Tooltip } from '@mui/material';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Themed } from './Themed';

test('a tooltip goes when its control has moved away from under the mouse', async () => {
  render(
    <Themed>
      <Tooltip title="Align right">
        <Button>→</Button>
      </Tooltip>
    </Themed>,
  );
  const button = screen.getByRole('button');
  // The popper asks `matches` at each pointer move; the answer is set by hand, as fired events
  // move no real mouse.
  const isUnderMouse = vi.spyOn(button, 'matches').mockReturnValue(true);
  fireEvent.mouseOver(button);
  await screen.findByRole('tooltip');
  fireEvent.pointerMove(document.body);
  expect(screen.queryByRole('tooltip')).not.toBeNull();

  isUnderMouse.mockReturnValue(false);
  fireEvent.pointerMove(document.body);
  await waitFor(() => expect(screen.queryByRole('tooltip')).toBeNull());
});
