/*
 * Shows which speech answers which, from one map computed out of the debate, its content and the
 * model. The drawing places speeches as nodes in lanes and joins them with curves for reply links.
 * The tree goes through the same map by tag group and offers the places as buttons. A click in
 * either one ends in onJump with a tab and a paragraph.
 */
import { type ArgumentMap, dialecticMap, type MapGroup } from '@core/debates/dialecticMap';
import type { DialecticModel } from '@core/debates/dialecticModel';
import { useMemo, useState } from 'react';
import guide from '../guide.module.css';
import { Chip, LinkButton, PointWords, Toggle } from '../guideParts';
import type { GuideProps } from '../guideProps';
import styles from './dialectic.module.css';
import { kindLabel } from './labels';

interface Props extends Pick<GuideProps, 'debate' | 'content' | 'onJump'> {
  model: DialecticModel;
}

/** Who answers whom: as a drawing where there is room, and as a tree. */
export function DialecticMapView({ debate, content, model, onJump }: Props) {
  const map = useMemo(() => dialecticMap(debate, content, model), [debate, content, model]);
  const { edges, tree } = map;
  return (
    <div data-testid="dia-map">
      <p className={guide.caption}>
        Wide screens draw the map: nodes are speeches in the order printed, one lane per debater,
        and a line is a verified reply link from the speech holding the point to the speech holding
        the reply ({edges.length} {edges.length === 1 ? 'line' : 'lines'}). The tree (the only view
        on a phone) lists the same debate by tag group; open a group to see its speeches, points and
        reply links.
      </p>
      <MapDrawing map={map} onJump={onJump} />
      <div data-testid="dia-map-tree">
        {tree.length === 0 && <p>No tagged passage with a proposition id in this debate.</p>}
        {tree.map((group) => (
          <MapTreeGroup key={group.id} group={group} onJump={onJump} />
        ))}
      </div>
    </div>
  );
}

/**
 * Room left of the first lane and right of the last, for the paragraph labels and tab titles.
 */
const BESIDE_LANES = 130;
const BETWEEN_LANES = 300;
/**
 * Height of one speech in the drawing.
 */
const ROW = 22;
/** For the debaters' names, above the first speech. */
const HEAD = 14;

/**
 * Works in two passes: first each node gets a position, then edges and nodes are drawn from those
 * positions. Edges come before nodes in the SVG, so the circles lie on top of the lines.
 */
