import { ASSISTANT_SCOPES, type AssistantScope } from '@contract/assistantService';
import * as v from 'valibot';
import { storedText, useStored } from '@/store/storedValue';
import { ignoreErrors } from '@/utils/ignoreErrors';

const [DEFAULT_SCOPE] = ASSISTANT_SCOPES;

const stored = storedText<string>({
  key: 'qm_qmbot_scope',
  schema: v.string(),
  fallback: DEFAULT_SCOPE,
});

/** The books that the assistant answers from. */
export function useScope(): [AssistantScope, (scope: AssistantScope) => void] {
  const scope = useStored(stored) === 'library' ? 'library' : DEFAULT_SCOPE;
  return [scope, (chosen) => ignoreErrors(() => stored.set(chosen))];
}
