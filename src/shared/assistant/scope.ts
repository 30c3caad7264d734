/*
 * Keeps the assistant's chosen scope in stored state, and gives components the current value with
 * a function that changes it.
 */
import { ASSISTANT_SCOPES, type AssistantScope } from '@contract/assistantService';
import { storedValue, useStored } from '@/store/storedValue';
import { tryTo } from '@/utils/errorReports';

const [DEFAULT_SCOPE] = ASSISTANT_SCOPES;

const stored = storedValue('qm_qmbot_scope', { fallback: DEFAULT_SCOPE });

/** The books that the assistant answers from. */
export function useScope(): [AssistantScope, (scope: AssistantScope) => void] {
  // Anything stored other than 'library' reads as the default, so callers never meet an unknown
  // value.
  const scope = useStored(stored) === 'library' ? 'library' : DEFAULT_SCOPE;
  return [scope, (chosen) => tryTo("save the assistant's scope", () => stored.set(chosen))];
}
