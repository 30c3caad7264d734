/*
 * Draws a sheet as a map of cards that can be moved by pointer or arrow keys, with arrows for the
 * links. Places are given in per cent of the canvas width across and in pixels down. A move lives
 * in `drag` while it goes on, then in `dropped` until the store has finished, and after that the
 * place comes from the sheet. Arrows need the measured card heights, so they appear once
 * `useSizes` has measured. A press or key must come before anything can be dropped, and a press
 * that never moves stores nothing.
 */
import { marks } from '@contract/marks';
import type { SheetItem, SheetLink, StudySheet } from '@contract/studySheet';
import {
  type CSSProperties,
  type KeyboardEvent,
  type MouseEvent,
  memo,
  type PointerEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { arrowStep } from '@/kit/arrowStep';
import { useTabVisible } from '@/kit/tabVisible';
import { dropSheetItem } from '@/store/study/sheetChanges';
import { sheetItemTarget } from '@/store/study/sheetItems';
import { sheetItemLabel } from '@/store/study/sheetText';
import { afterPaint } from '@/utils/afterPaint';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { kindColor } from './itemKinds';
import {
  arrowBetween,
  boxAt,
  CARD_WIDTH,
  canvasHeight,
  type Place,
  placeOf,
  withinCanvas,
} from './mapGeometry';
import { SheetItemBody } from './SheetItemBody';
import styles from './SheetMapView.module.css';

interface Props {
  sheet: StudySheet;
  onOpenItem(item: SheetItem): void;
}

/**
 * `x` and `y` are where the card is now, not where it started.
 */
interface Drag extends Place {
  id: string;
  /** Where the pointer holds the card, from its corner; null while the arrow keys move it. */
  grip: Place | null;
  /**
   * False after a mere press, so that a click or double-click does not store a place.
   */
  hasMoved: boolean;
}

/**
 * The id of the marker in the canvas; each `Arrow` refers to it by URL, so the two must match.
 */
const ARROWHEAD = 'qm-sheet-arrow';

/** How far an arrow key moves a card down, in pixels. */
const STEP_DOWN = 10;

export function SheetMapView({ sheet, onOpenItem }: Props) {
  if (sheet.items.length === 0) return <p className="qm-notice">Nothing on this sheet yet.</p>;
  return (
    <div className={styles.map}>
      <p>Drag items to arrange them. Links are made in the list view.</p>
      <Canvas sheet={sheet} onOpenItem={onOpenItem} />
    </div>
  );
}

/** While a card is dragged, only it and its arrows are drawn anew; its place is stored at the end. */
function Canvas({ sheet, onOpenItem }: Props) {
  const canvas = useRef<HTMLDivElement>(null);
  const sizes = useSizes(canvas, sheet);
  const [drag, setDrag] = useState<Drag | null>(null);
  /** Cards that were dropped, until the store has their places. */
  const [dropped, setDropped] = useState<readonly Drag[]>([]);
  const isVisible = useTabVisible();
  const { items, edges } = sheet;
  /** By item id, without the drag that is going on. */
  const places = useMemo(() => {
    const stored = items.map(({ id }, index): [string, Place] => [id, placeOf(sheet, index)]);
    // Later entries of a Map replace earlier ones with the same key. A dropped card thus hides its
    // stored place, and the last of several drops of one card wins.
    return new Map([...stored, ...dropped.map((card): [string, Place] => [card.id, card])]);
  }, [sheet, items, dropped]);

  // Prefers the drag that is going on, so that a held arrow key goes on from the last step and not
  // from the stored place.
  function placeOfCard(card: HTMLElement): Place & { id: string } {
    const id = card.dataset.item ?? '';
    const { x, y } = (drag?.id === id ? drag : places.get(id)) ?? { x: 0, y: 0 };
    return { id, x, y };
  }

  function press(event: PointerEvent<HTMLElement>): void {
    const card = cardOf(event);
    // Buttons above 0 are the middle, right and further ones; touch and the main button report 0.
    if (event.button > 0 || !card) return;
    // Ignored: the pointer may be gone again.
    ignoreErrors(() => card.setPointerCapture(event.pointerId));
    const place = placeOfCard(card);
    const pointer = pointerPlace(event);
    // Keeps the card from jumping to the pointer. Pressed at 25 per cent on a card that stands at
    // 20, the grip is 5; with the pointer at 40 the card is then at 35.
    const grip = { x: pointer.x - place.x, y: pointer.y - place.y };
    setDrag({ ...place, grip, hasMoved: false });
  }

  function follow(event: PointerEvent<HTMLElement>): void {
    // Without a grip the pointer is merely passing over, or the arrow keys are moving the card.
    if (!drag?.grip) return;
    const { x, y } = pointerPlace(event);
    const place = withinCanvas({ x: x - drag.grip.x, y: y - drag.grip.y });
    setDrag({ ...drag, ...place, hasMoved: true });
  }

  // Ends a move of either sort. It is also called when there is none, as when the pointer leaves
  // the canvas at rest, and then changes nothing. `drag` still holds the value of this render
  // after `setDrag(null)`.
  function drop(): void {
    setDrag(null);
    if (!drag?.hasMoved) return;
    // Without this the card would jump back to its old place until the store has the new one.
    setDropped((cards) => [...cards, drag]);
    // Compares the object and not the id, so that a newer drop of the same card is kept.
    const forget = () => setDropped((cards) => cards.filter((card) => card !== drag));
    // Storing waits until the card has been painted where it was dropped. `finally` forgets the
    // drop on failure too, and the card then shows its stored place again.
    afterPaint(() => dropSheetItem(sheet, drag.id, drag.x, drag.y).finally(forget));
  }

  function open(event: MouseEvent | KeyboardEvent): void {
    const item = items.find(({ id }) => id === cardOf(event)?.dataset.item);
    if (item) onOpenItem(item);
  }

  function pressKey(event: KeyboardEvent<HTMLElement>): void {
    const step = arrowStep(event);
    const card = cardOf(event);
    if (event.key === 'Enter') open(event);
    // Arrow keys are ignored while the pointer holds a card, so the two do not pull at the same
    // drag.
    if (!step || !card || drag?.grip) return;
    event.preventDefault();
    const { id, x, y } = placeOfCard(card);
    // A step across is added as per cent, a step down is first turned into pixels: from 30, a
    // `step.y` of 1 leads to 40. Each repeat of a held key adds another step, and releasing the
    // key stores the place.
    const place = withinCanvas({ x: x + step.x, y: y + step.y * STEP_DOWN });
    setDrag({ id, ...place, grip: null, hasMoved: true });
  }

  // An arrow is left out until both its cards have a height and a place. The dragged card counts
  // where it is now, so its arrows follow it.
  const arrows = edges.flatMap((link) => {
    const [start, target] = [link.from, link.to].map((id) => {
      const height = sizes.heights.get(id);
      const place = places.get(id);
      return height && place && boxAt(drag?.id === id ? drag : place, height, sizes.width);
    });
    return start && target ? [{ ...link, ...arrowBetween(start, target) }] : [];
  });

  return (
    <div className={styles.scroller}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it hears what is done to its cards. */}
      <div
        ref={canvas}
        className={styles.canvas}
        data-testid="sheet-map"
        {...{ [marks.noAutolink]: '' }}
        style={{ height: canvasHeight(sheet, drag ?? dropped.at(-1) ?? null) }}
        onPointerDown={press}
        onPointerMove={follow}
        onPointerUp={drop}
        onPointerCancel={drop}
        onPointerLeave={drop}
        onDoubleClick={open}
        onKeyDown={pressKey}
        onKeyUp={() => !drag?.grip && drop()}
        onBlur={() => !drag?.grip && drop()}
      >
        <svg className={styles.lines} aria-hidden="true">
          <defs>
            <marker
              // That of a hidden tab would be found first, and draws nothing.
              id={isVisible ? ARROWHEAD : undefined}
              viewBox="0 0 10 10"
              refX="9"
              refY="5"
              markerWidth="7"
              markerHeight="7"
              orient="auto-start-reverse"
            >
              <path d="M 0 0 L 10 5 L 0 10 z" />
            </marker>
          </defs>
          {arrows.map(({ id, start, end }) => (
            <Arrow key={id} x1={start.x} y1={start.y} x2={end.x} y2={end.y} />
          ))}
        </svg>
        {items.map((item, index) => {
          // The place without the drag; `MapCard` gets the drag separately and shifts itself by
          // the difference.
          const { x, y } = places.get(item.id) ?? placeOf(sheet, index);
          return (
            <MapCard
              key={item.id}
              sheetId={sheet.id}
              item={item}
              number={index + 1}
              x={x}
              y={y}
              draggedTo={item.id === drag?.id ? drag : null}
            />
          );
        })}
        <svg className={styles.labels}>
          <title>Links</title>
          {arrows.map(({ id, type, label }) => (
            <ArrowLabel key={id} id={id} type={type} x={label.x} y={label.y} />
          ))}
        </svg>
      </div>
    </div>
  );
}

