import { versionLabel } from '@core/bible/versions';
import type { CSSProperties } from 'react';
import type { PassageText } from '../search/passages';

const TEXT_WIDTH = 620;

interface Props {
  title: string;
  version: string;
  passages: PassageText[];
  textSize: number;
}

/** What was looked up: it may be of several chapters, so none of their notes stand beside it. */
export function PrintedPassages({ title, version, passages, textSize }: Props) {
  const measures = { '--text': `${TEXT_WIDTH}px`, '--margin': '0px', '--size': `${textSize}px` };
  return (
    <>
      <h1>{title}</h1>
      <div className="sub">{versionLabel(version)} · Quillmeridian</div>
      {passages.map(({ reference, verses }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a passage may be asked for twice.
        <section key={at} className="vcol" style={measures as CSSProperties}>
          {passages.length > 1 && <h2>{reference}</h2>}
          {verses.map(({ num, text }, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: it may go on in another chapter.
            <div key={place} className="vmain">
              <span className="vn">{num}</span> {text}
            </div>
          ))}
        </section>
      ))}
    </>
  );
}
