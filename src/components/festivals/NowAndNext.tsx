/*
 * Shows up to three pressable blocks for the sets that matter at this moment: the current one, one
 * starting soon and the one up next. The choice is made afresh from the sessions and the time
 * passed in, so the parent's clock drives it and nothing is stored here.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import type { FestivalSession } from '@/domain/festivals/festivalSession';
import {
  findNowAndNextSessions,
  formatFestivalDayLabel,
  formatFestivalSessionTimeRange,
  resolveFestivalSessionLifecycle,
} from '@/domain/festivals/scheduleRules';

type NowAndNextProps = {
  sessions: readonly FestivalSession[];
  nowMs: number;
  onOpen: (session: FestivalSession) => void;
};

export function NowAndNext({ sessions, nowMs, onOpen }: NowAndNextProps) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { now, soon, next } = findNowAndNextSessions(sessions, nowMs);
  // Comes after the hooks, which must run at every render. With neither a current nor a next set
  // the component takes up no space.
  if (!now && !next) return null;

  function block(session: FestivalSession, label: string) {
    // The day is named only when it differs from the current set's. If a set is on now on Friday,
    // a next set on Friday shows just its time, and one on Saturday shows the day as well. With no
    // current set there is nothing to compare with, so the day is always named.
    const day =
      session.festivalDay === now?.festivalDay ? null : formatFestivalDayLabel(session.festivalDay, language);
    // Compares by identity, which holds because the very same object is passed in for the current
    // block. The highlight comes last in the array so that its background wins.
    return (
      <Touchable onPress={() => onOpen(session)} style={[styles.block, session === now && styles.current]}>
        <OvEyebrow>{label}</OvEyebrow>
        <Text variant="action">{session.artistName}</Text>
        <Text variant="supporting" color="v3TextSecondary">
          {joinLine(session.stageName, day, formatFestivalSessionTimeRange(session, language))}
        </Text>
      </Touchable>
    );
  }

  return (
    <View style={styles.blocks}>
      {now &&
        block(
          now,
          t(
            resolveFestivalSessionLifecycle(now, nowMs) === 'live'
              ? 'festivalHub.liveNow'
              : 'common.startingSoon',
          ),
        )}
      {soon && block(soon, t('common.startingSoon'))}
      {next && block(next, t('festivalHub.upNext'))}
    </View>
  );
}

const sheet = StyleSheet.create({
  blocks: { gap: 8 },
  block: { gap: 2, padding: 14, borderRadius: 16, backgroundColor: Colors.v3Control },
  current: { backgroundColor: Colors.brandMintTint12 },
});