function MapDrawing({ map, onJump }: { map: ArgumentMap } & Pick<GuideProps, 'onJump'>) {
  const { lanes, nodes, edges } = map;
  // Two lanes give 260 + 300 = 560, with lanes at 130 and 430; three give 860. The maximum keeps a
  // single lane at 560 too, where xOf puts it in the middle at 280.
  const width = 2 * BESIDE_LANES + BETWEEN_LANES * Math.max(1, lanes.length - 1);
  const xOf = (lane: number) =>
    lanes.length < 2 ? width / 2 : BESIDE_LANES + BETWEEN_LANES * lane;
  // Keyed by id so that an edge can find both of its ends. Row 0 lies at 14 and row 3 at 14 + 66 =
  // 80.
  const places = new Map(nodes.map(({ id, lane, y }) => [id, { x: xOf(lane), y: 14 + ROW * y }]));
  // Ten speeches need 240, and the last of them lies at 212. The minimum keeps a short or empty
  // map from collapsing. The names stand above zero, which is why the viewBox starts at -HEAD and
  // the SVG is taller by the same amount.
  const height = Math.max(60, ROW * nodes.length + 20);

  return (
    <div className={styles.drawing}>
      <svg
        width={width}
        height={height + HEAD}
        viewBox={`0 ${-HEAD} ${width} ${height + HEAD}`}
        role="img"
        aria-label="Argument map: speeches and verified reply links"
        data-testid="dia-map-svg"
      >
        {lanes.map(({ key, name }, lane) => (
          <text key={key} x={xOf(lane)} y={-4} textAnchor="middle" fontSize={10} fontWeight="bold">
            {name}
          </text>
        ))}
        {edges.map(({ from, to, n }) => {
          const [a, b] = [places.get(from), places.get(to)];
          // An edge with an end that has no node is left out, since there is nowhere to draw it
          // to.
          if (!a || !b) return null;
          // Both control points sit halfway between the lanes at the height of their own end, so
          // the curve leaves and arrives level. Within one lane this is the lane's own x and the
          // line is straight. One link draws a width of 2, and three or more draw 4.
          const middle = (a.x + b.x) / 2;
          return (
            <path
              key={`${from}>${to}`}
              d={`M${a.x} ${a.y}C${middle} ${a.y} ${middle} ${b.y} ${b.x} ${b.y}`}
              strokeWidth={Math.min(4, 1 + n)}
              opacity={0.8}
              data-testid="dia-map-edge"
            />
          );
        })}
        {nodes.map(({ id, tab, tabTitle, first, speaker, lane, points, y }) => {
          // The positions were built from these same nodes, so the fallback only satisfies the
          // type. Here y also serves as the node's index: a tab title is printed only where the
          // tab differs from that of the node before, and so for the first node as well.
          const place = places.get(id) ?? { x: 0, y: 0 };
          // The first lane has its labels on the left and the others on the right. The text anchor
          // below has to follow the same rule, or the label would run over its circle.
          const side = lane === 0 ? -10 : 10;
          return (
            <g key={id}>
              {tab !== nodes[y - 1]?.tab && (
                <text x={2} y={place.y - 7} fontSize={8} fontWeight="bold">
                  {tabTitle.slice(0, 60)}
                </text>
              )}
              {/* biome-ignore lint/a11y: the tree below has the same places as buttons. */}
              <circle
                cx={place.x}
                cy={place.y}
                r={points > 0 ? 6 : 4}
                data-tagged={points > 0 || undefined}
                data-testid="dia-map-node"
                onClick={() => onJump?.(tab, first)}
              >
                <title>{`${speaker} · ${tabTitle} · ¶${first + 1} · ${points} tagged`}</title>
              </circle>
              <text
                x={place.x + side}
                y={place.y + 3}
                textAnchor={lane === 0 ? 'end' : 'start'}
                fontSize={9}
              >
                ¶{first + 1}
              </text>
            </g>
          );
        })}
      </svg>
    </div>
  );
}

/**
 * Lists a group's speeches once it is opened. A reply line names only the first of its links,
 * while n tells how many there are.
 */
function MapTreeGroup({ group, onJump }: { group: MapGroup } & Pick<GuideProps, 'onJump'>) {
  // Held in each group, so several can stand open at once.
  const [isOpen, setOpen] = useState(false);
  const { label, speeches } = group;
  return (
    <section className={guide.speech}>
      <Toggle open={isOpen} data-testid="dia-map-toggle" onClick={() => setOpen(!isOpen)}>
        {label}
        <small>
          ({speeches.length} {speeches.length === 1 ? 'speech' : 'speeches'})
        </small>
      </Toggle>
      {isOpen &&
        speeches.map((speech) => (
          <div key={speech.id} className={guide.inside} data-testid="dia-map-speech">
            <LinkButton onClick={() => onJump?.(speech.tab, speech.first)}>
              {speech.speaker} · {speech.tabTitle} · ¶{speech.first + 1}
            </LinkButton>
            {speech.items.map((item) => (
              <p key={item.key} className={guide.words}>
                {item.role === 'counter' ? '↩ ' : '• '}
                {kindLabel(item.kind)}: <PointWords point={item} />{' '}
                <Chip onClick={() => onJump?.(item.tab, item.para)}>¶{item.para + 1}</Chip>
              </p>
            ))}
            {speech.replies.map(({ to, n, links: [link] }) => (
              <p key={to}>
                ↳ {n} verified reply {n === 1 ? 'link' : 'links'} to {link?.rSpeaker} ¶
                {(link?.rPara ?? 0) + 1}
              </p>
            ))}
          </div>
        ))}
    </section>
  );
}
