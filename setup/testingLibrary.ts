import { configure } from '@testing-library/dom';
import { afterEach } from 'vitest';
import { WAIT_LIMIT_MS } from './waitLimit';

configure({ asyncUtilTimeout: WAIT_LIMIT_MS });

/**
 * Testing Library looks for it, and then unmounts after each test what that has rendered: the timers
 * of an open dialog would outlive the window.
 */
Object.assign(globalThis, { afterEach });
