/** The process of one step: runs its `build` on the folders that the job names. */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Folder, Output, StepContext } from '../step';
import { listFiles, newFile } from './files';

/**
 * runProgram hands it over as JSON on the command line, so a field has to survive JSON.stringify.
 */
export interface Job {
  sources: Record<string, string>;
  /** Empty where the step was not built. */
  reads: Record<string, string>;
  output: string;
}

/**
 * The same 2 GiB as STEP_MEMORY in runProgram.ts, by which stepsAtOnce divides half of the memory:
 * 16 GiB allow at most four steps. Change both together, or the steps that run side by side may
 * outgrow the machine.
 */
const MEMORY_LIMIT_MB = 2048;

export async function work(build: (context: StepContext) => unknown, job: Job): Promise<void> {
  const sources = Object.entries(job.sources).map(([name, folder]) => [name, openFolder(folder)]);
  await build({
    sources: Object.fromEntries(sources),
    outputOf(step) {
      // A step that was not built has an empty string here, which passes the check below and lists
      // no files. Only a step that the job does not name is an error.
      const folder = job.reads[step];
      if (folder === undefined)
        throw new Error(`${step} is not among the steps that this one reads`);
      return openFolder(folder);
    },
    output: createOutput(job.output),
  });
  // maxRSS counts kilobytes and is the highest value of the whole process, so a short peak during
  // the build counts too.
  const peak = Math.round(process.resourceUsage().maxRSS / 1024);
  if (peak > MEMORY_LIMIT_MB) throw new Error(`took ${peak} MB, of ${MEMORY_LIMIT_MB} allowed`);
}

function openFolder(folder: string): Folder {
  const file = (path: string) => join(folder, path);
  return {
    list: () => (folder ? listFiles(folder) : []),
    bytes: (path) => readFileSync(file(path)),
    text: (path) => readFileSync(file(path), 'utf8'),
    file,
  };
}

function createOutput(folder: string): Output {
  const file = (path: string) => newFile(folder, path);
  return {
    json: (path, value) => writeFileSync(file(path), JSON.stringify(value)),
    write: (path, content) => writeFileSync(file(path), content),
    file,
  };
}
