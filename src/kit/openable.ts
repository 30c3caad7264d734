import type { ModuleKey } from '@contract/navigation';

let openable: (moduleKey: ModuleKey) => boolean = () => false;

/** The shell, which alone knows the screens, says which of them can be opened. */
export function setOpenableScreens(test: typeof openable): void {
  openable = test;
}

/** A control that leads to another screen is drawn only when that screen can be opened. */
export function canOpenScreen(moduleKey: ModuleKey): boolean {
  return openable(moduleKey);
}
