export interface PackageOptions {
  version: string;
  parts: Record<string, string>;
  /** Environment variables that hold for whoever installs it. */
  settings?: Record<string, string>;
  /** A file of certificates of one's own authorities. */
  authorities?: string;
  feed: string;
  downloadPage: string;
  signingKey: string;
  folder: string;
}

/** Gives the archive's path. */
export function makePackage(options: PackageOptions): Promise<string>;
