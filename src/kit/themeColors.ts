export { COLORS as THEME_COLORS } from '@contract/colors';
