/*
 * Draws a festival set as a list row with its time and stage, its status, a possible clash mark
 * and a button to save it. The save button is exported on its own so that the set's detail screen
 * offers the same one. Nothing is stored here: the saved look follows the session, and a press
 * only reports it to the parent.
 */
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Badge } from '@design/surfaces/Badge';
import { ListRow } from '@design/surfaces/ListRow';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import type { FestivalSession } from '@/domain/festivals/festivalSession';
import { formatFestivalSessionTimeRange } from '@/domain/festivals/scheduleRules';

import { SessionStatusBadge } from './SessionStatusBadge';

type SessionRowProps = {
  session: FestivalSession;
  nowMs: number;
  /**
   * Optional, since a list that does not work out clashes leaves it off and then shows no mark.
   */
  clashes?: boolean;
  onOpen: (session: FestivalSession) => void;
  /**
   * Left out where saving is not possible; the row then has no save button.
   */
  onToggleSave?: (session: FestivalSession) => void;
};

export function SaveSessionButton({
  session,
  onToggleSave,
}: Pick<SessionRowProps, 'session' | 'onToggleSave'>) {
  const { t } = useAppTranslation();
  // Lets callers pass on an optional handler without checking it first, as the detail screen does.
  if (!onToggleSave) return null;
  // The icon shows the present state, but the spoken label names what a press will do, so a saved
  // set is read out as one to unsave.
  return (
    <IconButton
      icon={session.saved ? 'bookmark' : 'bookmark-outline'}
      color={session.saved ? 'v3Accent' : undefined}
      accessibilityLabel={t(session.saved ? 'festivalHub.unsaveSet' : 'festivalHub.saveSet', {
        artist: session.artistName,
      })}
      onPress={() => onToggleSave(session)}
    />
  );
}

export function SessionRow({ session, nowMs, clashes, onOpen, onToggleSave }: SessionRowProps) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);

  // The handler is checked here as well, although the button does it itself: an element that
  // renders nothing is still an element, and the list row would take it for an action.
  return (
    <ListRow
      title={session.artistName}
      subtitle={joinLine(formatFestivalSessionTimeRange(session, language), session.stageName)}
      onPress={() => onOpen(session)}
      trailing={
        <View style={styles.marks}>
          <SessionStatusBadge session={session} nowMs={nowMs} />
          {clashes && <Badge tone="warning" label={t('festivalHub.clash')} />}
        </View>
      }
      action={onToggleSave && <SaveSessionButton session={session} onToggleSave={onToggleSave} />}
      style={styles.row}
      testID="festival-session"
    />
  );
}

const sheet = StyleSheet.create({
  row: { paddingVertical: 2, borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: Colors.divider },
  marks: { alignItems: 'flex-end', gap: 4 },
});
