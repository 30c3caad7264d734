import { emit } from '@contract/events';
import type { DialecticalAction } from '@contract/screens/debates';

export type OnDialecticalAction = (action: DialecticalAction) => void;

/** Hands a choice on a tag's card to the callback or, without one, to the Debates screen. */
export function dispatchAction(action: DialecticalAction, callback?: OnDialecticalAction): void {
  console.info('[dispatchAction]', action, 'callback?', typeof callback);
  if (callback) callback(action);
  else emit('dialectical-action', action);
}
