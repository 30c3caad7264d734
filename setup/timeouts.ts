import { vi } from 'vitest';
import { WAIT_LIMIT_MS as timeout } from './waitLimit';

// Vitest has no setting for these two, which give up after a second.
const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options = { timeout }) => waitFor(check, options);
vi.waitUntil = (check, options = { timeout }) => waitUntil(check, options);
