import type { ReactNode } from 'react';

import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';

import { PaneScroll } from './PaneScroll';

type BlockListGateProps = { blocks: ReturnType<typeof useBlockedUserIds>; pane: string; children: ReactNode };

/** Keeps blocked people from appearing while the viewer's block list loads. */
export function BlockListGate({ blocks, pane, children }: BlockListGateProps) {
  const { t } = useAppTranslation();
  if (blocks.isVerified) return children;

  return (
    <PaneScroll testID={`event-room-${pane}-block-filter-state`}>
      {blocks.isLoading ? (
        <LoadingState variant="spinner" label={t('common.loading')} />
      ) : (
        <InlineError message={t('errors.couldNotLoad')} onRetry={() => void blocks.refresh()} />
      )}
    </PaneScroll>
  );
}
