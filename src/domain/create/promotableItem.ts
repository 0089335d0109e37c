export type PromotableContentType = 'event' | 'live_session' | 'clip' | 'post_update';

/** Something of their own that a member may ask to promote. */
export type PromotableItem = {
  id: string;
  contentType: PromotableContentType;
  title: string;
  subtitle: string;
  cityKey: string | null;
  /** An event's start. */
  createdAt: string;
  isWorldCupRelated: boolean;
};
