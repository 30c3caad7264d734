import type { ReactNode, SVGProps } from 'react';
import './plainIcon.css';

interface IconProps extends SVGProps<SVGSVGElement> {
  fontSize?: 'inherit' | 'small' | 'medium' | 'large';
  htmlColor?: string;
}

/**
 * The build puts this in the place of the icon set's own maker, so that an icon is a plain element
 * and brings no styling engine with it. It takes its colour from the text, and knows no `sx`.
 */
export default function plainIcon(drawing: ReactNode) {
  return ({ className = '', fontSize = 'medium', htmlColor, ...rest }: IconProps) => (
    <svg
      viewBox="0 0 24 24"
      aria-hidden="true"
      className={`qm-icon qm-icon-${fontSize} ${className}`}
      color={htmlColor}
      {...rest}
    >
      {drawing}
    </svg>
  );
}
