/*
 * Renders the principal parts of real verbs from the built-in table and checks the marked stem,
 * the list that a stem opens and the cases where nothing may open or show.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { PrincipalPartsSection } from './PrincipalPartsSection';

// An empty list for every request, so the occurrences load but find no forms.
beforeEach(() => {
  vi.stubGlobal('fetch', async () => Response.json([]));
});

test('the stem of the form is marked, and each stem lists its forms', async () => {
  // A text may write the lemma without its accents.
  render(<PrincipalPartsSection lemma="αποστελλω" tense="A" voice="P" />);
  // Exactly the stem of the form carries aria-current. The text is the number 6 followed by the
  // form, without a gap.
  const own = document.querySelector('[aria-current]');
  expect(own?.textContent).toBe('6ἀπεστάλην');
  screen.getByText('Aorist Passive uses the sixth principal part.', { exact: false });
  fireEvent.click(screen.getByText('ἀπέστειλα'));
  await screen.findByText('Principal Part 3:', { exact: false });
  await screen.findByText('No aorist active forms of αποστελλω found in the NT.');
});

test('a deponent verb has no active present to open', () => {
  render(<PrincipalPartsSection lemma="ἔρχομαι" tense="P" voice="M" />);
  screen.getByText('Deponent');
  // The button is only aria-disabled, so the click does reach its handler, which has to refuse it.
  fireEvent.click(screen.getByText('(dep.)'));
  expect(screen.queryByRole('dialog')).toBeNull();
});

// Every plain object inherits a "constructor". A lookup that did not ask for own keys would take
// it for a verb and fail on its parts.
test('a verb without known parts has no section', () => {
  const { container } = render(<PrincipalPartsSection lemma="constructor" tense="P" voice="A" />);
  expect(container.textContent).toBe('');
});
