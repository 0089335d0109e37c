import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { followDedupeKey } from '@/domain/social/followList';
import type { FollowTarget } from '@/domain/social/followTarget';
import { buildFollowToastMessage } from '@/domain/social/followToast';
import { localizeSubjectName } from '@/domain/social/subjectNames';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useFollowToggle } from '@/hooks/social/useFollowToggle';
import { safeImpactHaptic } from '@/platform/feedback/haptics';
import { showToast } from '@/stores/shell/useAppToastStore';

const COMPACT_HEIGHT = 34;
const COMPACT_SLOP = (MOBILE_MIN_TOUCH_TARGET - COMPACT_HEIGHT) / 2;

interface FollowButtonProps extends FollowTarget {
  followingOverride?: boolean;
  /**
   * Lets viewers who can't follow, such as guests, switch the button without signing in. Then no follow is stored, but
   * `onFollowStateChange` is called.
   */
  allowGuestLocalToggle?: boolean;
  onFollowStateChange?: (isFollowing: boolean) => void;
  labels?: { follow?: string; following?: string };
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  testID?: string;
}

export function FollowButton(props: FollowButtonProps) {
  const viewerId = useConfirmedMemberId();
  const scope = [
    viewerId,
    followDedupeKey(props),
    props.canonicalId,
    props.publicEntityId,
    props.displayName,
  ];
  return <ScopedFollowButton key={scope.join('|')} {...props} />;
}

function ScopedFollowButton({
  followingOverride,
  allowGuestLocalToggle = false,
  onFollowStateChange,
  labels,
  compact,
  style,
  labelStyle,
  testID = 'follow-button',
  ...target
}: FollowButtonProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const { requireAuthAction } = useRequireAuthAction();
  const follow = useFollowToggle(target);
  const [isBusy, setBusy] = useState(false);
  const [isGuestFollowing, setGuestFollowing] = useState(false);
  const isMounted = useRef(false);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const isLocalOnly = allowGuestLocalToggle && !follow.canFollow;
  const isFollowing = followingOverride ?? (isLocalOnly ? isGuestFollowing : follow.isFollowing);
  const isKnown = followingOverride !== undefined || isLocalOnly || follow.isKnown;

  function confirmChange() {
    onFollowStateChange?.(!isFollowing);
    showToast(buildFollowToastMessage(isFollowing ? 'unfollow' : 'follow', target, t));
  }

  async function toggle() {
    if (!isMounted.current) return;
    safeImpactHaptic('medium');
    setBusy(true);
    const isConfirmed = await follow.setFollowing(!isFollowing).catch(() => false);
    if (!isMounted.current) return;

    setBusy(false);
    if (isConfirmed) confirmChange();
    else showToast(t(isFollowing ? 'follow.toastUnfollowError' : 'follow.toastFollowError'));
  }

  function onPress() {
    if (isLocalOnly) {
      safeImpactHaptic('medium');
      setGuestFollowing(!isFollowing);
      confirmChange();
      return;
    }
    const isPerson = target.subjectType === 'user';
    void requireAuthAction(toggle, {
      actionType: 'follow',
      targetId: followDedupeKey(target),
      payload: { target },
      title: t(isPerson ? 'follow.signInTitleUser' : 'follow.signInTitle'),
      message: t(isPerson ? 'follow.signInMessageUser' : 'follow.signInMessage'),
    });
  }

  const color = isFollowing ? 'v3Text' : 'v3OnAccent';
  const label = isFollowing
    ? (labels?.following ?? t('follow.buttonFollowing'))
    : (labels?.follow ?? t('follow.buttonFollow'));

  return (
    <Touchable
      accessibilityLabel={t(isFollowing ? 'follow.a11yUnfollow' : 'follow.a11yFollow', {
        name: localizeSubjectName(target.subjectType, target.displayName, t),
      })}
      busy={isBusy || !isKnown}
      hitSlop={compact ? COMPACT_SLOP : 0}
      onPress={onPress}
      style={[styles.pill, compact && styles.compact, (isFollowing || !isKnown) && styles.following, style]}
      testID={testID}
    >
      {isBusy ? (
        <ActivityIndicator aria-hidden size="small" color={colors[color]} />
      ) : (
        <Text variant={compact ? 'label' : 'button'} color={color} numberOfLines={1} style={labelStyle}>
          {isKnown ? label : ' '}
        </Text>
      )}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 112,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingHorizontal: 20,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: Colors.v3Accent,
    backgroundColor: Colors.v3Accent,
  },
  compact: { minWidth: 76, minHeight: COMPACT_HEIGHT, paddingHorizontal: 12 },
  following: { borderColor: Colors.v3ControlBorder, backgroundColor: Colors.v3Control },
});
