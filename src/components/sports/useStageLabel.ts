import { useAppTranslation } from '@i18n/useAppTranslation';

import { isKeyOf } from '@/core/values/read';

const NUMBERED_STAGE = /^(Week|Preseason) (\d+)$/;
/** The stages in the World Cup's built-in schedule. */
const NAMED_STAGES = {
  'Group stage': 'matchHub.stages.group',
  'Round of 32': 'matchHub.stages.roundOf32',
  'Round of 16': 'matchHub.stages.roundOf16',
  Quarterfinal: 'matchHub.stages.quarterfinal',
  Semifinal: 'matchHub.stages.semifinal',
  'Third place': 'matchHub.stages.thirdPlace',
  Final: 'matchHub.stages.final',
} as const;

export function useStageLabel() {
  const { t } = useAppTranslation();
  return (stage: string | null | undefined) => {
    if (isKeyOf(NAMED_STAGES, stage)) return t(NAMED_STAGES[stage]);
    const [, kind, week] = NUMBERED_STAGE.exec(stage ?? '') ?? [];
    if (!week) return stage;
    return t(kind === 'Week' ? 'sportsGame.week' : 'sportsGame.preseasonWeek', { week });
  };
}
