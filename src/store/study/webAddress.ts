/** An outside page may name any address, such as a script or a file: all but the web's give "". */
export function webAddress(address: unknown): string {
  if (typeof address !== 'string' || !URL.canParse(address)) return '';
  return /^https?:$/.test(new URL(address).protocol) ? address : '';
}
