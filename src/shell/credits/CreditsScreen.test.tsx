/*
 * Renders the credits and holds each card against its DATASETS record, then checks that every link
 * opens in a new tab without an opener.
 */
import { render, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import CreditsScreen, { DATASETS } from './CreditsScreen';

test('credits every record with its own terms', () => {
  render(<CreditsScreen />);
  const cards = screen.getAllByRole('article');
  expect(cards).toHaveLength(DATASETS.length);

  // Cards and records are paired by position, so the screen must keep the order of DATASETS.
  for (const [place, { name, licence, licenceUrl, exact, url }] of DATASETS.entries()) {
    const card = within(cards[place] as HTMLElement);
    expect(card.getByRole('heading').textContent).toBe(name);
    expect(card.getByText(licence).getAttribute('href')).toBe(licenceUrl ?? null);
    expect(card.getByText(url).getAttribute('href')).toBe(url);
    // Both sides are undefined for a record without exact wording, whose card must then have no
    // code element.
    expect(cards[place]?.querySelector('code')?.textContent).toBe(exact);
  }
  for (const link of screen.getAllByRole('link')) {
    expect(link.getAttribute('target')).toBe('_blank');
    expect(link.getAttribute('rel')).toBe('noopener noreferrer');
  }
});
