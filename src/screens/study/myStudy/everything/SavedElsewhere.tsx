import { countKinds } from './findItems';
import { KIND_KEYS, SAVED_ITEM_KINDS } from './kinds';
import { DOCUMENT } from './myStudyItems';
import { useSavedItems } from './useSavedItems';

/** For whoever looks among the documents for what was written in another screen. */
export function SavedElsewhere() {
  const { items } = useSavedItems();
  const counts = countKinds(items.filter(({ id }) => !id.startsWith(DOCUMENT)));
  const kinds = KIND_KEYS.filter((key) => counts[key] > 0);
  if (kinds.length === 0) return null;
  const named = kinds.map((key) => `${SAVED_ITEM_KINDS[key].label} (${counts[key]})`);
  return <p>{`What you saved in other screens is under “Everything”: ${named.join(', ')}.`}</p>;
}
