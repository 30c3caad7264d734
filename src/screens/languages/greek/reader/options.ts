import { useState } from 'react';

/** How the chapter is drawn. It starts anew each time the reader is opened. */
export interface ReaderOptions {
  isRunningText: boolean;
  hasGlosses: boolean;
  isColored: boolean;
}

const START: ReaderOptions = { isRunningText: false, hasGlosses: true, isColored: true };

export function useReaderOptions() {
  const [options, setOptions] = useState(START);
  const change = (changed: Partial<ReaderOptions>) => setOptions({ ...options, ...changed });
  return { options, change };
}

export type OptionControls = ReturnType<typeof useReaderOptions>;
