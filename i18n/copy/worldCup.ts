import { t } from '../i18n';
import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

export const WORLD_CUP_COPY = localizedCopy('copy.WORLD_CUP_COPY', english.WORLD_CUP_COPY);

export const WORLD_CUP_SECTION_LIST_EMPTY = localizedCopy(
  'copy.WORLD_CUP_SECTION_LIST_EMPTY',
  english.WORLD_CUP_SECTION_LIST_EMPTY,
);

interface WorldCupHomeCounts {
  watchPartyCount?: number;
  watchPartiesTonight?: number;
  officialFanZoneCount?: number;
  fanZonesNearMe?: number;
  supporterScenesByTeam?: number;
  liveScenes?: number;
}

export function formatWorldCupHomeMeta({ liveScenes = 0, ...counts }: WorldCupHomeCounts): string {
  const parts = [
    t('copy.builders.watchPartiesCount', {
      count: counts.watchPartyCount ?? counts.watchPartiesTonight ?? 0,
    }),
    t('copy.builders.publicViewingCount', {
      count: counts.officialFanZoneCount ?? counts.fanZonesNearMe ?? 0,
    }),
    t('copy.builders.supporterScenesCount', { count: counts.supporterScenesByTeam ?? 0 }),
  ];
  if (liveScenes > 0) parts.push(t('copy.builders.liveNowCount', { count: liveScenes }));
  return parts.join(' · ');
}

export function formatWorldCupSupporterScenesLabel(team?: string | null): string {
  return team ? t('copy.builders.teamSupporterScenes', { team }) : t('copy.builders.supporterScenesNearYou');
}
