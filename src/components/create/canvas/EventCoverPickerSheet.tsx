import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Touchable } from '@design/buttons/Touchable';
import { SceneImage } from '@design/media/SceneImage';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  coverFromFile,
  coverFromPoster,
  CREATE_POSTER_TEMPLATES,
  type CreatePosterTemplate,
  posterGradientEnd,
} from '@/domain/create/cover/posterTemplates';
import type { CreateDraft } from '@/domain/create/createDraft';
import { useCoverPicker } from '@/hooks/create/canvas/useCoverPicker';

import { EventCoverCropEditor } from './EventCoverCropEditor';

const SOURCES = [
  {
    source: 'photo',
    icon: 'image-outline',
    title: 'create.cover.choosePhoto',
    testID: 'event-cover-library',
  },
  {
    source: 'camera',
    icon: 'camera-outline',
    title: 'create.cover.takePhoto',
    testID: 'event-cover-camera',
  },
  {
    source: 'video',
    icon: 'videocam-outline',
    title: 'create.cover.chooseVideo',
    testID: 'event-cover-video',
  },
  {
    source: 'videoCamera',
    icon: 'recording-outline',
    title: 'create.cover.recordVideo',
    testID: 'event-cover-record',
  },
] as const;

interface EventCoverPickerSheetProps {
  visible: boolean;
  draft: CreateDraft;
  onCover: (patch: Partial<CreateDraft>) => void;
  onClose: () => void;
}

export function EventCoverPickerSheet({ visible, draft, onCover, onClose }: EventCoverPickerSheetProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const [isBusy, setBusy] = useState(false);
  const { photo, setPhoto, running, pick } = useCoverPicker(visible, take);

  function take(patch: Partial<CreateDraft>) {
    setPhoto(null);
    onCover(patch);
    onClose();
  }

  return (
    <BottomSheet
      visible={visible}
      dismissible={!isBusy}
      title={t(photo ? 'create.cover.adjustTitle' : 'create.cover.title')}
      subtitle={photo ? t('create.cover.adjustSubtitle') : undefined}
      onClose={() => (photo ? setPhoto(null) : onClose())}
      // Dragging the photo in the crop editor must not scroll the sheet.
      scroll={!photo}
      testID="event-cover-sheet"
    >
      {photo ? (
        <EventCoverCropEditor
          image={photo}
          onBusyChange={setBusy}
          onConfirm={(uri) => take(coverFromFile({ uri, mediaType: 'image' }))}
          onCancel={() => setPhoto(null)}
        />
      ) : (
        <>
          <ListGroup>
            {SOURCES.map(({ source, icon, title, testID }) => (
              <ListRow
                key={source}
                icon={icon}
                title={t(title)}
                busy={running === source}
                disabled={running !== null}
                trailing={
                  running === source ? <ActivityIndicator aria-hidden color={colors.v3Accent} /> : undefined
                }
                onPress={() => pick(source)}
                testID={testID}
              />
            ))}
          </ListGroup>
          <SectionHeader title={t('create.cover.posters')} />
          <View style={styles.posters}>
            {CREATE_POSTER_TEMPLATES.map((template) => (
              <PosterTile
                key={template.id}
                template={template}
                isChosen={draft.coverTemplateId === template.id}
                onPress={() => take(coverFromPoster(template))}
              />
            ))}
          </View>
          {draft.mediaUrl !== '' && (
            <GhostButton
              label={t('create.cover.remove')}
              onPress={() => take(coverFromFile({ uri: '', mediaType: 'image' }))}
              testID="event-cover-remove"
            />
          )}
        </>
      )}
    </BottomSheet>
  );
}

function PosterTile({
  template,
  isChosen,
  onPress,
}: {
  template: CreatePosterTemplate;
  isChosen: boolean;
  onPress: () => void;
}) {
  const { t } = useAppTranslation();
  const tileStyles = useEditionStyles(sheet);
  const label = t(`create.cover.templates.${template.label}`);
  return (
    <Touchable
      accessibilityLabel={label}
      selected={isChosen}
      onPress={onPress}
      style={tileStyles.tile}
      testID={`event-poster-${template.id}`}
    >
      <View style={[tileStyles.picture, isChosen && tileStyles.chosen]}>
        {/* Shown until the picture has loaded, and when it can't be loaded. */}
        <SchemeLinearGradient
          colors={template.colors}
          start={{ x: 0, y: 0 }}
          end={posterGradientEnd(template)}
          style={StyleSheet.absoluteFill}
        />
        <SceneImage source={{ uri: coverFromPoster(template).mediaUrl }} style={StyleSheet.absoluteFill} />
      </View>
      <Text variant="metadata" color="v3TextSecondary" numberOfLines={1} style={tileStyles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  posters: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
});

const sheet = StyleSheet.create({
  tile: { width: '31%', gap: 4 },
  picture: {
    aspectRatio: 0.75,
    overflow: 'hidden',
    borderRadius: 14,
    borderWidth: 2,
    borderColor: 'transparent',
  },
  chosen: { borderColor: Colors.v3Accent },
  label: { textAlign: 'center' },
});
