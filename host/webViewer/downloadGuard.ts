import { basename } from 'node:path';
import type { AppWindow } from '../desktop/appWindow';
import { chooseSavePath } from '../desktop/dialogs';
import type { Download } from '../desktop/views/downloads';
import { log } from '../log';

/** Programs, installers and what runs when it is opened. */
const BLOCKED_EXTENSIONS = (
  'exe msi dmg pkg mpkg app command sh bat cmd com scr jar apk deb rpm appimage ps1 vbs vbe js jse ' +
  'wsf msix appx run bin dll so dylib workflow scpt lnk hta reg msc cpl pif msp'
).split(' ');

const REFUSAL = 'Programs and installers cannot be downloaded in the Web Viewer.';

export function isProgram(path: string): boolean {
  // Windows leaves off dots and blanks at the end, and makes a program of what is left.
  const name = basename(path).replace(/[.\s]+$/, '');
  const [, extension = ''] = /\.([^.]*)$/.exec(name) ?? [];
  return BLOCKED_EXTENSIONS.includes(extension.toLowerCase());
}

/** Refuses programs, and asks where to save anything else. */
export async function guardDownload(download: Download, main: AppWindow): Promise<void> {
  const name = download.suggestedName || 'download';
  const tell = (reason: string) => main.send('viewer-download', { name, refused: true, reason });
  const refuse = () => {
    download.cancel();
    tell(REFUSAL);
  };
  if (isProgram(name)) return refuse();
  const question = { title: `Download ${name}?`, suggestedName: name, button: 'Download' };
  const path = await chooseSavePath(main, question).catch(() => null);
  if (!path) return download.cancel();
  if (isProgram(path)) return refuse();
  main.send('viewer-download', { name, path });
  await download.saveAs(path).catch((error) => {
    log.warn('[wv] download failed', error.message);
    tell(`${name} could not be downloaded.`);
  });
}
