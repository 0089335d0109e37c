import { t } from '@i18n/i18n';

import { joinLine } from '@/domain/events/labels/displayText';
import type { ShareEntity } from '@/domain/share/shareEntity';
import { isPublicHttpsImageUrl } from '@/domain/share/shareSafety';
import { buildEntityShareUrl, DEFAULT_OG_IMAGE_URL } from '@/domain/share/shareUrls';

import type { PublicEntity, PublicEntityType } from './publicEntity';

const SHARE_KINDS: Record<PublicEntityType, ShareEntity['entityType']> = {
  artist: 'organizer',
  organizer: 'organizer',
  promoter: 'organizer',
  event_series: 'roundup',
  team: 'organizer',
  scene: 'scene',
  venue: 'venue',
  organization: 'organizer',
  person: 'profile',
};

function buildEntityShareDescription({ bio, entityType, cityName, region }: PublicEntity): string {
  const kind = t('entityProfile.shareKind', { kind: t(`entityProfile.type.${entityType}`) });
  return bio?.trim() || joinLine(kind, [cityName, region].filter(Boolean).join(', '));
}

export function publicEntityToShareEntity(entity: PublicEntity): ShareEntity {
  const { id, entityType, name, slug, cityName } = entity;
  return {
    entityType: SHARE_KINDS[entityType],
    entityId: id,
    title: name,
    description: buildEntityShareDescription(entity),
    city: cityName ?? undefined,
    imageUrl: [entity.coverUrl, entity.avatarUrl].find(isPublicHttpsImageUrl) ?? DEFAULT_OG_IMAGE_URL,
    canonicalUrl: buildEntityShareUrl({ entityType, entityId: id, slug }),
  };
}
