/*
 * Asks for a scanned page's image by file name and shows it, or says in words that this device
 * lacks it. Until the answer comes it draws nothing.
 */
import { useEffect, useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import styles from './ScannedPhoto.module.css';
import { scanImageUrl } from './scan/pageScan';

/** The photo of a scanned page, which only the phone that scanned it has. */
export function ScannedPhoto({ fileName, alt }: { fileName: string; alt?: string }) {
  const [found, setFound] = useState<{ fileName: string; url: string | null }>();
  const name = alt || 'Scanned page';

  useEffect(() => {
    let isCurrent = true;
    // An answer that arrives after the file name changed or the component left is dropped.
    scanImageUrl(fileName).then((url) => isCurrent && setFound({ fileName, url }));
    return () => {
      isCurrent = false;
    };
  }, [fileName]);

  // The answer is kept with its file name, so one photo never stands in for the next.
  if (found?.fileName !== fileName) return null;
  if (found.url) {
    const onError = () => setFound({ fileName, url: null });
    return <img className={styles.photo} src={found.url} alt={name} onError={onError} />;
  }
  return (
    <span role="img" aria-label={`${name}, photo not on this device`} className={styles.missing}>
      <Emoji>📷</Emoji> {name}: this photo isn't on this device. It stays on the iPhone or iPad that
      scanned it.
    </span>
  );
}
