import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface StepIndicatorProps {
  currentStep: number;
  totalSteps: number;
}

export function StepIndicator({ currentStep, totalSteps }: StepIndicatorProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const text = t('create.stepIndicator.label', { current: currentStep, total: totalSteps });
  return (
    <View
      accessible
      role="progressbar"
      aria-label={text}
      aria-valuemin={1}
      aria-valuemax={totalSteps}
      aria-valuenow={currentStep}
      style={styles.row}
      testID="create-step-indicator"
    >
      {Array.from({ length: totalSteps }, (_, index) => (
        <View
          key={index}
          style={[
            styles.dot,
            index + 1 < currentStep && styles.done,
            index + 1 === currentStep && styles.current,
          ]}
        />
      ))}
      <Text variant="metadata" color="v3TextMuted">
        {text}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Colors.v3PanelBorder },
  done: { backgroundColor: Colors.v3Accent, opacity: 0.55 },
  current: { width: 18, backgroundColor: Colors.v3Accent },
});
