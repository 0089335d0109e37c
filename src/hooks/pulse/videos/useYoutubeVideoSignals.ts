import { createBackendSuccess } from '@/core/backend/result';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchYoutubeVideoSignals, fetchYoutubeVideoSignalSections } from '@/services/pulse/videoReads';

type Text = string | null | undefined;

const LIMIT = 30;

async function readSignals(cityKey: Text, cityLabel: Text, teamKey: Text) {
  const [videos, sections] = await Promise.all([
    fetchYoutubeVideoSignals({ cityKey, teamKey, limit: LIMIT }),
    fetchYoutubeVideoSignalSections(cityKey, cityLabel, teamKey),
  ]);
  return videos.ok
    ? createBackendSuccess({ videos: videos.data, sections: sections.ok ? sections.data : [] })
    : videos;
}

export function useYoutubeVideoSignals(cityKey: Text, cityLabel?: Text, teamKey?: Text) {
  const scope = areYoutubeContentSurfacesEnabled() ? JSON.stringify([cityKey, cityLabel, teamKey]) : null;
  const { data, error, isLoading, reload } = useScopedRead(scope, () =>
    readSignals(cityKey, cityLabel, teamKey),
  );
  return { videos: [], sections: [], ...data, isLoading, loadError: error?.message, refresh: reload };
}
