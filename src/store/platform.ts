declare global {
  /** What the phone application offers its page; absent everywhere else. */
  var phoneShell:
    | {
        isNativePlatform(): boolean;
        getPlatform?(): string;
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

/** An installed application, whose large content files come from the content store. */
export function isPackagedApp(): boolean {
  return isDesktopHost() || isPhoneApp();
}
