/** Two names with the same folded form are one file on macOS and Windows. */
export function foldName(name: string): string {
  return name.normalize().toLowerCase();
}

/**
 * Spells relative paths as a folder already does: where "Psalms" exists, "psalms/23.md" becomes
 * "Psalms/23.md". A name that exists exactly as given stays, and a new one counts for later paths.
 * `namesIn` is given "" for the top, and else a path that ends in "/".
 */
export async function respell(
  paths: string[],
  namesIn: (folder: string) => string[] | Promise<string[]>,
): Promise<string[]> {
  const folders = new Map<string, (name: string) => string>();
  const spelled: string[] = [];
  for (const path of paths) {
    let prefix = '';
    for (const name of path.split('/')) {
      const spell = folders.get(prefix) ?? spellerOf(await namesIn(prefix));
      folders.set(prefix, spell);
      prefix += `${spell(name)}/`;
    }
    spelled.push(prefix.slice(0, -1));
  }
  return spelled;
}

function spellerOf(names: string[]): (name: string) => string {
  const exact = new Set(names);
  let byFolded: Map<string, string> | undefined;
  return (name) => {
    if (exact.has(name)) return name;
    byFolded ??= new Map(names.map((known) => [foldName(known), known]));
    const spelling = byFolded.get(foldName(name)) ?? name;
    byFolded.set(foldName(name), spelling);
    return spelling;
  };
}
