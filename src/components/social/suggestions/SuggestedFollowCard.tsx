/*
 * Renders one follow suggestion as a row, in one of two layouts. SuggestedFollowCard asks
 * toFollowTarget for something to follow: with a target it draws a profile row with a follow
 * button, and without one it draws an event row that opens the event. Both layouts end in the same
 * DismissButton, which offers a menu of reasons and hands the chosen one to onDismiss. No state is
 * kept here, so a dismissed row goes away when the parent stops passing its item.
 */
import { router } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRow } from '@/components/lists/SubjectRow';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import { localizeMemberName } from '@/domain/profile/displayNames';
import type { FollowTarget } from '@/domain/social/followTarget';
import { localizeSubjectName } from '@/domain/social/subjectNames';
import type { DismissalTarget, DismissReason } from '@/domain/social/suggestions/dismissal';
import { localizeSuggestedFollowReason } from '@/domain/social/suggestions/reasonText';
import {
  type SuggestedFollowItem,
  toDismissalTarget,
  toFollowTarget,
} from '@/domain/social/suggestions/suggestion';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { openerOfSubject } from '@/services/shell/navigation/openProfile';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { FollowButton } from '../FollowButton';

interface SuggestionCardProps {
  item: SuggestedFollowItem;
  /** Returns whether the dismissal was stored. */
  onDismiss: (target: DismissalTarget, reason: DismissReason) => Promise<boolean>;
}

function DismissButton({ item, onDismiss }: SuggestionCardProps) {
  const { t } = useAppTranslation();
  // This localized name goes into the accessibility label and the longer menu's title. The event
  // menu has a fixed title without a name.
  const name = localizeSubjectName(item.entityKind, item.displayName, t);

  // Waits for onDismiss and shows a toast if it resolves to false; success stays silent. onDismiss
  // has to report failure by resolving to false, because a rejected promise would skip the toast
  // and the menu entry discards the promise.
  async function dismiss(reason: DismissReason) {
    if (!(await onDismiss(toDismissalTarget(item), reason)))
      showToast(t('following.suggestionDismiss.failed'));
  }

  function openMenu() {
    // Binds one reason to one menu entry. The cancel entries below are built without it, so they
    // carry no onPress and store no dismissal.
    const choice = (text: string, reason: DismissReason) => ({ text, onPress: () => void dismiss(reason) });
    // Events get a shorter menu with two reasons. The remaining kinds get four, including
    // "wrong_entity" and "already_following_elsewhere".
    if (item.entityKind === 'event') {
      showActionMenu(t('following.suggestion.notInterestedTitle'), undefined, [
        choice(t('following.suggestion.notInterested'), 'not_interested'),
        choice(t('following.suggestion.wrongLocation'), 'wrong_location'),
        { text: t('common.cancel'), style: 'cancel' },
      ]);
      // Without this return, the longer menu would be requested right after the event menu.
      return;
    }
    // The key of the second choice is built from entityKind: a user reads
    // "following.suggestionDismiss.dontSuggest.user". A new kind that reaches this menu needs its
    // own text under that key.
    showActionMenu(t('following.suggestionDismiss.title', { name }), undefined, [
      choice(t('following.suggestionDismiss.notInterested'), 'not_interested'),
      choice(t(`following.suggestionDismiss.dontSuggest.${item.entityKind}`), 'wrong_entity'),
      choice(t('following.suggestionDismiss.wrongLocation'), 'wrong_location'),
      choice(t('following.suggestionDismiss.alreadyFollowing'), 'already_following_elsewhere'),
      { text: t('following.suggestionDismiss.cancel'), style: 'cancel' },
    ]);
  }

  return (
    <IconButton
      icon="ellipsis-horizontal"
      variant="plain"
      color="v3TextMuted"
      size={32}
      accessibilityLabel={t('following.suggestion.dismissA11y', { name })}
      onPress={openMenu}
    />
  );
}

/**
 * The image, texts and "view event" badge share one Touchable, so the badge is just a label and a
 * tap on it opens the event like a tap elsewhere on the card. DismissButton sits beside the
 * Touchable, not inside it, which keeps the two presses apart. Without an eventId, a press does
 * nothing.
 */
