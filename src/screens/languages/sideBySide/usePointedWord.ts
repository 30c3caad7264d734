/*
 * Turns pointer, focus, click and key events into one selected word, where a pinned word goes
 * before a hovered one. The listeners belong on an element around the words, since the handlers
 * find their word from the event's target. Leaving a word clears the hover after a short delay,
 * which reaching the next word cancels.
 */
import {
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  type PointerEvent,
  useEffect,
  useRef,
  useState,
} from 'react';
import { keepOneTabStop, wordBeside } from '@/shared/words/wordElements';
import { wordPlaceAt } from './VerseRows';
import { cardSide, type WordPlace, wordPlaceKey } from './words';

/** From one word to the next the pointer crosses a gap. */
const LEAVE_MS = 120;

/** The word that was clicked, or else the one under the pointer or the keys. A new chapter has none. */
export function usePointedWord(area: { current: Element | null }, chapter: unknown) {
  const [hovered, setHovered] = useState<WordPlace | null>(null);
  const [pinned, setPinned] = useState<WordPlace | null>(null);
  // The word that last had the focus, to which Escape in the card returns it.
  const focused = useRef<HTMLElement>(null);
  const [cardPlace, setCardPlace] = useState<'top' | 'bottom'>('bottom');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  // Runs after each render, because words may be drawn later than the first ones.
  useEffect(() => {
    if (area.current) keepOneTabStop(area.current);
  });

  const [pointedIn, setPointedIn] = useState(chapter);
  // Cleared during render, not in an effect, so that no old word is shown with the new chapter.
  if (pointedIn !== chapter) {
    setPointedIn(chapter);
    setHovered(null);
    setPinned(null);
  }

  function placeCard(word: Element): void {
    setCardPlace(cardSide(word.getBoundingClientRect(), area.current?.getBoundingClientRect()));
  }

  function hover({ target }: PointerEvent | FocusEvent): void {
    const word = wordPlaceAt(target);
    clearTimeout(timer.current);
    if (word) {
      setHovered(word);
      // While a word is pinned the card stays where it is, whatever the pointer passes over.
      if (!pinned) placeCard(word.element);
    } else leave();
  }

  function leave(): void {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setHovered(null), LEAVE_MS);
  }

  /** The keys went into the card, to scroll it: its word stays. */
  function blur({ relatedTarget }: FocusEvent): void {
    if (hovered && relatedTarget?.closest('aside')) setPinned(hovered);
    else leave();
  }

  function leaveCard({ key }: KeyboardEvent): void {
    if (key !== 'Escape') return;
    focused.current?.focus();
    setPinned(null);
  }

  function focus(event: FocusEvent): void {
    const word = wordPlaceAt(event.target);
    if (!word || !area.current) return;
    keepOneTabStop(area.current, word.element);
    focused.current = word.element;
    // A mouse click can focus a word too. Only focus that the browser would show, as from the
    // keys, counts as hovering; the click itself goes to pin.
    if (word.element.matches(':focus-visible')) hover(event);
  }

  function press(event: KeyboardEvent): void {
    const word = wordPlaceAt(event.target);
    if (!word || event.ctrlKey || event.metaKey || event.altKey) return;
    // Read from the word itself, since a verse may hold English beside Hebrew.
    const isRightToLeft = word.element.matches(':dir(rtl)');
    const next = wordBeside(event.currentTarget, word.element, event.key, isRightToLeft);
    if (event.key === 'Enter' || event.key === ' ') pin(event);
    else if (event.key === 'Escape' && pinned) setPinned(null);
    else if (next) next.focus();
    else return;
    // Reached only when the key did something here; for others the browser acts as usual.
    event.preventDefault();
  }

  function pin({ target }: MouseEvent | KeyboardEvent): void {
    const word = wordPlaceAt(target);
    if (!word) return;
    // Compared by key, since wordPlaceAt makes a new object each time. A second click on the
    // pinned word lets it go.
    const isSame = pinned && wordPlaceKey(pinned) === wordPlaceKey(word);
    setPinned(isSame ? null : word);
    if (!isSame) placeCard(word.element);
  }

  return {
    selected: pinned ?? hovered,
    isPinned: pinned !== null,
    cardPlace,
    leaveCard,
    listeners: {
      onPointerOver: hover,
      onPointerLeave: leave,
      onClick: pin,
      onFocus: focus,
      onBlur: blur,
      onKeyDown: press,
    },
  };
}
