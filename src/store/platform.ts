import { tryTo } from '@/utils/errorReports';

declare global {
  /** What the phone application offers its page; absent everywhere else. */
  var phoneShell:
    | {
        isNativePlatform(): boolean;
        getPlatform?(): string;
        isPluginAvailable?(name: string): boolean;
        registerPlugin?(name: string): unknown;
        convertFileSrc?(devicePath: string): string;
        splash?: { hide(options: { fadeOutDuration: number }): Promise<void> };
        app?: {
          addListener(
            event: 'appStateChange',
            listener: (state: { isActive: boolean }) => void,
          ): void;
          addListener(event: 'pause' | 'resume', listener: () => void): void;
        };
      }
    | undefined;
}

export function isPhoneApp(): boolean {
  return globalThis.phoneShell?.isNativePlatform() ?? false;
}

const plugins = new WeakMap<object, Map<string, unknown>>();

/** A native plugin of the iPhone application; null wherever it is not to be had. */
export function phonePlugin<Plugin>(name: string): Plugin | null {
  const shell = globalThis.phoneShell;
  const plugin = tryTo("reach the phone's plugin", () => {
    if (shell?.getPlatform?.() !== 'ios' || !shell.isPluginAvailable?.(name)) return null;
    const registered = plugins.get(shell) ?? new Map<string, unknown>();
    plugins.set(shell, registered);
    if (!registered.has(name)) registered.set(name, shell.registerPlugin?.(name));
    return registered.get(name) as Plugin;
  });
  return plugin ?? null;
}

/** The address at which the page can load a file of the phone. */
export function deviceFileUrl(devicePath: string): string {
  return globalThis.phoneShell?.convertFileSrc?.(devicePath) ?? devicePath;
}

export function isDesktopHost(): boolean {
  return globalThis.quillmeridianHost !== undefined;
}

export function isDesktopApp(): boolean {
  return isDesktopHost() && !isPhoneApp();
}

/** Only the desktop host opens further windows; they leave the saved workspace to the main one. */
export function isMainWindow(): boolean {
  return globalThis.quillmeridianHost?.isMainWindow ?? true;
}

/** Calls back when this window takes the place of a main one that has closed. */
export function watchMainWindow(changed: () => void): () => void {
  return globalThis.quillmeridianHost?.on('main-window', changed) ?? (() => {});
}

/** An installed application, whose large content files come from the content store. */
export function isPackagedApp(): boolean {
  return isDesktopHost() || isPhoneApp();
}