function EventSuggestionCard({ item, onDismiss }: SuggestionCardProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const { displayName, subtitle, startTime, isAllDay, cityKey, eventId } = item;
  // The start time is formatted in the zone of the event's city. Without a cityKey the zone stays
  // undefined, and formatEventTime is left to pick one.
  const timeZone = cityKey ? resolveDiscoveryCityTimezone(cityKey) : undefined;
  // A missing startTime makes date falsy, and the filter below then drops its line, as it does for
  // a missing subtitle. The lines use their own text as the React key, so date and subtitle have
  // to differ.
  const date = startTime && formatEventTime(startTime, { timeZone, allDay: isAllDay });

  return (
    <View style={styles.eventRow} testID={`suggestion-${item.entityKind}`}>
      <Touchable
        accessibilityLabel={t('a11y.viewNamed', { name: displayName })}
        onPress={() => eventId && pushEventDetailOnce(router, { id: eventId })}
        style={styles.event}
      >
        <Avatar
          uri={displayableMediaUri(item.avatarUrl)}
          name={displayName}
          size={72}
          shape="rounded"
          testID="suggested-event-image"
        />
        <View style={styles.eventTexts}>
          <Text variant="cardTitle" numberOfLines={2}>
            {localizeMemberName(displayName, t)}
          </Text>
          {[date, subtitle].filter(Boolean).map((line) => (
            <Text key={line} variant="supporting" color="v3TextSecondary" numberOfLines={1}>
              {line}
            </Text>
          ))}
          <Text variant="metadata" color="v3Accent" numberOfLines={2}>
            {localizeSuggestedFollowReason(item.reason, t)}
          </Text>
          <Badge label={t('common.viewEvent')} tone="neutral" style={styles.eventAction} />
        </View>
      </Touchable>
      <DismissButton item={item} onDismiss={onDismiss} />
    </View>
  );
}

/**
 * The same target is spread into the opener and into FollowButton, so the row and its button act
 * on the same subject. The verified mark needs both the "user" kind and isVerified, so a flag on
 * another kind has no effect.
 */
function ProfileSuggestionCard({ item, target, onDismiss }: SuggestionCardProps & { target: FollowTarget }) {
  const { t } = useAppTranslation();
  const { entityKind, subjectKey } = item;
  // The subtitle is treated as a stored city name and localized from its text alone, with null for
  // the city key. The item's own cityKey goes to the opener instead.
  const subtitle = localizeStoredCityName(item.subtitle ?? '', null, t);

  return (
    <SubjectRow
      subjectType={target.subjectType}
      displayName={item.displayName}
      avatarUrl={item.avatarUrl}
      detail={joinLine(t(`following.suggestionKind.${entityKind}`), subtitle)}
      reason={localizeSuggestedFollowReason(item.reason, t)}
      verified={entityKind === 'user' && item.isVerified}
      onPress={openerOfSubject(router, { ...target, cityKey: item.cityKey })}
      testID={`suggestion-${entityKind}`}
    >
      <FollowButton {...target} compact testID={`follow-${entityKind}-${subjectKey}`} />
      <DismissButton item={item} onDismiss={onDismiss} />
    </SubjectRow>
  );
}

/**
 * memo skips a new render while item and onDismiss keep their references, so a parent gains from
 * it only if it passes a stable onDismiss.
 */
export const SuggestedFollowCard = memo(function SuggestedFollowCard(props: SuggestionCardProps) {
  // The layout depends on this result and not on entityKind. An item without a follow target gets
  // the event layout, whatever its kind.
  const target = toFollowTarget(props.item);
  return target ? <ProfileSuggestionCard {...props} target={target} /> : <EventSuggestionCard {...props} />;
});

const styles = StyleSheet.create({
  eventRow: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 10 },
  event: { flex: 1, flexDirection: 'row', gap: 12 },
  eventTexts: { flex: 1, gap: 1 },
  eventAction: { alignSelf: 'flex-start', marginTop: 6 },
});
