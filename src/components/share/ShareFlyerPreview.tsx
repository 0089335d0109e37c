import { type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeShareLocation, type ShareEntity } from '@/domain/share/shareEntity';

import { CaptureStage } from './CaptureStage';
import { STORY_CARD } from './cards/cardParts';
import { EventShareFlyerCard, FLYER_TEMPLATES, type FlyerTemplate } from './cards/EventShareFlyerCard';
import { MyScenesShareFlyerCard } from './cards/MyScenesShareFlyerCard';

const PREVIEW_SCALE = 1 / 6;

interface ShareFlyerPreviewProps {
  entity: ShareEntity;
  cardRef: Ref<View>;
  onReadyChange: (isReady: boolean) => void;
}

function Flyer({
  entity,
  ...props
}: {
  entity: ShareEntity;
  template: FlyerTemplate;
  onReadyChange?: (isReady: boolean) => void;
}) {
  if (entity.entityType === 'scene_collection') {
    const cityNames = new URL(entity.canonicalUrl).searchParams.get('cities')?.split('|') ?? [];
    return (
      <MyScenesShareFlyerCard
        {...entity}
        cityNames={cityNames}
        sceneCountLabel={entity.socialMetadata?.category}
      />
    );
  }
  return (
    <EventShareFlyerCard
      {...entity}
      {...props}
      locationLabel={describeShareLocation(entity)}
      url={entity.canonicalUrl}
    />
  );
}

export function ShareFlyerPreview({ entity, cardRef, onReadyChange }: ShareFlyerPreviewProps) {
  const { t } = useAppTranslation();
  const [template, setTemplate] = useState<FlyerTemplate>('app');

  return (
    <View style={styles.row}>
      <View role="img" aria-label={t('eventShareSheet.flyerPreview')} style={styles.window}>
        <View style={styles.miniature}>
          <Flyer entity={entity} template={template} />
        </View>
      </View>
      {entity.entityType !== 'scene_collection' && (
        <View role="radiogroup" style={styles.templates}>
          {FLYER_TEMPLATES.map((option) => (
            <OvChip
              key={option}
              role="radio"
              label={t(`eventShareSheet.templates.${option}`)}
              selected={option === template}
              onPress={() => setTemplate(option)}
            />
          ))}
        </View>
      )}
      <CaptureStage ref={cardRef}>
        <Flyer entity={entity} template={template} onReadyChange={onReadyChange} />
      </CaptureStage>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 16, overflow: 'hidden' },
  window: {
    width: STORY_CARD.width * PREVIEW_SCALE,
    height: STORY_CARD.height * PREVIEW_SCALE,
    overflow: 'hidden',
    borderRadius: 16,
  },
  miniature: { ...STORY_CARD, transformOrigin: 'top left', transform: [{ scale: PREVIEW_SCALE }] },
  templates: { flexShrink: 1, gap: 8 },
});
