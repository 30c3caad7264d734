import { stat } from 'node:fs/promises';

/** Moves one file to the system's trash. */
export async function moveToTrash(path: string): Promise<void> {
  // The package passes over a missing file in silence, and would take a whole folder.
  if (!(await stat(path)).isFile()) throw new Error(`${path} is not a file`);
  const { default: trash } = await import('trash');
  await trash(path, { glob: false });
}
