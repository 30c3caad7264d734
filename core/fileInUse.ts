const REFUSALS_AT_MOST = 8;

/**
 * Windows refuses to move or replace a file that another program has open, as a virus scanner has
 * each new one for a moment. Gives how many milliseconds to wait before the next try; undefined when
 * the error is final.
 */
export function waitWhileInUse(
  error: unknown,
  refusals: number,
  system: string,
): number | undefined {
  const { code = '' } = error as { code?: string };
  const isInUse = system === 'win32' && ['EPERM', 'EACCES', 'EBUSY'].includes(code);
  return isInUse && refusals <= REFUSALS_AT_MOST ? 5 * 2 ** refusals : undefined;
}
