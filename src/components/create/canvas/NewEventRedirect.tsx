import { Redirect } from 'expo-router';
import { useEffect, useState } from 'react';

import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

export function NewEventRedirect() {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    const { hydrate, beginCreateCanvas } = useCreateFlowStore.getState();
    void hydrate().then(() => {
      beginCreateCanvas('CREATE_NEW');
      setReady(true);
    });
  }, []);
  return isReady && <Redirect href="/create/event-canvas" />;
}
