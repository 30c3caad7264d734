export const THEME_COLORS = {
  deepPlum: '#4B0082',
  wisteria: '#7B2FBE',
  lavender: '#f0ecf7',
  lavenderMid: '#d4c8e8',
  lavenderDark: '#e8e0f5',
  white: '#ffffff',
  text: '#333',
  textMuted: '#666',
  textLight: '#999',
} as const;
