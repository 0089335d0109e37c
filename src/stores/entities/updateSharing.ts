/*
 * Shares a followed entity's update, either through the share sheet or as an image. The image
 * route falls back to the sheet when it can't deliver.
 */
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { t } from '@i18n/i18n';

import { buildEntityShareUrl } from '@/domain/share/shareUrls';
import type { FollowedEntityUpdate } from '@/services/professional/promoterUpdates';
import { capturePromoterUpdateShareCardImage } from '@/services/share/cardCapture';
import { shareLocalImage } from '@/services/share/shareImages';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';

export function sharePromoterUpdate({
  id,
  body,
  entityId,
  entityName,
  entityType,
}: FollowedEntityUpdate): void {
  // The post is identified by the update's own id, but the link leads to the page of the entity
  // that published it. An empty name is replaced by the app's name too, because of `||`.
  openCanonicalShareSheet(
    {
      entityType: 'post',
      entityId: id,
      title: t('entityProfile.promoter.updateTitle', { name: entityName || APP_DISPLAY_NAME }),
      description: body.trim(),
      canonicalUrl: buildEntityShareUrl({ entityType, entityId }),
    },
    'promoter_update',
  );
}

export async function shareUpdateAsStoryCard(update: FollowedEntityUpdate): Promise<void> {
  const { entityId, entityName, entityType, body } = update;
  const profileUrl = buildEntityShareUrl({ entityType, entityId });
  const eventTitles = update.events.map(({ title }) => title);
  const image = await capturePromoterUpdateShareCardImage({ entityName, body, eventTitles, profileUrl });
  const outcome = image && (await shareLocalImage(image, { title: entityName }));
  // A missing image skips the sharing step and leaves `outcome` falsy, so both that case and
  // `'failed'` open the sheet. Other outcomes end here.
  if (!outcome || outcome === 'failed') sharePromoterUpdate(update);
}
