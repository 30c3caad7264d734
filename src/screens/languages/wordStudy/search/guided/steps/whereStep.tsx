/*
 * Builds the step that limits a search to part of the corpus. Ready-made scopes are chips and
 * single books stand in a dropdown, but both write the same `scope` string, so choosing one
 * replaces the other. Clearing the dropdown goes back to `all`.
 */
import { corpusScopes } from '@core/morphology/corpus/scopes';
import { ChoiceChip } from '../../../ChoiceChip';
import { ChoiceRow } from '../../../GuideStep';
import { Dropdown } from '../../Dropdown';
import type { Step, StepContext } from './step';

export function whereStep({ g, tables, scopes, onChange }: StepContext): Step {
  const books = tables.table.books.map(({ name }, index) => {
    // The position in the table names the book, so the first one is `book:0`; the same string
    // finds its count in `scopes`.
    const value = `book:${index}`;
    const count = scopes[value] ?? 0;
    const label = `${name} (${count.toLocaleString()})`;
    // A book without results can't be chosen, but the present choice stays enabled even when its
    // count falls to 0.
    return { value, label, disabled: count === 0 && value !== g.scope };
  });
  return {
    question: 'Where?',
    testid: 'step-where',
    children: (
      <ChoiceRow>
        {corpusScopes[g.lang].map(({ id, short, note }) => (
          <ChoiceChip
            key={id}
            testid={`scope-${id}`}
            plain={short}
            term={note}
            on={g.scope === id}
            count={scopes[id]}
            onClick={() => onChange({ ...g, scope: id })}
          />
        ))}
        <Dropdown
          testid="scope-book"
          label="or one book"
          empty="—"
          value={g.scope.startsWith('book:') ? g.scope : null}
          options={books}
          onChange={(scope) => onChange({ ...g, scope: scope ?? 'all' })}
        />
      </ChoiceRow>
    ),
  };
}
