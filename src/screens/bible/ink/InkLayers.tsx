import { type InkItem, isSoundInk } from '@/store/ink';
import type { VerseLayout } from './followWords';
import { InkShape } from './InkShape';

interface Props {
  inkKey: string;
  verse: number;
  items: readonly InkItem[];
  layout: VerseLayout;
  paint?(color: string): string;
  className: string;
}

/** The ink of one verse, from its top left corner. */
export function InkLayers({ inkKey, verse, items, layout, paint = String, className }: Props) {
  const sound = items.filter(isSoundInk);
  const shapes = (wanted: readonly InkItem[]) =>
    wanted.map((item) => (
      <g
        key={item.id}
        className="qm-ink-item"
        data-ink-id={item.id}
        data-ink-key={inkKey}
        data-ink-verse={verse}
      >
        <InkShape item={item} layout={layout} color={paint(item.c)} />
      </g>
    ));
  return (
    <>
      {/* A highlighter colours the paper, and leaves the words as dark as they were. */}
      <svg className={className} style={{ mixBlendMode: 'multiply' }} aria-hidden="true">
        {shapes(sound.filter(isHighlighter))}
      </svg>
      <svg className={className} aria-hidden="true">
        {shapes(sound.filter((item) => !isHighlighter(item)))}
      </svg>
    </>
  );
}

function isHighlighter(item: InkItem): boolean {
  return item.t === 's' && item.tool === 'hl';
}
