import { useAppTranslation } from '@i18n/useAppTranslation';

import { createBackendSuccess } from '@/core/backend/result';
import type { MaybeText } from '@/core/text/maybeText';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchYoutubeVideoSignals, fetchYoutubeVideoSignalSections } from '@/services/pulse/videoReads';

const LIMIT = 30;

async function readSignals(cityKey: MaybeText, cityLabel: MaybeText, teamKey: MaybeText) {
  const [videos, sections] = await Promise.all([
    fetchYoutubeVideoSignals({ cityKey, teamKey, limit: LIMIT }),
    fetchYoutubeVideoSignalSections(cityKey, cityLabel, teamKey),
  ]);
  return videos.ok
    ? createBackendSuccess({ videos: videos.data, sections: sections.ok ? sections.data : [] })
    : videos;
}

export function useYoutubeVideoSignals(cityKey: MaybeText, cityLabel?: MaybeText, teamKey?: MaybeText) {
  // The sections include translated titles, so they depend on the language.
  const { language } = useAppTranslation();
  const scope = areYoutubeContentSurfacesEnabled()
    ? JSON.stringify([cityKey, cityLabel, teamKey, language])
    : null;
  const { data, error, isLoading, reload } = useScopedRead(scope, () =>
    readSignals(cityKey, cityLabel, teamKey),
  );
  return { videos: [], sections: [], ...data, isLoading, loadError: error?.message, refresh: reload };
}
