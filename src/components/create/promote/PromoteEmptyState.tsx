import { View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { EmptyState } from '@design/states/EmptyState';
import { CREATE_PROMOTE_COPY } from '@i18n/copy/create';

import type { GeneralCreateActionId } from '@/domain/create/createActions';
import { useStartGeneralCreate } from '@/hooks/create/useStartGeneralCreate';

const WAYS = [
  { id: 'create_event', copy: 'createEventCta', testID: 'create-promote-cta-create-event' },
  { id: 'go_live', copy: 'goLiveCta', testID: 'create-promote-cta-go-live' },
  { id: 'post_update', copy: 'postUpdateCta', testID: 'create-promote-cta-post-update' },
  { id: 'story_clip', copy: 'uploadClipCta', testID: 'create-promote-cta-upload-clip' },
] as const satisfies readonly {
  id: GeneralCreateActionId;
  copy: keyof typeof CREATE_PROMOTE_COPY;
  testID: string;
}[];

export function PromoteEmptyState() {
  const startCreate = useStartGeneralCreate();
  return (
    <View style={{ gap: 12 }} testID="create-promote-empty-state">
      <EmptyState
        variant="card"
        icon="rocket-outline"
        title={CREATE_PROMOTE_COPY.emptyTitle}
        body={CREATE_PROMOTE_COPY.emptyBody}
      />
      {WAYS.map(({ id, copy, testID }) => (
        <OvActionButton
          key={id}
          tone="secondary"
          label={CREATE_PROMOTE_COPY[copy]}
          onPress={() => startCreate(id)}
          testID={testID}
        />
      ))}
    </View>
  );
}
