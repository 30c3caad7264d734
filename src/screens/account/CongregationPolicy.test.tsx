/*
 * Checks that a refused save shows the reason and leaves the typed sites in their field.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { requestAsUser } from '@/store/account/backEnd';
import { CongregationPolicy } from './CongregationPolicy';

vi.mock('@/store/account/backEnd');

test('sites that a former administrator types are neither saved nor lost', async () => {
  // The field for sites is rendered only while enabled is true.
  const policy = { enabled: true, allowlist: [], members: [], restricted: [] };
  // Answers the first load alone; the refusal set further down holds for every later request.
  vi.mocked(requestAsUser).mockResolvedValueOnce(Response.json(policy));
  render(<CongregationPolicy />);
  const sites = await screen.findByLabelText<HTMLTextAreaElement>('Approved sites');
  fireEvent.change(sites, { target: { value: 'good.example' } });

  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.mocked(requestAsUser).mockResolvedValue(new Response(null, { status: 403 }));
  fireEvent.click(screen.getByText('Save approved sites'));
  await screen.findByText('This account no longer administers the congregation.');
  // The text must survive the failed save, as the draft ends only after success.
  expect(sites.value).toBe('good.example');
});
