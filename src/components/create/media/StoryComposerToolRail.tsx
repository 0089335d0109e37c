import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

type StoryComposerTool = 'text' | 'sticker';

const TOOLS = [
  { tool: 'text', icon: 'text-outline', label: 'create.cameraComposer.toolText' },
  { tool: 'sticker', icon: 'happy-outline', label: 'create.cameraComposer.toolSticker' },
] as const;

interface StoryComposerToolRailProps {
  activeTool: StoryComposerTool | null;
  disabled: boolean;
  onToolPress: (tool: StoryComposerTool) => void;
}

export function StoryComposerToolRail({ activeTool, disabled, onToolPress }: StoryComposerToolRailProps) {
  const { t } = useAppTranslation();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.rail, { top: Math.max(top + 72, 120) }]} testID="story-composer-tool-rail">
      {TOOLS.map(({ tool, icon, label }) => (
        <IconButton
          key={tool}
          icon={icon}
          variant={tool === activeTool ? 'accent' : 'photo'}
          selected={tool === activeTool}
          disabled={disabled}
          accessibilityLabel={t(label)}
          onPress={() => onToolPress(tool)}
          testID={`story-composer-tool-${tool}`}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ rail: { position: 'absolute', right: 12, gap: 14 } });
