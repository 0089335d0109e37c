import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SHARE_DESTINATIONS } from '@/domain/share/shareDestinations';
import { useShareSheet } from '@/hooks/share/useShareSheet';
import type { ShareSheetRequest } from '@/stores/share/useEventShareSheetStore';

import { CaptureStage } from './CaptureStage';
import { EventShareQrCard, EventShareQrPreview } from './cards/EventShareQrCard';
import { ShareDestinationGrid } from './ShareDestinationGrid';
import { ShareFlyerPreview } from './ShareFlyerPreview';
import { ShareLinkPreview } from './ShareLinkPreview';

const VIEWS = ['link', 'flyer', 'qr'] as const;

export function ShareSheet({ request, onClosed }: { request: ShareSheetRequest; onClosed: () => void }) {
  const { t } = useAppTranslation();
  const { cardRef, view, selectView, isOpen, dismiss, busyDestination, notice, share } =
    useShareSheet(request);
  const [isFlyerReady, setFlyerReady] = useState(true);
  const { entity } = request;

  return (
    <BottomSheet
      visible={isOpen}
      title={t(`eventShareSheet.title.${request.intent}`)}
      onClose={dismiss}
      onClosed={onClosed}
      footer={notice && <Notice tone="warning" message={notice} testID="share-notice" />}
      testID="share-sheet"
    >
      <ChoiceRail
        look="segments"
        choices={VIEWS.map((value) => ({
          value,
          label: t(`eventShareSheet.views.${value}`),
          testID: `share-view-${value}`,
        }))}
        value={view}
        onChange={selectView}
      />
      {view === 'link' && <ShareLinkPreview entity={entity} />}
      {view === 'flyer' && (
        <ShareFlyerPreview entity={entity} cardRef={cardRef} onReadyChange={setFlyerReady} />
      )}
      {view === 'qr' && (
        <View style={styles.qr}>
          <EventShareQrPreview url={entity.canonicalUrl} size={232} />
          <Text variant="cardTitle" numberOfLines={1}>
            {entity.title}
          </Text>
          <Text variant="supporting" color="v3TextSecondary">
            {t('share.qr.scanToOpen', { app: APP_DISPLAY_NAME })}
          </Text>
          <CaptureStage ref={cardRef}>
            <EventShareQrCard url={entity.canonicalUrl} title={entity.title} />
          </CaptureStage>
        </View>
      )}
      <ShareDestinationGrid
        destinations={SHARE_DESTINATIONS[view]}
        busyDestination={busyDestination}
        disabled={view === 'flyer' && !isFlyerReady}
        onSelect={(destination) => void share(destination)}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  qr: { alignItems: 'center', gap: 8, paddingVertical: 12, overflow: 'hidden' },
});
