import { useRouter } from 'expo-router';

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
import { getPromotionContentTypeOptions, resolvePromotionItemSectionHint } from '@/domain/create/promotion';
import { resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';
import { usePromotionRequest } from '@/hooks/create/usePromotionRequest';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { showAppAlert } from '@/platform/feedback/alerts';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { PromoteEmptyState } from './PromoteEmptyState';

/** Asks staff to promote one of the member's own items. */
export function CreatePromoteScreen() {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const router = useRouter();
  const request = usePromotionRequest(() =>
    showAppAlert(COPY.successTitle, COPY.successBody, [
      { text: t('common.ok'), onPress: () => router.dismissTo('/create/manage') },
    ]),
  );
  const { contentType, item, isSubmitting } = request;
  const { items, isLoading, loadError, retry } = request.list;
  const onBack = () => goBackOrHome(router);

  if (request.hasNothing)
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
          <InlineError message={request.message} testID="create-promote-message" />
          <OvActionButton
            label={isSubmitting ? COPY.submitting : COPY.submit}
            busy={isSubmitting}
            disabled={request.isDone}
            onPress={request.submit}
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
        onChange={request.chooseType}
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
              // Show the date, because the events of a series differ only in their dates.
              note={
                contentType === 'event'
                  ? formatEventTime(createdAt, { timeZone: resolveKnownCityTimeZone(cityKey) })
                  : undefined
              }
              role="radio"
              selected={id === item?.id}
              onPress={() => request.chooseItem(id)}
              testID={`create-promote-item-${id}`}
            />
          ))}
        </ListGroup>
      ) : (
        !loadError && <EmptyState variant="card" icon="rocket-outline" title={COPY.noItemsForType} />
      )}
      <ChipGroup
        title={COPY.selectAudience}
        choices={request.audiences.map((option) => ({
          ...option,
          testID: `create-promote-audience-${option.value}`,
        }))}
        value={request.audience}
        onChange={request.chooseAudience}
      />
      <CreateGeneralCityDropdown city={request.city} onSelect={request.chooseCity} />
    </Screen>
  );
}
