import type { Dataset } from '@contract/credits';
import type { Source } from './sources/source';

/**
 * A step of the content build is a folder: `step.ts` declares what goes in and comes out, and
 * `build.ts` exports `build(context)`, which runs in a process of its own. It runs again when its
 * inputs or the code that `build.ts` imports have changed, so it must read nothing else.
 */
export interface Step {
  /** The sources without which the step is left out. */
  required?: Record<string, Source>;
  optional?: Record<string, Source>;
  /** The steps whose output it reads. */
  reads?: string[];
  /** Those that it can do without: one that is not built is an empty folder. */
  readsIfBuilt?: string[];
  /**
   * The npm packages whose files it reads, each with the credit of what is in them. Those that it
   * imports are found without this.
   */
  dataPackages?: Record<string, Dataset>;
  /** Content paths: files, or folders with a closing slash. */
  outputs: string[];
}

/** What a step writes here needs no declaration, and is kept only for the steps that read it. */
export const INTERMEDIATE = '/intermediate/';

export interface StepContext<Declared extends Step = Step> {
  sources: Record<keyof Declared['required'], Folder> &
    Partial<Record<keyof Declared['optional'], Folder>>;
  /** What a step of `reads` wrote. */
  outputOf(step: string): Folder;
  output: Output;
}

/** Files on disk, each read when it is asked for. Those of a source have their upstream paths. */
export interface Folder {
  /** The path of every file, sorted. */
  list(): string[];
  bytes(path: string): Buffer;
  text(path: string): string;
  /** Where the file lies, for a library that opens it itself, read-only. */
  file(path: string): string;
}

export interface Output {
  json(path: string, value: unknown): void;
  write(path: string, content: string | Uint8Array): void;
  /** Where to write the file, for a library that does so itself, such as SQLite. */
  file(path: string): string;
}
