/** The content build keeps this file, in the content folder, up to date while it runs. */
export const CONTENT_STATUS_FILE = 'status.json';

/** The content that is not there. A path is a file, or a folder such as "/data/bibles/BSB/". */
export interface ContentStatus {
  building: string[];
  /** While something is: how many parts are there, and how many there will be. */
  progress?: { ready: number; all: number };
  /** The build's process. A killed build cannot say so: once it is gone, nothing is `building`. */
  builderPid?: number;
  /** Each reason is a plain clause for the user, such as "its source could not be downloaded". */
  unavailable: { path: string; reason: string }[];
  /** The optional sources that a step was built without, by their names in the credits. */
  missingSources?: { step: string; name: string }[];
}

/** The reason for what a build that has ended left unfinished. */
export const INTERRUPTED = 'its build was interrupted';

/** Its `hashes` name the version of every content file that is there. */
export const CONTENT_MANIFEST_PATH = '/data/content-manifest.json';
