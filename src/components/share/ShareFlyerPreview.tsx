/*
 * Shows a small preview of the share flyer and keeps a full-size copy off screen for capture. Both
 * copies render from the same entity and template, so the captured image follows the chosen
 * template. The parent captures through cardRef.
 */
import { type Ref, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChipGroup } from '@design/choices/ChipGroup';
import { useResponsive } from '@design/layout/useResponsive';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeShareLocation, findOwnSharePicture, type ShareEntity } from '@/domain/share/shareEntity';

import { CaptureStage } from './CaptureStage';
import { STORY_CARD } from './cards/cardParts';
import { EventShareFlyerCard, FLYER_TEMPLATES, type FlyerTemplate } from './cards/EventShareFlyerCard';
import { MyScenesShareFlyerCard } from './cards/MyScenesShareFlyerCard';

/** On narrow screens, the preview is smaller, to leave room for the names of the templates. */
const PREVIEW_SCALE = { regular: 1 / 6, compact: 1 / 7 };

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
  // A scene collection has a card of its own that takes no template, which is why the template
  // chips are hidden for it.
  if (entity.entityType === 'scene_collection') {
    // City names travel in the link itself: cities=Paris|Rome gives two names, and a link without
    // that parameter gives an empty list.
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
      imageUrl={findOwnSharePicture(entity)}
      locationLabel={describeShareLocation(entity)}
      url={entity.canonicalUrl}
    />
  );
}

export function ShareFlyerPreview({ entity, cardRef, onReadyChange }: ShareFlyerPreviewProps) {
  const { t } = useAppTranslation();
  const [template, setTemplate] = useState<FlyerTemplate>('app');
  const scale = PREVIEW_SCALE[useResponsive().isCompact ? 'compact' : 'regular'];
  // A transform does not change the space a view takes in the layout, so the window needs the
  // scaled size set explicitly. At 1/6, a width of 1080 would become 180.
  const size = { width: STORY_CARD.width * scale, height: STORY_CARD.height * scale };

  // Only the off-screen copy gets onReadyChange, so the preview cannot report readiness on behalf
  // of the card that is captured.
  return (
    <View style={styles.row}>
      <View role="img" aria-label={t('eventShareSheet.flyerPreview')} style={[styles.window, size]}>
        <View style={[styles.miniature, { transform: [{ scale }] }]}>
          <Flyer entity={entity} template={template} />
        </View>
      </View>
      {entity.entityType !== 'scene_collection' && (
        <ChipGroup
          label={t('eventShareSheet.views.flyer')}
          choices={FLYER_TEMPLATES.map((value) => ({
            value,
            label: t(`eventShareSheet.templates.${value}`),
          }))}
          value={template}
          onChange={setTemplate}
          style={styles.templates}
          chipStyle={styles.template}
        />
      )}
      <CaptureStage ref={cardRef}>
        <Flyer entity={entity} template={template} onReadyChange={onReadyChange} />
      </CaptureStage>
    </View>
  );
}

/**
 * The miniature scales from its top left corner to stay aligned with the window. Scaling from the
 * center, the default, would shift it out of view.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 16, overflow: 'hidden' },
  window: { overflow: 'hidden', borderRadius: 16 },
  miniature: { ...STORY_CARD, transformOrigin: 'top left' },
  templates: { flexShrink: 1, flexDirection: 'column', flexWrap: 'nowrap' },
  template: { alignSelf: 'stretch' },
});
