import { useEffect } from 'react';

import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { groupVisibleSceneStatusesByIntent } from '@/domain/scene-status/sceneStatus';
import { type PagePart, useQuietArrival } from '@/hooks/reads/useQuietArrival';
import { useVisibleSceneStatuses } from '@/hooks/scene-status/useVisibleSceneStatuses';

interface SceneStatusFriendStripProps {
  cityKey: string;
  /** The strip's place on the page. `useQuietArrival` uses it to decide when the strip may appear. */
  part: PagePart;
}

export function SceneStatusFriendStrip({ cityKey, part }: SceneStatusFriendStripProps) {
  const { t } = useAppTranslation();
  const { items, isLoading, error, refresh } = useVisibleSceneStatuses(cityKey);
  const { refreshing } = part;
  const mayShow = useQuietArrival(isLoading, part);
  useEffect(() => {
    if (refreshing) void refresh();
  }, [refresh, refreshing]);

  if (!mayShow) return null;

  const title = t('sceneStatus.friendsStripTitle');
  if (error && !isLoading)
    return (
      <InlineError
        title={title}
        message={t('errors.couldNotLoad')}
        onRetry={() => void refresh()}
        testID="scene-status-friends-load-failed"
      />
    );
  if (items.length === 0) return null;

  return (
    <Card testID="scene-status-friend-strip">
      <Text role="heading" variant="cardTitle">
        {title}
      </Text>
      {groupVisibleSceneStatusesByIntent(items).map(({ intent, names: [name = '', ...others] }) => (
        <Text
          key={intent}
          variant="supporting"
          color="v3TextSecondary"
          testID={`scene-status-friend-group-${intent}`}
        >
          {t(`sceneStatus.friends.${intent}`, {
            names: others.length > 0 ? t('sceneStatus.others', { name, count: others.length }) : name,
            count: 1 + others.length,
          })}
        </Text>
      ))}
    </Card>
  );
}
