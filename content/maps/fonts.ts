import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { GlobalFonts } from '@napi-rs/canvas';
import { BOLD, SANS, SERIF } from './style';

const FILES = {
  [SANS]: ['inter/files/inter-latin-400-normal'],
  [BOLD]: ['inter/files/inter-latin-600-normal'],
  [SERIF]: [
    'source-serif-4/files/source-serif-4-latin-400-italic',
    'source-serif-4/files/source-serif-4-latin-600-normal',
  ],
};

/** The workbench's own fonts, so that a map looks the same wherever it is built. */
export function registerFonts(): void {
  const folder = join(process.cwd(), 'node_modules/@fontsource');
  for (const [family, files] of Object.entries(FILES)) {
    for (const file of files)
      GlobalFonts.register(readFileSync(join(folder, `${file}.woff2`)), family);
  }
}
