import type { ModuleKey } from '@contract/navigation';

let openable: (moduleKey: ModuleKey) => boolean = () => false;
let nameOf = (moduleKey: string) => moduleKey;

/** The shell, which alone knows the screens, says which of them can be opened, and what they are called. */
export function setOpenableScreens(test: typeof openable, names = nameOf): void {
  openable = test;
  nameOf = names;
}

export function screenName(moduleKey: string): string {
  return nameOf(moduleKey);
}

/** A control that leads to another screen is drawn only when that screen can be opened. */
export function canOpenScreen(moduleKey: ModuleKey): boolean {
  return openable(moduleKey);
}
