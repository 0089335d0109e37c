import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Spacing } from '@design/tokens/spacing';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentComposer } from '@/components/comments/CommentComposer';
import { CommentList } from '@/components/comments/CommentList';
import { trimToNull } from '@/core/text/trim';
import { resolvePulsePostContextLabel } from '@/domain/pulse/postContext';
import { resolvePulsePostContextTarget } from '@/domain/pulse/postTargets';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';
import { useCommentThread } from '@/hooks/comments/useCommentThread';
import { useCardEngagement } from '@/hooks/social/useCardEngagement';
import { navigateToPulsePostContext } from '@/services/pulse/navigation/postNavigation';

import { PULSE_PANEL } from '../parts/panelStyle';
import { PulseSectionHeader } from '../parts/PulseSectionHeader';
import { PulseSocialRow } from '../parts/PulseSocialRow';
import { PulsePostByline } from './PulsePostByline';
import { PulsePostContextRow } from './PulsePostContextRow';
import { PulsePostPicture } from './PulsePostPicture';

export function PulsePostThread({ post }: { post: PulsePost }) {
  const { t } = useAppTranslation();
  const { bottom } = useSafeAreaInsets();
  const thread = useCommentThread('pulse_post', post.id);

  return (
    <>
      <CommentList
        thread={thread}
        header={<WholePost post={post} />}
        emptyTitle={t('pulse.postDetail.noCommentsTitle')}
        emptyBody={t('pulse.postDetail.noCommentsBody')}
      />
      <CommentComposer thread={thread} placeholder={t('pulse.postDetail.placeholder')} bottomInset={bottom} />
    </>
  );
}

function WholePost({ post }: { post: PulsePost }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const engagement = useCardEngagement('pulse_post', post.id, post);
  const team = resolveWorldCupTeam(post.teamCode);
  const label = translateKnownCopy(resolvePulsePostContextLabel(post) ?? '', t);

  const context = resolvePulsePostContextTarget(post) ? (
    <PulsePostContextRow label={label} onPress={() => navigateToPulsePostContext(router, post)} />
  ) : (
    <Badge tone="neutral" label={label} style={styles.chip} />
  );

  return (
    <View style={styles.header}>
      <View style={styles.card}>
        <PulsePostByline post={post} />
        {post.title ? <Text variant="sectionHeading">{post.title}</Text> : null}
        <Text variant="body" selectable>
          {trimToNull(post.bodyText) ?? post.activityText}
        </Text>
        <PulsePostPicture post={post} height={220} />
        {label ? context : null}
        {team && (
          <Badge
            tone="neutral"
            label={`${team.flagEmoji} ${localizeTeamName(team.label, t)}`}
            style={styles.chip}
          />
        )}
        <PulseSocialRow {...engagement} subject="post" />
      </View>
      <PulseSectionHeader title={t('pulse.postDetail.comments')} />
    </View>
  );
}

const sheet = StyleSheet.create({
  header: { gap: 20, paddingHorizontal: Spacing.screenPadding, paddingBottom: 4 },
  card: { ...PULSE_PANEL, gap: 10, padding: 14, paddingBottom: 6 },
  chip: { alignSelf: 'flex-start' },
});
