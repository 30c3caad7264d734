/** What came of looking for a newer version; one that is found downloads by itself. */
export type UpdateCheckResult =
  | {
      ok: true;
      /** The running version. */
      current: string;
      /** The feed's. */
      remote: string;
      /** The feed's is newer. */
      available: boolean;
    }
  /** The reason is shown to the user as it stands. */
  | { ok: false; reason: string };
