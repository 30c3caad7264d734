/*
 * Shows a stored scan by its path. The hook reads the picture as a blob, makes an object address
 * for it and hands that to the `img`, which has no source until then. A new path or newly arrived
 * pictures start another read.
 */
import { type ImgHTMLAttributes, useEffect, useState } from 'react';
import { usePictureArrivals } from '@/store/sync/accountPictures';
import { readScanImage } from './scanImages';

interface Props extends ImgHTMLAttributes<HTMLImageElement> {
  path: string;
  alt: string;
}

/** Empty when the picture is not on this device. */
export function ScanPicture({ path, alt, ...props }: Props) {
  const image = useScanImage(path);
  return <img {...props} src={image} alt={alt} />;
}

function useScanImage(path: string): string | undefined {
  const [address, setAddress] = useState<string>();
  const arrivals = usePictureArrivals();
  // biome-ignore lint/correctness/useExhaustiveDependencies(arrivals): the picture may be among them.
  useEffect(() => {
    const loading = readScanImage(path).then((image) => image && URL.createObjectURL(image));
    loading.then((it) => setAddress(it ?? undefined));
    // The cleanup waits for the same promise, so an address made after the picture has left the
    // screen is revoked too.
    return () => void loading.then((it) => it && URL.revokeObjectURL(it));
  }, [path, arrivals]);
  return address;
}
