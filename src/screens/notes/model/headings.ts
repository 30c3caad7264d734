/** Links and addresses spell a heading in many ways: "The Law & Grace", "#the-law--grace". */
export function headingKey(text: string): string {
  return text.toLowerCase().replace(/[^\p{L}\p{N}]/gu, '');
}

/** Where the line with the heading begins, or -1. */
export function findHeading(markdown: string, heading: string): number {
  const lines = markdown.matchAll(/^#{1,6}\s.*/gm);
  const line = [...lines].find(([text]) => headingKey(text) === headingKey(heading));
  return line?.index ?? -1;
}
