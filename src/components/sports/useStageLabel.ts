import { useAppTranslation } from '@i18n/useAppTranslation';

const NUMBERED_STAGE = /^(Week|Preseason) (\d+)$/;

/** Words a stage that a league only numbers, such as "Week 3". A named one stays as it is. */
export function useStageLabel() {
  const { t } = useAppTranslation();
  return (stage: string | null | undefined) => {
    const [, kind, week] = NUMBERED_STAGE.exec(stage ?? '') ?? [];
    if (!week) return stage;
    return t(kind === 'Week' ? 'sportsGame.week' : 'sportsGame.preseasonWeek', { week });
  };
}
