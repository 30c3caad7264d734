/** Runs work that the eye does not wait for once the frame is drawn; the result calls it off. */
export function afterPaint(work: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const runSoon = () => {
    timer = setTimeout(work);
  };
  // A window that is covered draws no frames.
  const frame = document.hidden ? void runSoon() : requestAnimationFrame(runSoon);
  return () => {
    if (frame) cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
