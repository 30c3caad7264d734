export function oneLine(text: string): string {
  // A single space stays as it is: most texts hold nothing else.
  return text.replace(/\s{2,}|[^\S ]/g, ' ').trim();
}
