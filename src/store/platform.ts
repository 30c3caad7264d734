declare global {
  /** What the phone application offers its page; absent everywhere else. */
  var phoneShell:
    | {
        isNativePlatform(): boolean;
        splash?: { hide(options: { fadeOutDuration: number }): Promise<void> };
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

/** An installed application, whose large content files come from the content store. */
export function isPackagedApp(): boolean {
  return isDesktopHost() || isPhoneApp();
}
