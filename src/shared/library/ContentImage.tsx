/*
 * Shows a picture in a box that has its proportions from the start, so the text around it does not
 * jump. The events of the img element move one state from loading to ok or failed; the element
 * stays hidden until ok, with a spinner or the failure text in its place.
 */
import { Box, CircularProgress } from '@mui/material';
import { useState } from 'react';
import { contentUrl, logLostPicture } from '@/store/content';

export interface ImageFile {
  /** A content path. */
  file: string;
  /**
   * With the height it gives the ratio, and alone the default maximum width.
   */
  width: number;
  height: number;
}

interface Props {
  image: ImageFile;
  alt: string;
  failureText: string;
  maxWidth?: number;
}

/** Holds the image's place while it loads. */
export function ContentImage({ image, alt, failureText, maxWidth = image.width }: Props) {
  const { file, width, height } = image;
  const [state, setState] = useState<'loading' | 'ok' | 'failed'>('loading');
  const box = { display: 'grid', placeItems: 'center', width: '100%', maxWidth };
  return (
    <Box sx={{ ...box, aspectRatio: `${width} / ${height}` }}>
      {state === 'loading' && <CircularProgress size={24} />}
      {state === 'failed' && failureText}
      <img
        src={contentUrl(file)}
        alt={alt}
        width={width}
        height={height}
        hidden={state !== 'ok'}
        style={{ width: '100%', height: 'auto' }}
        onLoad={() => setState('ok')}
        onError={() => {
          logLostPicture(file);
          setState('failed');
        }}
      />
    </Box>
  );
}
