import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useLaunchGeneralCreateAction } from '@/hooks/create/useLaunchGeneralCreateAction';

const CAPTURES = [
  { mode: 'scene', action: 'story_clip', icon: 'camera-outline' },
  { mode: 'highlight', action: 'add_highlight', icon: 'sparkles-outline' },
] as const;

/** Captures that belong to the event, and lead back to its room. */
export function CreateActionChips({ eventId }: { eventId: string }) {
  const { t } = useAppTranslation();
  const { launchCameraComposer } = useLaunchGeneralCreateAction();

  return (
    <View style={styles.chips} testID="event-room-media-create-chips">
      {CAPTURES.map(({ mode, action, icon }) => (
        <OvChip
          key={mode}
          icon={icon}
          label={t(`create.actions.${action}.title`)}
          onPress={() =>
            launchCameraComposer({
              initialMode: mode,
              sourceSurface: 'event_room',
              eventId,
              returnTo: `/event/${eventId}/comments`,
            })
          }
          testID={`event-room-media-create-${mode}`}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
});
