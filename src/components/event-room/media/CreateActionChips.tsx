import { OvChip } from '@design/buttons/OvChip';
import { Rail } from '@design/layout/Rail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isGoLiveAvailable } from '@/domain/live/liveSession';
import { useLaunchGeneralCreateAction } from '@/hooks/create/useLaunchGeneralCreateAction';

const CAPTURES = [
  { mode: 'scene', action: 'story_clip', icon: 'camera-outline' },
  { mode: 'highlight', action: 'add_highlight', icon: 'sparkles-outline' },
  { mode: 'live', action: 'go_live', icon: 'radio-outline' },
] as const;

interface CreateActionChipsProps {
  eventId: string;
  cityKey?: string;
}

export function CreateActionChips({ eventId, cityKey }: CreateActionChipsProps) {
  const { t } = useAppTranslation();
  const { launchCameraComposer } = useLaunchGeneralCreateAction();

  return (
    <Rail bleeds testID="event-room-media-create-chips">
      {CAPTURES.filter(({ mode }) => mode !== 'live' || isGoLiveAvailable()).map(({ mode, action, icon }) => (
        <OvChip
          key={mode}
          icon={icon}
          label={t(`create.actions.${action}.title`)}
          onPress={() =>
            launchCameraComposer({
              initialMode: mode,
              sourceSurface: 'event_room',
              eventId,
              cityKey,
              returnTo: `/event/${eventId}/comments?openTab=media`,
            })
          }
          testID={`event-room-media-create-${mode}`}
        />
      ))}
    </Rail>
  );
}
