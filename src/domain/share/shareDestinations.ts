/**
 * Defines the share destinations, which of them each share view offers, and the channel name
 * analytics gets for each. The keys of the label table are the source of `ShareDestinationId`, so
 * a new destination starts there and is then added to the lists of the views that offer it.
 */
export type ShareView = 'link' | 'flyer' | 'qr';

/** The key of each destination's label under `eventShareSheet.actions`. */
export const SHARE_DESTINATION_LABELS = {
  instagram: 'instagram',
  messages: 'messages',
  whatsapp: 'whatsapp',
  copy_link: 'copyLink',
  facebook: 'facebook',
  messenger: 'messenger',
  snapchat: 'snapchat',
  tiktok: 'tiktok',
  x: 'x',
  threads: 'threads',
  telegram: 'telegram',
  reddit: 'reddit',
  discord: 'discord',
  linkedin: 'linkedin',
  mail: 'mail',
  copy_caption: 'copyCaption',
  native: 'more',
  save_image: 'save',
  instagram_story: 'stories',
} as const;

export type ShareDestinationId = keyof typeof SHARE_DESTINATION_LABELS;

const LINK_SHARE_DESTINATIONS = [
  'instagram',
  'messages',
  'whatsapp',
  'copy_link',
  'facebook',
  'messenger',
  'snapchat',
  'tiktok',
  'x',
  'threads',
  'telegram',
  'reddit',
  'discord',
  'linkedin',
  'mail',
  'copy_caption',
  'native',
] as const;
const FLYER_SHARE_DESTINATIONS = ['save_image', 'instagram_story', 'snapchat', 'tiktok', 'native'] as const;
const QR_SHARE_DESTINATIONS = ['save_image', 'messages', 'copy_link', 'native'] as const;

/**
 * The `Record` type makes the compiler demand a list for each view and reject an id that has no
 * label.
 */
export const SHARE_DESTINATIONS: Record<ShareView, readonly ShareDestinationId[]> = {
  link: LINK_SHARE_DESTINATIONS,
  flyer: FLYER_SHARE_DESTINATIONS,
  qr: QR_SHARE_DESTINATIONS,
};

const RENAMED_CHANNELS: Partial<Record<ShareDestinationId, string>> = {
  native: 'more',
  save_image: 'save',
  instagram_story: 'stories',
};

/**
 * Only the renamed ids change: `save_image` is reported as `save`. The label key plays no part, so
 * `copy_link` stays `copy_link` although its label is `copyLink`.
 */
export function analyticsChannelForDestination(destination: ShareDestinationId): string {
  return RENAMED_CHANNELS[destination] ?? destination;
}
