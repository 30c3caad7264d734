/*
 * Checks that an icon with properties that only MUI's own icon understands gets them applied, both
 * where `Themed` hands that icon down and where it must first be loaded.
 */
import { render, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import plainIcon from './plainIcon';
import { Themed } from './Themed';

const Icon = plainIcon(<path d="M0 0h24v24z" />);
const svg = () => document.querySelector('svg') as SVGElement;

test('inside a screen, sx, color and a title hold from the first render', () => {
  render(<Icon sx={{ width: 13 }} color="primary" titleAccess="Pin" />, { wrapper: Themed });
  expect(getComputedStyle(svg()).width).toBe('13px');
  expect(svg().classList).toContain('MuiSvgIcon-colorPrimary');
  expect(svg().textContent).toBe('Pin');
});

// Without the `Themed` wrapper the context holds null, so the width comes only after the import,
// hence the wait.
test('in the shell, where MUI is not loaded yet, sx holds as soon as it is', async () => {
  render(<Icon sx={{ width: 13 }} />);
  await waitFor(() => expect(getComputedStyle(svg()).width).toBe('13px'));
});
