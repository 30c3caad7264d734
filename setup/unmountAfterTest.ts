import { afterEach } from 'vitest';

/**
 * Testing Library looks for it, and then unmounts after each test what that has rendered: the timers
 * of an open dialog would outlive the window.
 */
Object.assign(globalThis, { afterEach });
