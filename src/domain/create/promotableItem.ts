export type PromotableContentType = 'event' | 'live_session' | 'clip' | 'post_update';

/** An item of the member's own that they can ask to promote. */
export type PromotableItem = {
  id: string;
  contentType: PromotableContentType;
  title: string;
  subtitle: string;
  cityKey: string | null;
  /** The start time, for an event. */
  createdAt: string;
  isWorldCupRelated: boolean;
};
