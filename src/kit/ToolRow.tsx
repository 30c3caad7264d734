import { marks } from '@contract/marks';
import type { ComponentProps } from 'react';

/** Tools in one row. Where there is no room for all, it scrolls sideways, and fades at that end. */
export function ToolRow({ className = '', ...attributes }: ComponentProps<'div'>) {
  return (
    <div
      className={`qm-tool-row ${className}`}
      {...{ [marks.sidewaysScroll]: '' }}
      {...attributes}
    />
  );
}
