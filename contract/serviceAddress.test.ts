/*
 * Checks how a written address is completed, and that https passes anywhere but http only on this
 * machine.
 */
import { expect, test } from 'vitest';
import { isSafeAddress, serviceAddress } from './serviceAddress';

// `localhost:8750` gets http because its host is loopback; `our church` gets https, but the space
// keeps it from parsing, so it is refused.
test.each([
  ['accounts.church.example/', 'https://accounts.church.example', true],
  [' https://church.example:8443/accounts// ', 'https://church.example:8443/accounts', true],
  ['none', '', false],
  ['localhost:8750', 'http://localhost:8750', true],
  ['http://127.0.0.1:8750', 'http://127.0.0.1:8750', true],
  ['http://church.example', 'http://church.example', false],
  ['http://localhost.church.example', 'http://localhost.church.example', false],
  ['ftp://church.example', 'ftp://church.example', false],
  ['our church', 'https://our church', false],
])('the service at "%s" is asked at %s: %s', (written, address, isSafe) => {
  expect(serviceAddress(written)).toBe(address);
  expect(isSafeAddress(address)).toBe(isSafe);
});
