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

export const SHARE_DESTINATIONS: Record<ShareView, readonly ShareDestinationId[]> = {
  link: [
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
  ],
  flyer: ['save_image', 'instagram_story', 'snapchat', 'tiktok', 'native'],
  qr: ['save_image', 'messages', 'copy_link', 'native'],
};

const RENAMED_CHANNELS: Partial<Record<ShareDestinationId, string>> = {
  native: 'more',
  save_image: 'save',
  instagram_story: 'stories',
};

export function analyticsChannelForDestination(destination: ShareDestinationId): string {
  return RENAMED_CHANNELS[destination] ?? destination;
}
