/**
 * How long a test waits for what should come. Only a hang takes a minute, however busy a whole run
 * keeps the machine; a single file on a quiet one is given less, and fails soon (test.mjs).
 */
export const WAIT_LIMIT_MS = Number(process.env.QM_WAIT_LIMIT_MS) || 60_000;
