/*
 * Checks signing in and the life of a token against a stubbed `fetch`, so no service is needed.
 * The codes go through `callService`, which turns a bad reply into the message the user reads. The
 * later tests send a request as the user and then look at what the stored session has become.
 */
import { on } from '@contract/events';
import { afterEach, expect, test, vi } from 'vitest';
import { kvStore } from '../kvStore';
import { requestAsUser } from './backEnd';
import { clearSession, readSession, SESSION_KEY, saveSession } from './session';
import { requestLoginCode, verifyLoginCode } from './signIn';

const sessionOf = (token: string) => ({ email: 'anna@example.org', token, last_checked: '' });

/**
 * `meanwhile` runs after the request has left and before its reply arrives, so a test can change
 * the session in between.
 */
function respondWith(status: number, body: string, meanwhile = async () => {}) {
  vi.stubGlobal('fetch', () => meanwhile().then(() => new Response(body, { status })));
}

afterEach(() => {
  vi.unstubAllGlobals();
  clearSession();
});

test.each([
  ['{"detail":"Too many"}', 'Too many'],
  ['{"detail":[{"msg":"a"},{"message":"b"},{},"c"]}', 'a; b; c'],
  ['{"detail":[],"message":{"msg":"inner"}}', 'inner'],
  ['{"detail":404}', '404'],
  ['<html>Bad gateway', 'Could not send login code. Please try again.'],
])('the refusal %s reads "%s"', async (body, text) => {
  // The status must not be 404, for which `callService` throws before it reads the body.
  respondWith(502, body);
  await expect(requestLoginCode('anna@example.org')).rejects.toThrow(new Error(text));
});

test.each([
  [404, '{"detail":"Not found"}'],
  [200, '<!doctype html>'],
])('the address of another site is named as such: %s %s', async (status, body) => {
  respondWith(status, body);
  await expect(requestLoginCode('anna@example.org')).rejects.toThrow('QM_ACCOUNT_SERVICE');
});

test('a response without a token signs nobody in', async () => {
  respondWith(200, '{}');
  await expect(verifyLoginCode('anna@example.org', '123456')).rejects.toThrow('not accepted');
  expect(readSession()).toBeNull();
});

test('a 401 ends the token that it belongs to, and leaves the user in their work', async () => {
  const signedOut = vi.fn();
  const stop = on('qm-signout', signedOut);
  const pull = () => requestAsUser('GET /kv/pull', { v: '2', since: '' });
  await saveSession(sessionOf('old'));

  // The request leaves with the old token and the new one is saved before the 401 arrives, so the
  // refusal must not touch the new session.
  respondWith(401, '{}', () => saveSession(sessionOf('new')));
  await pull();
  expect(readSession()?.token).toBe('new');

  respondWith(401, '{}');
  await pull();
  expect(readSession()).toEqual({ email: 'anna@example.org', last_checked: '', isForgotten: true });
  expect(await pull()).toBeNull();
  expect(signedOut).not.toHaveBeenCalled();
  stop();
});

test('the token of a member who was shut out by mistake works again', async () => {
  vi.stubGlobal('quillmeridianHost', { invoke: async () => 'kept' });
  kvStore.setJSON(SESSION_KEY, { email: 'anna@example.org', last_checked: '' });
  const forgotten: boolean[] = [];
  // Only an accepted request lifts the mark: the 503 says nothing about the token and leaves it as
  // the 401 set it.
  for (const status of [200, 401, 503, 401, 200]) {
    respondWith(status, '{}');
    await requestAsUser('GET /kv/pull', { v: '2', since: '' });
    forgotten.push(Boolean(readSession()?.isForgotten));
  }
  expect(forgotten).toEqual([false, true, true, true, false]);
});
