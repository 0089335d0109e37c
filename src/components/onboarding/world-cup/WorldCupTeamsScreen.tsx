/*
 * Lets a member pick a primary World Cup team and follow others during onboarding. The chips set
 * the primary team, the rows below toggle followed teams, and both lists draw on the same sorted
 * teams. The number of different teams picked then decides, when Continue is pressed, whether
 * World Cup mode is switched on.
 */
import { AuthButton } from '@design/buttons/AuthButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { useResponsive } from '@design/layout/useResponsive';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { formatWorldCupSupporterScenesLabel, WORLD_CUP_COPY } from '@i18n/copy/worldCup';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ScenePicture } from '@/components/auth/frame/ScenePicture';
import { FollowButton } from '@/components/social/FollowButton';
import { trackWorldCupModeAdopted } from '@/core/analytics/events';
import { getCollator } from '@/core/time/formatters';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { resolveOnboardingHeroImageSource } from '@/domain/imagery/sources/surfaceImageSources';
import type { OnboardingTeam } from '@/domain/onboarding/onboardingState';
import { resolveWorldCupTeamsContinueRoute } from '@/domain/onboarding/onboardingSteps';
import { worldCupTeams } from '@/domain/onboarding/teamCatalog';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 10;

export function WorldCupTeamsScreen() {
  const { t, language } = useAppTranslation();
  const { rh } = useResponsive();
  // Decides where the follow buttons get their state from: without a member id, it is taken from
  // the onboarding answers.
  const memberId = useConfirmedMemberId();
  const { state, goBack, goOn, ...answers } = useOnboardingFlow(STEP, '/(onboarding)/world-cup-mode');
  const { primaryTeam, followedTeams } = state;
  // A team can be both primary and followed but counts once. With BRA as primary and BRA and ARG
  // followed, the list holds three entries and the count is 2; with no primary and nothing
  // followed it is 0.
  const pickCount = uniqueBy([primaryTeam, ...followedTeams].filter(isPresent), ({ code }) => code).length;
  const copy = WORLD_CUP_COPY.onboarding;

  const nameOf = (team: OnboardingTeam) => translateKnownCopy(team.label, t);
  // Dropping empty parts before joining means a team without a flag gets no leading space.
  const formatTeam = (team: OnboardingTeam) => [team.flagEmoji, nameOf(team)].filter(Boolean).join(' ');
  // Copied first because sort works in place and would reorder the imported catalogue. The
  // translated names are compared with the language's own collator, so the order can change with
  // the language.
  const teams = [...worldCupTeams].sort((a, b) => getCollator(language).compare(nameOf(a), nameOf(b)));

  // Continue passes pickCount > 0, so continuing without a team turns the mode off, just as Skip
  // does. Skip turns it off even if teams were picked, and leaves those picks in state. Both take
  // the same route.
  function leave(isModeOn: boolean) {
    answers.setWorldCupModeEnabled(isModeOn);
    // Adoption is reported only when the mode goes on, with the count of distinct teams.
    if (isModeOn) trackWorldCupModeAdopted(pickCount);
    goOn(resolveWorldCupTeamsContinueRoute());
  }

  function renderFollowRow(team: OnboardingTeam) {
    // Compared by code, which is also the row's key and the follow button's subject.
    const isFollowed = followedTeams.some(({ code }) => code === team.code);
    // The answers offer a toggle and not a setter, so the callback acts only when the reported
    // state differs from the stored one. If the button reports true for a team already in
    // followedTeams, nothing happens; without that test, the team would be removed.
    const button = (
      <FollowButton
        compact
        allowGuestLocalToggle
        subjectType="team"
        subjectKey={team.code}
        displayName={team.label}
        followingOverride={memberId ? undefined : isFollowed}
        onFollowStateChange={(isFollowing) => isFollowing !== isFollowed && answers.toggleFollowedTeam(team)}
        testID={`follow-team-${team.code}`}
      />
    );
    return <ListRow key={team.code} title={formatTeam(team)} action={button} />;
  }

  return (
    <OnboardingScrollScreen
      progress={{
        title: t('onboarding.step.teams'),
        step: STEP,
        accentColor: Colors.createPurpleLight,
        onBack: goBack,
        onSkip: () => leave(false),
      }}
      hero={
        <ScenePicture
          source={resolveOnboardingHeroImageSource({ heroKey: 'crowdEnergy' })}
          style={{ minHeight: rh(15, 112, 140) }}
        >
          <Text variant="cardTitle">
            {formatWorldCupSupporterScenesLabel(primaryTeam && nameOf(primaryTeam))}
          </Text>
        </ScenePicture>
      }
      title={copy.teamsTitle}
      scrollTestID="onboarding-world-cup-teams-scroll"
      footer={<AuthButton label={t('common.continue')} onPress={() => leave(pickCount > 0)} />}
    >
      <ChipGroup
        title={copy.primaryTeamSection}
        choices={teams.map((team) => ({ value: team.code, label: formatTeam(team), team }))}
        value={primaryTeam?.code}
        onChange={(_, { team }) => answers.setPrimaryTeam(team)}
      />
      <ListGroup title={copy.alsoFollowingSection}>{teams.map(renderFollowRow)}</ListGroup>
    </OnboardingScrollScreen>
  );
}
