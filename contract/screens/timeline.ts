export interface TimelineScreens {
  TIMELINE: { openTimelineId?: string };
}
