/** With its first letter large; the others stay as they are. */
export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** "Socratic Bible Class" for "socraticBibleClass", and "Holy spirit" for "holy_spirit". */
export function wordsOfId(id: string): string {
  return capitalize(id.replace(/(?<=[a-z])(?=[A-Z])/g, ' ').replaceAll('_', ' '));
}
