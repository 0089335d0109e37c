import { isKeyOf } from '../values/read';
import { trackEvent } from './trackEvent';

export type ShareAnalytics = {
  event_id: string;
  slug?: string | null;
  city?: string | null;
  source_screen?: string | null;
  entity_type?: string;
};

const EVENT_BY_CHANNEL = {
  copy_link: 'event_share_copy_link',
  messages: 'event_share_messages',
  whatsapp: 'event_share_whatsapp',
  instagram: 'event_share_instagram',
  instagram_story: 'event_share_instagram',
  more: 'event_share_more',
  qr_viewed: 'event_share_qr_viewed',
  save: 'event_share_save',
  stories: 'event_share_stories',
};

function describeShare(share: ShareAnalytics) {
  return {
    event_id: share.event_id,
    slug: share.slug ?? undefined,
    city: share.city ?? undefined,
    source_screen: share.source_screen ?? undefined,
  };
}

export function trackEventShareOpened(share: ShareAnalytics): void {
  const props = describeShare(share);
  trackEvent('event_share_opened', props);
  trackEvent('share_sheet_opened', { ...props, entity_type: share.entity_type ?? 'event' });
}

export function trackEventShareChannel(channel: string, share: ShareAnalytics): void {
  const props = describeShare(share);
  if (isKeyOf(EVENT_BY_CHANNEL, channel)) trackEvent(EVENT_BY_CHANNEL[channel], { ...props, channel });
  trackEvent('share_destination_selected', {
    ...props,
    destination: channel,
    entity_type: share.entity_type ?? 'event',
  });
}
