import { createPlaceFinder } from './typedPlace';
import { wordFamily } from './wordFamily';
import { writtenWords } from './words';

/**
 * For lists that shrink while the user types: the items whose text has what was typed, or cites the
 * place in the Bible that it names. Where none has, those that have it in another spelling or form:
 * "the savior" finds "the Saviour’s birth", "muller" finds "Müller", and "jn 3 16" finds "John 3:16".
 */
export function findTyped<Item>(
  items: readonly Item[],
  typed: string,
  textOf: (item: Item) => string,
): Item[] {
  const wanted = typed.toLowerCase();
  const findPlace = createPlaceFinder(typed);
  const found = items.filter((item) => {
    const text = textOf(item);
    return text.toLowerCase().includes(wanted) || findPlace(text) !== undefined;
  });
  if (found.length > 0) return found;

  const phrase = familiesIn(typed);
  return items.filter((item) => familiesIn(textOf(item)).includes(phrase));
}

/** With a blank on either side, so that no word is found in the middle of another. */
function familiesIn(text: string): string {
  return ` ${writtenWords(text).map(familyOf).join(' ')} `;
}

const families = new Map<string, string>();

function familyOf(word: string): string {
  const family = families.get(word) ?? wordFamily(word);
  families.set(word, family);
  return family;
}
