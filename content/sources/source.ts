import type { Dataset } from '@contract/credits';

/** A work that content is made from, and the ways to get it, in the order in which they are tried. */
export interface Source {
  /** Its title, licence and attribution, as the Credits screen shows them. */
  credit: Dataset;
  /** Its file in the folder QM_SOURCES: a zip, a tar.gz or a gz. */
  copy?: { path: string; sha256: string };
  /** Together they give the same files, under the same paths. */
  downloads?: Download[];
  /** For each path in the source, the file or folder of the package. apt checks the package. */
  debian?: { package: string; paths: Record<string, string> };
}

export type Download = FileDownload | ZipDownload | ArchiveDownload;

/** One file, which is kept as it is, under `path`. */
export interface FileDownload {
  file: string;
  path: string;
  sha256: string;
}

interface ZipDownload {
  zip: string;
  sha256: string;
}

/**
 * Some files of a repository's tar.gz, or of a zip. Such an archive may be packed anew at any time,
 * so the checksum is that of the files: `sha256sum <their paths, sorted> | sha256sum`.
 */
export interface ArchiveDownload {
  archive: string;
  include: RegExp;
  sha256: string;
}

export const PUBLIC_DOMAIN = { licence: 'Public domain' };
export const CC_BY = {
  licence: 'CC BY 4.0',
  licenceUrl: 'https://creativecommons.org/licenses/by/4.0/',
};

/** `commit` is "owner/repository/hash". */
export function githubFile(commit: string, path: string): string {
  return `https://raw.githubusercontent.com/${commit}/${path.split('/').map(encodeURIComponent).join('/')}`;
}

export function githubArchive(commit: string): string {
  return `https://codeload.github.com/${commit.replace(/\w+$/, 'tar.gz/$&')}`;
}

export function aboutSwordModule(name: string): string {
  return `https://www.crosswire.org/sword/modules/ModInfo.jsp?modName=${name}`;
}

/** The archive of a module. Debian's packages have the same folders under usr/share/sword. */
export function swordModuleZip(name: string): string {
  return `https://www.crosswire.org/ftpmirror/pub/sword/packages/rawzip/${name}.zip`;
}

/** The files in a module's folder, from its archive or its Debian package. */
export function swordModuleFiles(
  name: string,
  folder: string,
  debianPackage: string,
  sha256: string,
): Pick<Source, 'downloads' | 'debian'> {
  return {
    downloads: [{ archive: swordModuleZip(name), include: new RegExp(`^${folder}/`), sha256 }],
    debian: { package: debianPackage, paths: { [folder]: `usr/share/sword/${folder}` } },
  };
}

const BIBLEDIT = 'bibledit/cloud/4f603f04f21e0fa03b02653e9b7d2067145e4541';

/** Files of one folder of Bibledit, each with its checksum, from its repository or its Debian package. */
export function bibleditFiles(
  folder: string,
  checksums: Record<string, string>,
): Pick<Source, 'downloads' | 'debian'> {
  const names = Object.keys(checksums);
  return {
    downloads: Object.entries(checksums).map(([path, sha256]) => ({
      file: githubFile(BIBLEDIT, `${folder}/${path}`),
      path,
      sha256,
    })),
    debian: bibleditData(Object.fromEntries(names.map((name) => [name, `${folder}/${name}`]))),
  };
}

export function bibleditData(paths: Record<string, string>): Source['debian'] {
  const entries = Object.entries(paths).map(([to, from]) => [
    to,
    `usr/share/bibledit-cloud/${from}`,
  ]);
  return { package: 'bibledit-cloud-data', paths: Object.fromEntries(entries) };
}
