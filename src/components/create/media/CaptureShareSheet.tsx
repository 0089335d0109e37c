import { ChipGroup } from '@design/choices/ChipGroup';
import { TextField } from '@design/forms/TextField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAX_CAPTURE_CAPTION_LENGTH } from '@/domain/create/composer/captureDraft';
import type { CreateCityContext } from '@/domain/create/location/createCityContext';
import type { useCapturePublish } from '@/hooks/create/capture/useCapturePublish';

import { CreateGeneralCityDropdown } from './CreateGeneralCityDropdown';

export const DESTINATIONS = [
  { value: 'scene', label: 'create.cameraComposer.destinationScene' },
  { value: 'highlight', label: 'create.cameraComposer.destinationHighlight' },
  { value: 'both', label: 'create.cameraComposer.destinationBoth' },
] as const;

export const AUDIENCES = [
  { value: 'public', label: 'create.cameraComposer.audiencePublic' },
  { value: 'unlisted', label: 'create.postVisibility.unlisted' },
  { value: 'private', label: 'create.cameraComposer.audiencePrivate' },
] as const;

interface CaptureShareSheetProps {
  visible: boolean;
  onClose: () => void;
  post: ReturnType<typeof useCapturePublish>;
  city: CreateCityContext;
  onSelectCity: (cityKey: string, cityName: string) => void;
}

export function CaptureShareSheet({ visible, onClose, post, city, onSelectCity }: CaptureShareSheetProps) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      title={t('create.cameraComposer.postToLabel')}
      onClose={onClose}
      testID="story-share-sheet"
    >
      <TextField
        multiline
        maxLength={MAX_CAPTURE_CAPTION_LENGTH}
        value={post.caption}
        onChangeText={post.setCaption}
        placeholder={t('create.cameraComposer.addCaption')}
        testID="story-caption-input"
      />
      {post.publishMode === 'live_clip' ? (
        <Text color="v3TextSecondary">{t('create.cameraComposer.capturePreviewLiveClip')}</Text>
      ) : (
        <ChipGroup
          label={t('create.cameraComposer.postToLabel')}
          choices={DESTINATIONS.map(({ value, label }) => ({
            value,
            label: t(label),
            testID: `story-destination-${value}`,
          }))}
          value={post.destination}
          onChange={post.setDestination}
        />
      )}
      <ChipGroup
        title={t('create.cameraComposer.audienceLabel')}
        choices={AUDIENCES.map(({ value, label }) => ({
          value,
          label: t(label),
          testID: `story-audience-${value}`,
        }))}
        value={post.visibility}
        onChange={post.setVisibility}
      />
      {post.isForGuestsOnly && <Notice message={t('create.linkedEvent.guestsOnly')} />}
      <CreateGeneralCityDropdown city={city} onSelect={onSelectCity} />
    </BottomSheet>
  );
}
