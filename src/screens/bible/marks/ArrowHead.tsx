/** Of a drawn arrow, whose line names it as its `markerEnd`. */
export function ArrowHead({ id, fill }: { id: string; fill: string }) {
  return (
    <marker
      id={id}
      markerUnits="userSpaceOnUse"
      markerWidth="10"
      markerHeight="8"
      refX="8"
      refY="4"
      orient="auto"
    >
      <path d="M0 0L10 4L0 8z" fill={fill} />
    </marker>
  );
}
