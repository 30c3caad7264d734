import type { SvgIconProps } from '@mui/material/SvgIcon';
import { type ComponentType, createContext } from 'react';

/** MUI's icon, wherever MUI is loaded already: there an icon with `sx` need not wait for it. */
export const MuiIconContext = createContext<ComponentType<SvgIconProps> | null>(null);
