import { createHash } from 'node:crypto';

const CROCKFORD = '0123456789ABCDEFGHJKMNPQRSTVWXYZ';

/** A ULID that is always the same for the same parts, so that what users keep still finds it. */
export function stableId(...parts: string[]): string {
  const bytes = createHash('sha256').update(parts.join('\n')).digest();
  const letters = [...bytes.subarray(0, 26)].map((byte) => CROCKFORD[byte % 32]);
  // The time of a ULID begins with 0 to 7.
  return CROCKFORD[(bytes[0] ?? 0) % 8] + letters.slice(1).join('');
}
