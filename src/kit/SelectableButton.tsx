import type { HTMLAttributes, KeyboardEvent } from 'react';

interface Props extends HTMLAttributes<HTMLDivElement> {
  onOpen(): void;
}

/** A text that opens what it is from, or more of it. Unlike that of a real button it can be selected. */
export function SelectableButton({ onOpen, ...props }: Props) {
  const openByKey = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    onOpen();
  };
  return (
    // biome-ignore lint/a11y/useSemanticElements: see above.
    <div
      role="button"
      tabIndex={0}
      onClick={() => getSelection()?.isCollapsed !== false && onOpen()}
      onKeyDown={openByKey}
      {...props}
    />
  );
}
