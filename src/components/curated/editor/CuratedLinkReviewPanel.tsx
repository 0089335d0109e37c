import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { normalizeCuratorSubmissionUrl } from '@/domain/curated/curatorLinks';
import { joinLine } from '@/domain/events/labels/displayText';
import { invalidateCuratedListDetail } from '@/hooks/curated/useCuratedListDetail';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { addToCuratedList } from '@/services/curated/curatedItemWrites';
import { fetchCuratorLinkSubmissions, submitCuratorLinksForReview } from '@/services/curated/linkSubmissions';

interface CuratedLinkReviewPanelProps {
  listId: string;
  listedIds: readonly string[];
  unknownLinks: readonly string[];
}

/** Lets a curator send unknown links to staff for review, and add the events that staff have found for them. */
export function CuratedLinkReviewPanel({ listId, listedIds, unknownLinks }: CuratedLinkReviewPanelProps) {
  const { t } = useAppTranslation();
  const submissions = useScopedRead(`links:${listId}`, () => fetchCuratorLinkSubmissions(listId));
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<string>();
  const sent = submissions.data ?? [];
  const fresh = unknownLinks.filter((link) => {
    const url = normalizeCuratorSubmissionUrl(link);
    return url && !sent.some((submission) => normalizeCuratorSubmissionUrl(submission.url) === url);
  });
  if (fresh.length === 0 && sent.length === 0 && submissions.status !== 'failed') return null;

  const run = (
    kind: string,
    work: () => Promise<{ ok: true } | { ok: false; error: { userMessage: string } }>,
  ) =>
    void attempt(kind, async () => {
      setError(undefined);
      const result = await work();
      if (!result.ok) setError(result.error.userMessage);
      await submissions.reload();
    });

  return (
    <Card testID="curated-link-review">
      <Text variant="cardTitle">{t('curatedLists.review.title')}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('curatedLists.review.help')}
      </Text>
      {fresh.length > 0 && (
        <OvActionButton
          tone="secondary"
          label={t('curatedLists.review.submit', { count: fresh.length })}
          busy={running === 'submit'}
          onPress={() => run('submit', () => submitCuratorLinksForReview(listId, fresh))}
          testID="curated-link-submit"
        />
      )}
      <InlineError
        message={error ?? submissions.error?.userMessage}
        onRetry={submissions.error ? () => void submissions.reload() : undefined}
      />
      {sent.map(({ id, url, status, publicFeedback, resolvedEventId }) => {
        const canAdd = resolvedEventId !== null && !listedIds.includes(resolvedEventId);
        return (
          <ListRow
            key={id}
            icon="link-outline"
            title={url}
            subtitle={joinLine(t(`curatedLists.review.status.${status}`), publicFeedback)}
            value={canAdd ? t('common.add') : undefined}
            disabled={running !== null}
            onPress={
              canAdd
                ? () =>
                    run(id, async () => {
                      const added = await addToCuratedList(listId, { kind: 'event', id: resolvedEventId });
                      if (added.ok) invalidateCuratedListDetail(listId);
                      return added;
                    })
                : undefined
            }
          />
        );
      })}
    </Card>
  );
}
