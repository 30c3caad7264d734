interface Props {
  /** The text of an SVG file of our own. */
  svg: string;
  /** What it says to those who cannot see it; without it, it is an ornament. */
  label?: string;
  className?: string;
}

/**
 * A drawing as a part of the page. The browser would fetch a picture file by itself, and open it as a
 * document, just when the first screen is to be drawn.
 */
export function Drawing({ svg, label, className }: Props) {
  const meaning = label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true };
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the drawings come with the program.
  return <span {...meaning} className={className} dangerouslySetInnerHTML={{ __html: svg }} />;
}
