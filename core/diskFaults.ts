const FAULTS: Record<string, string> = {
  ENOSPC: 'the disk is full',
  EDQUOT: 'your space on the disk is used up',
  EROFS: 'the disk can only be read',
  EACCES: 'the folder can’t be written to',
  EPERM: 'the folder can’t be written to',
};

/** Why the disk refused a write, for the user; undefined where only the system's own words say it. */
export function diskFault({ code = '' }: { code?: string }): string | undefined {
  return FAULTS[code];
}
