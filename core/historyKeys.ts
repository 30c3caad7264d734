interface KeyPress {
  key: string;
  code: string;
  altKey: boolean;
  ctrlKey: boolean;
  metaKey: boolean;
  shiftKey: boolean;
}

/**
 * Where the keys lead that browsers have for going back and forward: Alt with an arrow, and on a Mac,
 * where that moves by a word, Cmd with a bracket.
 */
export function historyStep(press: KeyPress, onMac: boolean): 'back' | 'forward' | undefined {
  const { key, code, altKey, ctrlKey, metaKey, shiftKey } = press;
  if (ctrlKey || shiftKey || altKey === onMac || metaKey !== onMac) return undefined;
  if (onMac ? code === 'BracketLeft' : key === 'ArrowLeft') return 'back';
  return (onMac ? code === 'BracketRight' : key === 'ArrowRight') ? 'forward' : undefined;
}