/**
 * Takes four plain numbers and not two points: `memo` compares by identity, and the points may be
 * new objects on each render.
 */
const Arrow = memo(function Arrow(line: Record<'x1' | 'y1' | 'x2' | 'y2', number>) {
  return <line {...line} markerEnd={`url(#${ARROWHEAD})`} />;
});

const ArrowLabel = memo(function ArrowLabel({
  id,
  type,
  x,
  y,
}: Place & Pick<SheetLink, 'id' | 'type'>) {
  // Estimated from the number of letters, as the text is not measured: a type of 8 letters gets
  // 6.6 × 8 + 10 = 62.8. The box is then centred on `x`.
  const width = 6.6 * type.length + 10;
  return (
    <g data-testid={`sheet-edge-${id}`}>
      <rect x={x - width / 2} y={y - 9} width={width} height="17" rx="4" />
      <text x={x} y={y + 3.5}>
        {type}
      </text>
    </g>
  );
});

interface CardProps extends Place {
  sheetId: string;
  item: SheetItem;
  number: number;
  /**
   * Null for all cards but the dragged one, so `memo` can skip the others while it moves.
   */
  draggedTo: Place | null;
}

const MapCard = memo(function MapCard({ sheetId, item, number, x, y, draggedTo }: CardProps) {
  const place: CSSProperties = { left: `${x}%`, top: y };
  if (draggedTo) {
    // A card that is only shifted is not laid out and painted again. Per cent are of its own width.
    const across = ((draggedTo.x - x) / CARD_WIDTH) * 100;
    // With a `CARD_WIDTH` of 20, going from 10 to 15 per cent of the canvas is a quarter of the
    // card's width, so 25%. Down, both places are in pixels and their difference is enough.
    place.translate = `${across}% ${draggedTo.y - y}px`;
  }
  return (
    <div
      // biome-ignore lint/a11y/noNoninteractiveTabindex: arrow keys move it, and Enter opens it.
      tabIndex={0}
      className={styles.card}
      style={{ ...kindColor(item), ...place }}
      data-item={item.id}
      data-dragged={draggedTo ? true : undefined}
      title={sheetItemTarget(item) ? 'Drag to move · double-click to open' : 'Drag to move'}
    >
      <b>
        {number}. {sheetItemLabel(item)}
      </b>
      <SheetItemBody sheetId={sheetId} item={item} />
    </div>
  );
});

