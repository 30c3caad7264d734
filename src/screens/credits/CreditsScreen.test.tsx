/*
 * Checks the credits page against its own data: one card for each record, in order, with its terms
 * and links, and a message when the list of the texts cannot be read.
 */
import { CREDITS_FILE, type Dataset } from '@contract/credits';
import { render, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fetchContentJSON } from '@/store/content';
import CreditsScreen, { DATASETS } from './CreditsScreen';

test('credits every record with its own terms', async () => {
  // The texts come first and the page's own datasets last, as on the screen, so that card and
  // record share an index below.
  const all = [...(await fetchContentJSON<Dataset[]>(CREDITS_FILE)), ...DATASETS];
  render(<CreditsScreen />);
  await screen.findByRole('heading', { name: all[0]?.name });
  const cards = screen.getAllByRole('article');
  expect(cards).toHaveLength(all.length);
  expect(cards[0]?.textContent).toContain('King James Version');

  for (const [index, { name, licence, licenceUrl, exact, url }] of all.entries()) {
    const card = within(cards[index] as HTMLElement);
    expect(card.getByRole('heading').textContent).toBe(name);
    // Without a licence address the text stands in a plain element, whose missing `href` reads as
    // null.
    expect(card.getByText(licence).getAttribute('href')).toBe(licenceUrl ?? null);
    expect(card.getByText(url).getAttribute('href')).toBe(url);
    expect(cards[index]?.querySelector('code')?.textContent).toBe(exact);
  }
  for (const link of document.links) {
    expect(link.getAttribute('target')).toBe('_blank');
    expect(link.getAttribute('rel')).toBe('noopener noreferrer');
  }
});

test('says so when the credits of the texts cannot be read', async () => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new Error('offline'));
  render(<CreditsScreen />);
  await screen.findByText(/could not be read/);
  // The datasets do not depend on the fetch, so their cards remain.
  expect(screen.getAllByRole('article')).toHaveLength(DATASETS.length);
});
