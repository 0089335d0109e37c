import { ChoiceField } from '@design/forms/ChoiceField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateDraft } from '@/domain/create/createDraft';
import { resolveCreateTeamOptions } from '@/domain/create/worldCup/hostCityChoice';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { useWorldCupTeamPreferences } from '@/hooks/sports/useWorldCupTeamPreferences';

interface TeamFieldProps {
  teamCode: string | undefined;
  hint?: string;
  onChange: (patch: Partial<CreateDraft>) => void;
}

const NONE = 'none';

export function TeamField({ teamCode, hint, onChange }: TeamFieldProps) {
  const { t } = useAppTranslation();
  const { nationalTeams } = useWorldCupTeamPreferences();
  const teams = resolveCreateTeamOptions(nationalTeams.map(({ code }) => code));
  return (
    <ChoiceField
      label={t('create.worldCupScene.team')}
      icon="flag-outline"
      hint={hint}
      placeholder={t('create.worldCupScene.anyTeam')}
      choices={[
        { value: NONE, label: t('create.worldCupScene.anyTeam') },
        ...teams.map(({ code, label, flagEmoji }) => ({
          value: code,
          label: `${flagEmoji} ${localizeTeamName(label, t)}`,
          testID: `world-cup-team-${code}`,
        })),
      ]}
      value={teamCode}
      onChange={(code) => onChange({ worldCupTeamCode: code === NONE ? undefined : code })}
      testID="world-cup-team"
    />
  );
}
