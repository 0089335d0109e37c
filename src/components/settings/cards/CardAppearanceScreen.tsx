/*
 * Lets a member choose how event cards look, with a live preview above the controls. The controls
 * read from the card preferences store and write back through `save`, so no draft is kept here.
 * Until the store holds the preferences of the current user, the controls are disabled and `save`
 * does nothing. The general layout comes first, then the surfaces can each override it.
 */
import { useRouter } from 'expo-router';

import { ChipGroup } from '@design/choices/ChipGroup';
import { SwitchRow } from '@design/forms/SwitchRow';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { Text } from '@design/text/Text';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { V4_CARD_SURFACES, type V4CardPreferences } from '@/domain/settings/cardPreferences';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useV4CardPreferencesStore } from '@/stores/settings/useV4CardPreferencesStore';

import { V4CardPreview } from './V4CardPreview';

/**
 * Pairs rather than an object, so the order of the chips is the order written. The value type ties
 * the entries to the preference they set, and a misspelt value fails to compile.
 */
type Labels<Value extends string> = readonly (readonly [value: Value, labelKey: TranslationKey])[];

const LAYOUTS: Labels<V4CardPreferences['layout']> = [
  ['compact', 'v4Cards.compact'],
  ['standard', 'v4Cards.standard'],
  ['featured', 'v4Cards.featured'],
  ['text', 'v4Cards.text'],
];
const RATIOS: Labels<V4CardPreferences['mediaRatio']> = [
  ['16:9', 'v4Cards.wide'],
  ['1:1', 'v4Cards.square'],
  ['4:5', 'v4Cards.portrait'],
  ['2:1', 'v4Cards.panorama'],
];
const ACCENTS: Labels<V4CardPreferences['accent']> = [
  ['mint', 'v4Cards.mint'],
  ['purple', 'v4Cards.purple'],
  ['neutral', 'v4Cards.neutral'],
  ['category', 'v4Cards.categoryAccent'],
];
const MOTIONS: Labels<V4CardPreferences['motion']> = [
  ['system', 'v4Cards.systemMotion'],
  ['reduced', 'v4Cards.reducedMotion'],
];
/**
 * 'inherit' exists just for the chips. It is never saved as a layout: choosing it stores undefined
 * for that surface, and a missing layout is shown as 'inherit' again.
 */
const SURFACE_LAYOUTS: Labels<V4CardPreferences['layout'] | 'inherit'> = [
  ['inherit', 'v4Cards.inheritLayout'],
  ...LAYOUTS,
];
/**
 * The screen looks up a title here for each entry of `V4_CARD_SURFACES`, so a surface added there
 * needs a key here.
 */
const SURFACE_KEYS = {
  pulse: 'v4Cards.surfacePulse',
  room: 'v4Cards.surfaceRoom',
  creator: 'v4Cards.surfaceCreator',
  plans: 'v4Cards.surfacePlans',
} as const;
/**
 * Each name serves twice, as the boolean preference and as the end of its translation key:
 * `showImage` reads `preferences.showImage` and `v4Cards.showImage`.
 */
const PARTS = ['showImage', 'showCategory', 'showSaveAction'] as const;

export function CardAppearanceScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const userId = useAuthSessionStore((state) => state.session.userId ?? null);
  const { ownerId, hydrated, saving, error, preferences, setPreferences } = useV4CardPreferencesStore();
  // Being hydrated is not enough. After a change of account the store can still hold the previous
  // owner's choices, and editing those would mix two members' settings.
  const isReady = hydrated && ownerId === userId;

  // Takes just the fields that change. A choice made while another is being saved is dropped, not
  // queued, although the chips stay enabled during a save.
  const save = (change: Partial<V4CardPreferences>) => void (isReady && !saving && setPreferences(change));

  // The type parameter links labels, current value and handler, so a ratio cannot be passed to the
  // layout handler.
  function renderChoices<Value extends string>(
    titleKey: TranslationKey,
    labels: Labels<Value>,
    value: Value,
    onChange: (value: Value) => void,
  ) {
    return (
      <ChipGroup
        title={t(titleKey)}
        choices={labels.map(([choice, labelKey]) => ({
          value: choice,
          label: t(labelKey),
          disabled: !isReady,
        }))}
        value={value}
        onChange={onChange}
      />
    );
  }

  // A 'read' error has its own message, and any other error counts as a failed write. For a
  // surface, the whole `surfaceLayouts` map is sent, so the old entries are spread in first or the
  // other overrides would be lost. With { room: 'text' }, choosing 'compact' for pulse sends {
  // room: 'text', pulse: 'compact' }.
  return (
    <Screen title={t('v4Cards.title')} onBack={() => goBackOrHome(router)} testID="card-appearance">
      <Text variant="body" color="v3TextSecondary">
        {t('v4Cards.subtitle')}
      </Text>
      <V4CardPreview />
      <InlineError message={error && t(error === 'read' ? 'v4Cards.readFailed' : 'v4Cards.writeFailed')} />
      {renderChoices('v4Cards.layout', LAYOUTS, preferences.layout, (layout) => save({ layout }))}
      {renderChoices('v4Cards.mediaRatio', RATIOS, preferences.mediaRatio, (mediaRatio) =>
        save({ mediaRatio }),
      )}
      {renderChoices('v4Cards.accent', ACCENTS, preferences.accent, (accent) => save({ accent }))}
      <ListGroup title={t('v4Cards.parts')}>
        {PARTS.map((part) => (
          <SwitchRow
            key={part}
            title={t(`v4Cards.${part}`)}
            value={preferences[part]}
            disabled={!isReady}
            onValueChange={(isShown) => save({ [part]: isShown })}
            testID={`card-${part}`}
          />
        ))}
      </ListGroup>
      {renderChoices('v4Cards.motion', MOTIONS, preferences.motion, (motion) => save({ motion }))}
      {V4_CARD_SURFACES.map((surface) => (
        <ChipGroup
          key={surface}
          title={t(SURFACE_KEYS[surface])}
          choices={SURFACE_LAYOUTS.map(([value, labelKey]) => ({
            value,
            label: t(labelKey),
            disabled: !isReady,
          }))}
          value={preferences.surfaceLayouts[surface] ?? 'inherit'}
          onChange={(layout) =>
            save({
              surfaceLayouts: {
                ...preferences.surfaceLayouts,
                [surface]: layout === 'inherit' ? undefined : layout,
              },
            })
          }
        />
      ))}
      <Text variant="metadata" color="v3TextMuted">
        {t('v4Cards.note')}
      </Text>
    </Screen>
  );
}
