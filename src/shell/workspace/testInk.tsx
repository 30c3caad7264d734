/*
 * Holds the strokes in its own state and shows their number as `data-marks`, beside a button that
 * shares the box with the overlay.
 */
import { useState } from 'react';
import { InkOverlay } from '@/screens/writing/ink/InkOverlay';
import type { InkStroke } from '@/shared/documents/writing/document';

/** For the test page alone: ink over a text. */
export default function TestInk() {
  const [strokes, setStrokes] = useState<InkStroke[]>([]);
  return (
    <div style={{ position: 'relative', minHeight: 400 }} data-marks={strokes.length}>
      <InkOverlay strokes={strokes} onChange={setStrokes} />
      <button type="button">Beneath</button>
    </div>
  );
}
