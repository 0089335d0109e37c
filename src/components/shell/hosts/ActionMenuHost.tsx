import { useEffect, useRef, useState } from 'react';
import { Platform, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { OnTopOverlay } from '@design/overlays/overlayTurns';
import { ListRow } from '@design/surfaces/ListRow';

import {
  type ActionMenuButton,
  dismissActionMenu,
  useActionMenuStore,
} from '@/stores/shell/useActionMenuStore';

export function ActionMenuHost() {
  const request = useActionMenuStore((state) => state.request);
  // Keep showing the menu while the sheet slides away.
  const [menu, setMenu] = useState(request);
  const [count, setCount] = useState(0);
  if (request && request !== menu) {
    setMenu(request);
    setCount(count + 1);
  }
  const chosen = useRef<ActionMenuButton>(undefined);

  useEffect(() => dismissActionMenu, []);
  if (!menu) return null;

  const cancel = menu.buttons.find((button) => button.style === 'cancel');
  const options = menu.buttons.filter((button) => button !== cancel);

  // On a phone, run the choice only after the sheet has closed. It often opens a system picker, which iOS refuses while a
  // sheet is closing. In a browser, run it at once. Safari lets a page copy a text or open a window only during the press.
  function choose(button: ActionMenuButton | undefined) {
    dismissActionMenu();
    if (Platform.OS === 'web') button?.onPress?.();
    else chosen.current = button;
  }

  function runChoice() {
    const button = chosen.current;
    chosen.current = undefined;
    setMenu(null);
    button?.onPress?.();
  }

  return (
    <OnTopOverlay>
      <BottomSheet
        // In a browser, a choice may open the next menu at once. A new sheet gets the focus, and is announced.
        key={count}
        visible={request !== null}
        title={menu.title}
        subtitle={menu.message}
        onClose={() => choose(cancel)}
        onClosed={runChoice}
        footer={
          cancel && (
            <OvActionButton
              tone="secondary"
              label={cancel.text}
              onPress={() => choose(cancel)}
              testID="action-menu-cancel"
            />
          )
        }
        testID="action-menu-sheet"
      >
        <View testID="action-menu-options-scroll">
          {options.map((option, index) => (
            <ListRow
              key={index}
              title={option.text}
              destructive={option.style === 'destructive'}
              trailing={false}
              onPress={() => choose(option)}
              testID={`action-menu-option-${index}`}
            />
          ))}
        </View>
      </BottomSheet>
    </OnTopOverlay>
  );
}
