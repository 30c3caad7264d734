import type { InkItem } from '@/store/ink';
import { followWords, type VerseLayout } from './followWords';
import { INK_ICONS } from './inkIcons';
import { smoothInkPath } from './smoothInkPath';

interface Props {
  item: InkItem;
  layout: VerseLayout;
  color: string;
}

export const HIGHLIGHTER_OPACITY = 0.35;

/** One item, as a part of an SVG that begins at the verse's top left corner. */
export function InkShape({ item, layout, color }: Props) {
  if (item.t === 's')
    return (
      <path
        d={followWords(item.p, item.words, layout).map(smoothInkPath).join(' ')}
        fill="none"
        stroke={color}
        strokeWidth={item.w}
        strokeLinecap="round"
        strokeLinejoin="round"
        opacity={item.tool === 'hl' ? HIGHLIGHTER_OPACITY : undefined}
      />
    );

  const Glyph = Object.hasOwn(INK_ICONS, item.icon) ? INK_ICONS[item.icon] : undefined;
  const [[center] = []] = followWords([[item.x, item.y]], item.words, layout);
  if (!Glyph || !center) return null;
  const { sz: size } = item;
  const corner = { x: center.x - size / 2, y: center.y - size / 2 };
  return (
    <g fill={color}>
      {/* The whole box can be hit, not only the glyph. */}
      <rect {...corner} width={size} height={size} fill="transparent" />
      <Glyph
        {...corner}
        width={size}
        height={size}
        style={{ width: size, height: size, fill: color }}
      />
    </g>
  );
}
