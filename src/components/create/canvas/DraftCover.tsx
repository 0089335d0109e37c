import { type ReactNode, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { EventCoverMedia } from '@/components/events/EventCoverMedia';
import type { CreateDraft } from '@/domain/create/createDraft';
import { resolveCreatePreviewImageSource } from '@/domain/imagery/sources/surfaceImageSources';

interface DraftCoverProps {
  draft: CreateDraft;
  isActive?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function DraftCover({ draft, isActive, children, style }: DraftCoverProps) {
  const { mediaUrl, mediaType, coverPosterUrl, category } = draft;
  const [failedUrl, setFailedUrl] = useState<string>();
  const hasFailed = mediaUrl !== '' && failedUrl === mediaUrl;
  return (
    <EventCoverMedia
      imageSource={resolveCreatePreviewImageSource(
        { mediaUrl: mediaType === 'video' ? '' : mediaUrl, categoryKey: category ?? 'general_event' },
        { forceFallback: hasFailed },
      )}
      mediaType={mediaType}
      mediaUrl={mediaUrl}
      posterUrl={coverPosterUrl}
      isActive={isActive}
      onError={() => setFailedUrl(mediaUrl)}
      style={style}
      testID="event-draft-cover"
    >
      {children}
    </EventCoverMedia>
  );
}
