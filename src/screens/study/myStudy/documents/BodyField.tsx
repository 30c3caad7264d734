/*
 * A controlled textarea that remembers its text and cursor, and puts the cursor back when the
 * value changes from outside.
 */
import { type ComponentProps, type SyntheticEvent, useLayoutEffect, useRef } from 'react';
import { sameSpot } from './sameSpot';

interface Props extends Omit<ComponentProps<'textarea'>, 'onChange'> {
  value: string;
  onChange(text: string): void;
}

/** When another device's paragraphs join the text, the cursor stays at the words where it stood. */
export function BodyField({ value, onChange, ...props }: Props) {
  const field = useRef<HTMLTextAreaElement>(null);
  const last = useRef({ text: value, cursor: value.length });

  function remember({ currentTarget }: SyntheticEvent<HTMLTextAreaElement>): void {
    last.current = { text: currentTarget.value, cursor: currentTarget.selectionEnd };
  }

  // A layout effect, so the cursor is set before the browser paints.
  useLayoutEffect(() => {
    const { text, cursor } = last.current;
    // After typing, the remembered text already equals the value, and the cursor is left alone.
    if (text === value) return;
    const spot = sameSpot(text, value, cursor);
    last.current = { text: value, cursor: spot };
    if (document.activeElement === field.current) field.current?.setSelectionRange(spot, spot);
  }, [value]);

  return (
    <textarea
      {...props}
      ref={field}
      value={value}
      onSelect={remember}
      onChange={(event) => {
        // Must precede onChange, or the user's own typing would look like a change from outside.
        remember(event);
        onChange(event.currentTarget.value);
      }}
    />
  );
}
