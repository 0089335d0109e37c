import { useState } from 'react';

import { findCityOption, listGeneralCreateCityOptions } from '@/domain/create/location/cityOptions';
import type { PromotableContentType } from '@/domain/create/promotableItem';
import {
  isPromotionContentType,
  resolveDefaultPromotionContentType,
  resolvePromotionAudienceOptions,
  resolvePromotionReadiness,
  resolveShowWorldCupPromotionAudience,
} from '@/domain/create/promotion';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { submitContentPromotionRequest } from '@/services/create/promotionRequest';

import { useResolvedPhysicalCreateLocationContext } from './location/useResolvedPhysicalCreateLocationContext';
import { usePromotableContent } from './usePromotableContent';

function usePromotableByType() {
  return {
    event: usePromotableContent('event'),
    live_session: usePromotableContent('live_session'),
    clip: usePromotableContent('clip'),
    post_update: usePromotableContent('post_update'),
  };
}

export function usePromotionRequest(onSubmitted: () => void) {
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
  const counts = Object.fromEntries(Object.entries(content).map(([type, { items }]) => [type, items.length]));
  const contentType = resolveDefaultPromotionContentType(chosenType, counts);
  const list = content[contentType];
  const item = list.items.find(({ id }) => id === contentId);
  const audiences = resolvePromotionAudienceOptions(
    resolveShowWorldCupPromotionAudience({
      entryPointsEnabled: isWorldCupEntryPointsEnabled(),
      isWorldCupRoute,
      isWorldCupContent: item?.isWorldCupRelated ?? false,
    }),
  );
  // After the member picks another item, the World Cup audience may no longer be offered. Ignore it then.
  const audience = audiences.find(({ value }) => value === chosenAudience)?.value;
  // If the item's city isn't one of the options, the member's own city is preselected.
  const itemCityKey = findCityOption(listGeneralCreateCityOptions({}), item?.cityKey)?.backendCityKey;
  const cityKey = chosenCityKey ?? itemCityKey ?? city.backendCityKey;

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
    onSubmitted();
  }

  /** Choosing again clears the message, because it may be about the old choice. */
  const choosing =
    <Value>(choose: (value: Value) => void) =>
    (value: Value) => {
      choose(value);
      setMessage(null);
    };

  return {
    hasNothing: Object.values(content).every(
      ({ items, isLoading, loadError }) => items.length === 0 && !isLoading && !loadError,
    ),
    contentType,
    chooseType: choosing(setChosenType),
    list,
    item,
    chooseItem: choosing(setContentId),
    audiences,
    audience,
    chooseAudience: choosing(setAudience),
    city: { ...city, backendCityKey: cityKey, locationLabel: '' },
    chooseCity: (key: string) =>
      setCityKey(resolveDiscoveryQueryCityKeys({ cityKey: key }).backendCityKey ?? key),
    message,
    isSubmitting: running !== null,
    isDone,
    submit: () => void attempt('submit', submit),
  };
}
