import { configure } from '@testing-library/dom';
import { vi } from 'vitest';

/** Only catches a hang: on a busy machine the first load of a screen's code takes many seconds. */
const timeout = 30_000;

configure({ asyncUtilTimeout: timeout });

// Vitest has no setting for these two, which give up after a second.
const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options = { timeout }) => waitFor(check, options);
vi.waitUntil = (check, options = { timeout }) => waitUntil(check, options);
