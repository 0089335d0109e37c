import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { Pulse } from '@design/motion/Pulse';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { LIVE_FILL } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useTheme } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { LOOP } from '@design/tokens/motion';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventBadgeType } from '@/domain/events/card/cardSigns';

import { pillStyles } from './cardStyles';

const BADGES = {
  featured: { icon: 'star-outline', word: 'Featured', fill: Colors.neonLime, ink: Colors.v3OnAccent },
  new: { icon: 'sparkles-outline', word: 'New', fill: Colors.v3Accent, ink: Colors.v3OnAccent },
  live: { icon: undefined, word: 'LIVE', fill: LIVE_FILL, ink: Colors.v3PhotoText },
  happening_now: {
    icon: 'flash-outline',
    key: 'home.happeningNow',
    fill: Colors.neonLime,
    ink: Colors.v3OnAccent,
  },
  starting_soon: {
    icon: 'time-outline',
    key: 'common.startingSoon',
    fill: Colors.neonOrange,
    ink: Colors.v3OnAccent,
  },
  sold_out: {
    icon: 'ticket-outline',
    key: 'create.statusBadge.soldOut',
    fill: Colors.v3Control,
    ink: Colors.v3TextSecondary,
  },
} as const;

/** The curve is a quadratic ease-in-out. */
const LIVE_PULSE = {
  from: 1,
  to: 0.3,
  halfPeriodMs: LOOP.liveBadge / 2,
  curve: [0.455, 0.03, 0.515, 0.955],
} as const;

export function EventBadge({ type }: { type: EventBadgeType }) {
  const { t } = useAppTranslation();
  const { recolor } = useTheme();
  const reducedMotion = useReducedMotion();
  const badge = BADGES[type];
  const ink = type === 'live' ? badge.ink : recolor(badge.ink);

  return (
    <View style={[pillStyles.pill, { backgroundColor: recolor(badge.fill) }]}>
      {badge.icon ? (
        <Icon name={badge.icon} size={12} color={ink} />
      ) : (
        <Pulse
          {...LIVE_PULSE}
          isRunning={!reducedMotion}
          aria-hidden
          style={[styles.dot, { backgroundColor: ink }]}
        />
      )}
      <Text style={[pillStyles.label, { color: ink }]}>{'word' in badge ? badge.word : t(badge.key)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ dot: { width: 6, height: 6, borderRadius: 3 } });
