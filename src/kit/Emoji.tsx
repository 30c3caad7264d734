import '@fontsource/noto-emoji/400.css';

/** The last is our own, for a system without any: it would show empty boxes. */
const FONT = '"Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", "Noto Emoji", serif';
const style = { fontFamily: FONT, fontStyle: 'normal', fontWeight: 400 };

export function Emoji({ children }: { children: string }) {
  return <i style={style}>{children}</i>;
}
