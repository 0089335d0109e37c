import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { CREATE_PROMOTE_COPY as COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateGeneralCityDropdown } from '@/components/create/media/CreateGeneralCityDropdown';
import { formatEventTime } from '@/core/format/dateText';
import { findCityOption, listGeneralCreateCityOptions } from '@/domain/create/location/cityOptions';
import type { PromotableContentType } from '@/domain/create/promotableItem';
import {
  getPromotionContentTypeOptions,
  isPromotionContentType,
  resolveDefaultPromotionContentType,
  resolvePromotionAudienceOptions,
  resolvePromotionItemSectionHint,
  resolvePromotionReadiness,
  resolveShowWorldCupPromotionAudience,
} from '@/domain/create/promotion';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';
import { resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import { usePromotableContent } from '@/hooks/create/usePromotableContent';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { showAppAlert } from '@/platform/feedback/alerts';
import { submitContentPromotionRequest } from '@/services/create/promotionRequest';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { PromoteEmptyState } from './PromoteEmptyState';

function usePromotableByType() {
  return {
    event: usePromotableContent('event'),
    live_session: usePromotableContent('live_session'),
    clip: usePromotableContent('clip'),
    post_update: usePromotableContent('post_update'),
  };
}

/** Asks staff to promote something of the member's own. */
export function CreatePromoteScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { running, attempt } = useSingleAttempt<'submit'>();
  const askedType = useRouteParam('contentType');
  const isWorldCupRoute = useRouteParam('context') === 'world_cup';

  const [chosenType, setChosenType] = useState<PromotableContentType | undefined>(
    isPromotionContentType(askedType) ? askedType : undefined,
  );
  const [contentId, setContentId] = useState(useRouteParam('contentId'));
  const [chosenAudience, setAudience] = useState<string>();
  const [chosenCityKey, setCityKey] = useState<string>();
  const [message, setMessage] = useState<string | null>(null);
  const [isDone, setDone] = useState(false);
  const { context: city } = useResolvedPhysicalCreateLocationContext();

  const content = usePromotableByType();
  const lists = Object.values(content);
  const counts = Object.fromEntries(Object.entries(content).map(([type, { items }]) => [type, items.length]));
  const contentType = resolveDefaultPromotionContentType(chosenType, counts);
  const { items, isLoading, loadError, retry } = content[contentType];
  const item = items.find(({ id }) => id === contentId);
  const audiences = resolvePromotionAudienceOptions(
    resolveShowWorldCupPromotionAudience({
      entryPointsEnabled: isWorldCupEntryPointsEnabled(),
      isWorldCupRoute,
      isWorldCupContent: item?.isWorldCupRelated ?? false,
    }),
  );
  // The one for matchdays goes with the item that it was offered for.
  const audience = audiences.find(({ value }) => value === chosenAudience)?.value;
  // The item may be in a town that nothing is promoted in.
  const itemCityKey = findCityOption(listGeneralCreateCityOptions({}), item?.cityKey)?.backendCityKey;
  const cityKey = chosenCityKey ?? itemCityKey ?? city.backendCityKey;
  const onBack = () => goBackOrHome(router);

  async function submit() {
    const { canSubmit, inlineHint } = resolvePromotionReadiness({
      contentType,
      contentId: item?.id,
      audience,
      cityKey,
    });
    setMessage(inlineHint);
    if (!canSubmit || !item) return;
    const request = { contentType, contentId: item.id, cityKey, audience };
    const result = await requireAuthAction(() => submitContentPromotionRequest(request), {
      actionType: 'promote_event',
    });
    if (!result) return;
    if (!result.ok) {
      setMessage(result.error.userMessage);
      return;
    }
    setDone(true);
    showAppAlert(COPY.successTitle, COPY.successBody, [
      { text: t('common.ok'), onPress: () => router.dismissTo('/create/manage') },
    ]);
  }

  const hasNothing = lists.every((list) => list.items.length === 0 && !list.isLoading && !list.loadError);
  if (hasNothing)
    return (
      <Screen title={COPY.title} onBack={onBack} testID="create-promote-screen">
        <PromoteEmptyState />
      </Screen>
    );

  return (
    <Screen
      title={COPY.title}
      onBack={onBack}
      testID="create-promote-screen"
      footer={
        <>
          <InlineError message={message} testID="create-promote-message" />
          <OvActionButton
            label={running ? COPY.submitting : COPY.submit}
            busy={running !== null}
            disabled={isDone}
            onPress={() => void attempt('submit', submit)}
            testID="create-promote-submit"
          />
        </>
      }
    >
      <Text color="v3TextSecondary">{COPY.subtitle}</Text>
      <ChipGroup
        title={COPY.selectContentType}
        choices={getPromotionContentTypeOptions().map((option) => ({
          ...option,
          testID: `create-promote-type-${option.value}`,
        }))}
        value={contentType}
        onChange={(type) => {
          setChosenType(type);
          setMessage(null);
        }}
      />
      <InlineError message={loadError} onRetry={() => void retry()} testID="create-promote-load-error" />
      {isLoading ? (
        <LoadingState
          variant="skeleton-rows"
          label={contentType === 'event' ? COPY.loadingEvents : COPY.loadingItems}
        />
      ) : items.length > 0 ? (
        <ListGroup title={resolvePromotionItemSectionHint(contentType)}>
          {items.map(({ id, title, subtitle, createdAt, cityKey }) => (
            <ListRow
              key={id}
              title={title}
              subtitle={subtitle}
              // The events of a series share all but their date.
              note={
                contentType === 'event'
                  ? formatEventTime(createdAt, { timeZone: resolveKnownCityTimeZone(cityKey) })
                  : undefined
              }
              role="radio"
              selected={id === item?.id}
              onPress={() => {
                setContentId(id);
                setMessage(null);
              }}
              testID={`create-promote-item-${id}`}
            />
          ))}
        </ListGroup>
      ) : (
        !loadError && <EmptyState variant="card" icon="rocket-outline" title={COPY.noItemsForType} />
      )}
      <ChipGroup
        title={COPY.selectAudience}
        choices={audiences.map((option) => ({
          ...option,
          testID: `create-promote-audience-${option.value}`,
        }))}
        value={audience}
        onChange={(value) => {
          setAudience(value);
          setMessage(null);
        }}
      />
      <CreateGeneralCityDropdown
        city={{ ...city, backendCityKey: cityKey, locationLabel: '' }}
        onSelect={(key) => setCityKey(resolveDiscoveryQueryCityKeys({ cityKey: key }).backendCityKey ?? key)}
      />
    </Screen>
  );
}
