/** Where users write for help; empty when whoever set up this copy has named nobody. */
export function supportAddress(): string {
  return globalThis.quillmeridianHost?.settings.supportAddress ?? '';
}

/** Opens the user's mail program on a letter to the support address. */
export function writeToSupport(subject: string): void {
  const url = `mailto:${supportAddress()}?subject=${encodeURIComponent(subject)}`;
  globalThis.quillmeridianHost?.invoke('open-outside', { url }).catch(console.warn);
}
