/*
 * Runs the first step of the general create flow, where the member picks the event's category. A
 * press on a card writes the category to the create-flow store, and the draft read back from
 * `useFlowDraft` marks the selected card. The primary button goes on to the details only once the
 * draft has a category.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@design/media/Icon';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { GENERAL_CREATE_FLOW_TOTAL_STEPS } from '@/domain/create/createRoutes';
import { EVENT_FLOW } from '@/hooks/create/flow/eventFlow';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { CategoryCard } from './CategoryCard';

/**
 * The id is what gets stored in the draft, and it also selects the label: `music` reads
 * `create.categories.music`. Literal types from `as const` let `setCategory` and the translation
 * keys be checked against these ids.
 */
const CATEGORIES = [
  { id: 'watch_party', icon: 'tv-outline' },
  { id: 'nightlife', icon: 'moon-outline' },
  { id: 'music', icon: 'musical-notes-outline' },
  { id: 'food', icon: 'restaurant-outline' },
  { id: 'sports', icon: 'football-outline' },
  { id: 'community', icon: 'people-outline' },
  { id: 'general_event', icon: 'sparkles-outline' },
] as const satisfies readonly { id: string; icon: IconName }[];

export function CreateCategoryScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const draft = useFlowDraft(EVENT_FLOW);
  // Remembers that the member tried to go on without a category. The error is derived from this
  // and the category together, so it stays hidden at first, appears after a failed try and goes
  // away by itself once a card is chosen.
  const [hasTried, setTried] = useState(false);
  const category = draft?.category;

  // The layout is there from the start; only the grid waits for the draft and shows a skeleton
  // until then.
  return (
    <CreateFlowLayout
      title={t('createCategory.title')}
      subtitle={t('createCategory.subtitle')}
      step={1}
      totalSteps={GENERAL_CREATE_FLOW_TOTAL_STEPS}
      errorMessage={hasTried && !category ? t('createCategory.error') : null}
      onPrimaryPress={() => (category ? router.push('/create/details') : setTried(true))}
      testID="create-category"
    >
      {draft ? (
        <View role="radiogroup" aria-label={t('createCategory.title')} style={styles.grid}>
          {CATEGORIES.map(({ id, icon }) => (
            <CategoryCard
              key={id}
              icon={icon}
              label={t(`create.categories.${id}`)}
              selected={id === category}
              onPress={() => useCreateFlowStore.getState().setCategory(id)}
              testID={`create-category-${id}`}
            />
          ))}
        </View>
      ) : (
        <LoadingState variant="skeleton" bleeds />
      )}
    </CreateFlowLayout>
  );
}

const styles = StyleSheet.create({ grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
