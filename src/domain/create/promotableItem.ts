export type PromotableContentType = 'event' | 'live_session' | 'clip' | 'post_update';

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
