import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react';
import { wordPlaceAt } from './VerseRows';
import { cardSide, type WordPlace } from './words';

/** From one word to the next the pointer crosses a gap. */
const LEAVE_MS = 120;

/** The word that was clicked, or else the one under the pointer. A new chapter has neither. */
export function usePointedWord(frame: { current: Element | null }, chapter: unknown) {
  const [hovered, setHovered] = useState<WordPlace | null>(null);
  const [pinned, setPinned] = useState<WordPlace | null>(null);
  const [cardPlace, setCardPlace] = useState<'top' | 'bottom'>('bottom');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const [pointedIn, setPointedIn] = useState(chapter);
  if (pointedIn !== chapter) {
    setPointedIn(chapter);
    setHovered(null);
    setPinned(null);
  }

  function placeCard(word: Element): void {
    setCardPlace(cardSide(word.getBoundingClientRect(), frame.current?.getBoundingClientRect()));
  }

  function hover({ target }: PointerEvent): void {
    const word = wordPlaceAt(target);
    clearTimeout(timer.current);
    if (word) {
      setHovered(word);
      if (!pinned) placeCard(word.element);
    } else leave();
  }

  function leave(): void {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setHovered(null), LEAVE_MS);
  }

  function pin({ target }: MouseEvent): void {
    const word = wordPlaceAt(target);
    if (!word) return;
    const isSame = pinned && keyOf(pinned) === keyOf(word);
    setPinned(isSame ? null : word);
    if (!isSame) placeCard(word.element);
  }

  return {
    selected: pinned ?? hovered,
    isPinned: pinned !== null,
    cardPlace,
    listeners: { onPointerOver: hover, onPointerLeave: leave, onClick: pin },
  };
}

function keyOf({ verse, side, index }: WordPlace): string {
  return `${verse} ${side} ${index}`;
}
