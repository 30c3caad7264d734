export interface PackageOptions {
  version: string;
  parts: Record<string, string>;
  feed: string;
  downloadPage: string;
  signingKey: string;
  folder: string;
}

/** Gives the archive's path. */
export function makePackage(options: PackageOptions): Promise<string>;
