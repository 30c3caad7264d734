/** The one way to open a screen. It raises the window events that the shell and the workspace take. */
import { emit } from '@contract/events';
import type {
  ModuleKey,
  NavDataOf,
  OpenScriptureRequest,
  ScreenTarget,
} from '@contract/navigation';
import { handOver } from './handOvers';

/** Where a screen opens. A fitting tab that is open there already is used again. */
export type Where =
  /** In the pane of the screen that asks, or else of the one in front. Back leads there again. */
  | 'here'
  /** Beside the screen that asks. */
  | 'beside'
  /** The same, and never in its place: the asking screen stays in view. */
  | 'alongside'
  /** In any pane but the first. */
  | 'besideFirst'
  /** In a pane beyond the two that are mostly in use. */
  | 'otherPane'
  /** There too, but always in a new tab. */
  | 'newTab'
  /** A reader, at a verse: in the tab that it has in any pane, or in another pane. */
  | 'anyPane';

let askingTab: string | undefined;

/** Called for each click and key, with the tab in whose screen it was: that screen asks next. */
export function setAskingTab(tabId: string | undefined): void {
  askingTab = tabId;
}

export function openScreen<K extends ModuleKey>(
  module: K,
  data?: NavDataOf<K> | null,
  where: Where = 'here',
): void {
  const target = { module, data: handOver(module, data) } as ScreenTarget;
  switch (where) {
    case 'here':
      if (askingTab) emit('qm-open-from-tab', { ...target, tabId: askingTab });
      else emit('qm-navigate-module', target);
      break;
    case 'beside':
    case 'alongside': {
      const beside = { staysInView: where === 'alongside' };
      emit('qm-open-from-tab', { ...target, tabId: askingTab, beside });
      break;
    }
    case 'besideFirst':
      emit('qm-open-in-quadrant', { ...target, minIndex: 1 });
      break;
    case 'otherPane':
      openInOtherPane(target);
      break;
    case 'newTab':
      openInOtherPane({
        module,
        data: { _alwaysNew: true, _ts: Date.now(), ...target.data },
      } as ScreenTarget);
      break;
    case 'anyPane':
      emit('openScripture', { module, ...target.data } as OpenScriptureRequest);
  }
}

/** Some screens have an event of their own for it. */
function openInOtherPane(target: ScreenTarget): void {
  const { module, data } = target;
  if (module === 'WEB VIEWER') emit('qm-open-web-viewer', data ?? null);
  else if (module === 'LEXICON') emit('qm-open-lexicon', data ?? null);
  else if (module === 'STUDY MATERIAL') emit('qm-open-study-list');
  else if (module === 'WORD STUDY' && data?.word)
    emit('qm-pin-word', { word: data.word, currentRef: data.currentRef ?? null });
  else emit('qm-open-in-quadrant', target);
}