/** The canvas's width and the cards' heights, which their text decides. */
function useSizes(canvas: { current: HTMLElement | null }, sheet: StudySheet) {
  // Empty until the first measurement, which keeps arrows from being drawn with wrong ends.
  const [sizes, setSizes] = useState({ width: 0, heights: new Map<string, number>() });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another sheet has other cards.
  useLayoutEffect(() => {
    const element = canvas.current;
    if (!element) return;
    const cards = [...element.querySelectorAll<HTMLElement>('[data-item]')];
    // Measures all the cards again whichever of them changed, and puts the result in a new Map, so
    // that React sees a change.
    const measure = () =>
      setSizes({
        width: element.clientWidth,
        heights: new Map(cards.map((card) => [card.dataset.item ?? '', card.offsetHeight])),
      });
    // An observer also reports once when it starts to observe, which gives the first measurement.
    // It knows only the cards present now, so the effect runs again when the items change.
    const observer = new ResizeObserver(measure);
    for (const card of cards) observer.observe(card);
    return () => observer.disconnect();
  }, [canvas, sheet.items]);

  return sizes;
}

/**
 * Events start at whatever lies deepest under the pointer, such as the words of a card, so this
 * climbs to the card. It gives null for the bare canvas and for arrow labels.
 */
function cardOf({ target }: { target: EventTarget }): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>('[data-item]') : null;
}

/**
 * Must be called from a handler on the canvas, since `currentTarget` is what it measures from.
 * With the canvas at 100 and 800 wide, a pointer at 300 is at 25 per cent. The rectangle is read
 * anew each time, so scrolling is accounted for.
 */
function pointerPlace({ currentTarget, clientX, clientY }: PointerEvent<HTMLElement>): Place {
  const { left, top, width } = currentTarget.getBoundingClientRect();
  return { x: ((clientX - left) / width) * 100, y: clientY - top };
}
