import type { SvgIconProps } from '@mui/material/SvgIcon';
import { type ReactNode, use } from 'react';
import { onDemand } from '../onDemand';
import { MuiIconContext } from './muiIconContext';
import './plainIcon.css';

/** What only MUI's own icon understands. */
const MUI_PROPS = ['sx', 'color', 'titleAccess', 'component', 'classes', 'inheritViewBox'];

const LazyMuiIcon = onDemand<SvgIconProps>(() => import('@mui/material/SvgIcon'));

/**
 * The build puts this in the place of MUI's `createSvgIcon`, so that an icon does not bring MUI into
 * the start. It is a plain element until it is given a property that needs MUI.
 */
export default function plainIcon(paths: ReactNode) {
  return (props: SvgIconProps) => {
    if (!MUI_PROPS.some((name) => name in props)) return <PlainIcon {...props}>{paths}</PlainIcon>;
    const MuiIcon = use(MuiIconContext) ?? LazyMuiIcon;
    return <MuiIcon {...props}>{paths}</MuiIcon>;
  };
}

function PlainIcon({ className = '', fontSize = 'medium', htmlColor, ...rest }: SvgIconProps) {
  return (
    <svg
      viewBox="0 0 24 24"
      aria-hidden="true"
      className={`MuiSvgIcon-root qm-icon qm-icon-${fontSize} ${className}`}
      color={htmlColor}
      {...rest}
    />
  );
}
