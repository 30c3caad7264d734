/*
 * Drives the sign-in screen through its visible labels, with only `fetch` replaced, so that the
 * screen's own request code runs. Each test picks the service's reply and checks the wording and
 * the buttons that follow from it. The helpers look an element up at each call, because the field
 * is another one after a change of step.
 */
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import SignInScreen from './SignInScreen';

// The stub is global, so without this it would last into the next test.
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label);
const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name });
const type = (label: string, value: string) =>
  fireEvent.change(field(label), { target: { value } });

test('from the address to the code, to an error, and back', async () => {
  // One reply answers both the request for a code and the check of it. The error comes later, from
  // `onLoggedIn`.
  vi.stubGlobal('fetch', async () => Response.json({ ok: true, mailed: true, token: 't' }));
  render(<SignInScreen onLoggedIn={() => Promise.reject(new Error('Not on this device.'))} />);
  // Two spaces trim to an empty address, which cannot be submitted.
  type('Email address', '  ');
  expect(button('Email me a code').disabled).toBe(true);
  type('Email address', ' anna@example.org ');
  fireEvent.click(button('Email me a code'));
  await screen.findByText('We emailed a 6-digit code to anna@example.org.');

  // Other characters are dropped, which leaves five digits, one too few; below, seven digits are
  // cut to six.
  type('6-digit code', '12a 345');
  expect([field('6-digit code').value, button('Sign in').disabled]).toEqual(['12345', true]);
  type('6-digit code', '123 4567');
  expect(field('6-digit code').value).toBe('123456');
  fireEvent.click(button('Sign in'));
  await screen.findByText('Not on this device.');
  fireEvent.click(button('Email me a new code'));
  await waitFor(() => expect(field('6-digit code').disabled).toBe(false));
  expect([field('6-digit code').value, screen.queryByRole('alert')]).toEqual(['', null]);

  fireEvent.click(button('Use a different email'));
  expect([screen.queryByRole('status'), screen.queryByRole('alert')]).toEqual([null, null]);
  // The address outlives the way back, so it need not be typed again.
  fireEvent.click(button('Email me a code'));
  expect((await screen.findByLabelText<HTMLInputElement>('6-digit code')).value).toBe('');
});

test('takes a long code when the service has sent one', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ ok: true, digits: 16, sent_earlier: true }));
  render(<SignInScreen onLoggedIn={() => {}} />);
  type('Email address', 'anna@example.org');
  fireEvent.click(button('Email me a code'));
  await screen.findByText(/Enter the last 16-digit code for anna@example.org/);
  // Eight digits would fill a 6-digit field, but here the reply sets the length.
  type('16-digit code', '1234 5678');
  expect(button('Sign in').disabled).toBe(true);
  type('16-digit code', '1234 5678 1234 5678');
  expect(button('Sign in').disabled).toBe(false);
});

test('nobody is told of an email that the mail server has not taken', async () => {
  // `mailed` is true here as well, so the slow notice has to win over it.
  vi.stubGlobal('fetch', async () => Response.json({ ok: true, mailed: true, is_slow: true }));
  render(<SignInScreen onLoggedIn={() => {}} />);
  type('Email address', 'anna@example.org');
  fireEvent.click(button('Email me a code'));
  await screen.findByText(/^The mail server is slow to take the 6-digit code for anna@example.org/);
});
