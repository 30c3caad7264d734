const SECOND_COLUMN =
  /<p>(?:OXFORD MS|V\. God and Father of our Lord|that this Thy servant whom).*?<\/p>|<note type="footnote">\d+ THE OXFORD MS.*?<\/note>/gs;
const END_OF_PRAYER = /<p>high seat, and proclaim.*?<\/p>/s;

/**
 * The Apostolic Constitutions have the prayer for a new bishop in two forms, side by side. The
 * electronic text has a piece of one column, then a piece of the other.
 */
export function withColumnsApart(xml: string): string {
  const column = (xml.match(SECOND_COLUMN) ?? []).join('\n');
  return xml.replace(SECOND_COLUMN, '').replace(END_OF_PRAYER, (end) => `${end}\n${column}`);
}
