import { type ComponentProps, createContext, useContext, useEffect, useState } from 'react';
import { SCAN_PROTOCOL } from '@/shared/editor/MarkdownBlock';
import { splitPath } from '@/store/notes/noteNames';
import { failedTo } from '@/utils/errorReports';
import { ScannedPhoto } from '../phone/ScannedPhoto';

const PICTURE_BESIDE_NOTE = /^(?![a-z]+:|\/).+\.(?:png|jpe?g|gif|webp|avif|bmp)$/i;

export const NotePath = createContext('');

export function NotePicture({ src = '', alt = '', ...props }: ComponentProps<'img'>) {
  if (src.startsWith(SCAN_PROTOCOL))
    return <ScannedPhoto fileName={src.slice(SCAN_PROTOCOL.length)} alt={alt} />;
  if (PICTURE_BESIDE_NOTE.test(src)) return <FilePicture {...props} src={src} alt={alt} />;
  return <img {...props} src={src || undefined} alt={alt} />;
}

/** The host reads it, if it lies where pages may go. */
function FilePicture({ src = '', alt, ...props }: ComponentProps<'img'>) {
  const { folder } = splitPath(useContext(NotePath));
  const [address, setAddress] = useState<string>();

  useEffect(() => {
    const loading = readPicture(folder, src).catch(failedTo('read the picture'));
    loading.then(setAddress);
    return () => void loading.then((it) => it && URL.revokeObjectURL(it));
  }, [folder, src]);

  return <img {...props} src={address} alt={alt} />;
}

async function readPicture(folder: string, src: string): Promise<string | undefined> {
  const path = folder + decodeURIComponent(src);
  const file = await globalThis.quillmeridianHost?.invoke('file-read', { path });
  return file ? URL.createObjectURL(new Blob([file.bytes as Uint8Array<ArrayBuffer>])) : undefined;
}
