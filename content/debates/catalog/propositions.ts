import type { Debate, DebateTab } from '@contract/debates';
import { NOT_STATED } from '@core/debates/catalogText';
import { tagProposition } from '@core/debates/dialecticModel';
import { marksOf } from '../marks/allMarks';
import type { Place } from '../marks/marks';
import { checkedWords } from '../marks/places';

/** For the catalogue: what was put to a debate, as printed, and what else it argues over. */
export function propositionsOf(
  key: string,
  tabs: readonly DebateTab[],
): Pick<Debate, 'proposition' | 'propositions' | 'claims'> {
  const { propositions: marked = [], tags = [] } = marksOf(key) ?? {};
  const propositions = marked
    .flatMap(({ put, id, affirmative, negative, answer }) =>
      put ? [{ put, id, affirmative, negative, answer }] : [],
    )
    .sort((a, b) => a.put.tab - b.put.tab || a.put.para - b.put.para || a.put.start - b.put.start)
    .map(({ put, ...sides }, index) => ({
      number: index + 1,
      text: printedProposition(key, tabs, put),
      ...sides,
      at: paragraphOf(put),
    }));
  const claims = marked
    .filter(({ put }) => !put)
    .map(({ id, text, affirmative, negative, answer, at }) => {
      const passage = at ?? tags.find((tag) => tagProposition(tag) === id)?.at;
      const claim = { id, text, affirmative, negative, answer };
      return { ...claim, ...(passage && { at: paragraphOf(passage) }) };
    });
  return { ...(!propositions.length && { proposition: NOT_STATED }), propositions, claims };
}

/** With a W for "VV", and an ordinary letter for a large one that takes the next with it: "INfants". */
function printedProposition(key: string, tabs: readonly DebateTab[], put: Place): string {
  return checkedWords(tabs, put, `A proposition of ${key}`)
    .replaceAll('VV', 'W')
    .replace(/^([a-z])([A-Z]?)(?=[a-z])/i, (_, first, next) => {
      return first.toUpperCase() + next.toLowerCase();
    });
}

function paragraphOf({ tab, para }: Place) {
  return { si: tab, idx: para };
}
