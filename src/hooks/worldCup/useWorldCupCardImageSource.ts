import { useState } from 'react';

import { resolveFallbackImageSourceByKey } from '@/domain/imagery/catalog/registry';
import { applyResizedImageSource } from '@/domain/imagery/imageResizing';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { resolveMatchdayCardImage } from '@/domain/imagery/matchday/matchdayCards';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';
import type { WorldCupCard } from '@/domain/worldCup/worldCupCard';

const CARD_KINDS: Partial<Record<WorldCupCard['type'], string>> = {
  team_scene: 'scene',
  city_pulse: 'fan_zone',
};

function resolveBuiltInPicture({
  id,
  type,
  teamCode = '',
  fallbackImageKey,
}: WorldCupCard): ImageSource | undefined {
  const cardKind = CARD_KINDS[type] ?? 'watch_party';
  const ofKind = resolveMatchdayCardImage({
    entityId: id,
    cardKind,
    homeTeam: getWorldCupTeamByCode(teamCode)?.label,
  });
  return (
    resolveFallbackImageSourceByKey(fallbackImageKey) ??
    (ofKind.usesFallback ? ofKind.bundledImage : undefined)
  );
}

export function useWorldCupCardImageSource(card: WorldCupCard) {
  const [failedUrl, setFailedUrl] = useState('');
  const { imageUrl } = card;
  const imageSource =
    imageUrl && imageUrl !== failedUrl
      ? applyResizedImageSource(imageUrl, 'card')
      : resolveBuiltInPicture(card);
  return { imageSource, onImageError: () => setFailedUrl(imageUrl) };
}
