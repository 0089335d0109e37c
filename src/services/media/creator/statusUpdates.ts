import { realtimeCreatorMediaChannel } from '@/core/realtime/channelNames';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { isUuid } from '@/core/text/uuid';
import { readRecord } from '@/core/values/read';
import {
  type CreatorMediaAssetStatus,
  parseCreatorMediaAssetStatus,
} from '@/domain/media/creatorMediaStatus';

const joinChannel = createSharedChannels<CreatorMediaAssetStatus>();

/**
 * `onListening` is called each time the channel connects. Read the status then, because a small photo may already be
 * published.
 */
export function subscribeToCreatorMediaStatus(
  assetId: string,
  onStatus: (status: CreatorMediaAssetStatus) => void,
  onListening?: () => void,
): () => void {
  const id = assetId.trim();
  if (!isUuid(id)) return () => undefined;
  return joinChannel(
    {
      name: realtimeCreatorMediaChannel(id),
      bind(channel, deliver) {
        const asset = { schema: 'public', table: 'creator_media_assets', filter: `id=eq.${id}` } as const;
        channel.on('postgres_changes', { event: 'UPDATE', ...asset }, ({ new: row }) => {
          const status = parseCreatorMediaAssetStatus(readRecord(row).status);
          if (status) deliver(status);
        });
      },
    },
    onStatus,
    (channelStatus) => channelStatus === 'SUBSCRIBED' && onListening?.(),
  );
}
