import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Divider } from '@design/surfaces/Divider';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';

import { PULSE_PANEL } from '../parts/panelStyle';
import { PulseSectionHeader } from '../parts/PulseSectionHeader';

type Link = { label: string; onPress: () => void };

interface PulseTabEmptyPanelProps {
  eyebrow: string;
  title: string;
  reason: string;
  prompt: string;
  link?: Link;
  discover?: { sectionTitle: string; eyebrow: string; title: string; body: string; link: Link };
}

export function PulseTabEmptyPanel({
  eyebrow,
  title,
  reason,
  prompt,
  link,
  discover,
}: PulseTabEmptyPanelProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.panel} testID="pulse-empty-panel">
      <View style={styles.card}>
        <OvEyebrow>{eyebrow}</OvEyebrow>
        <Text variant="photoTitle">{title}</Text>
        <Text variant="body" color="v3TextSecondary">
          {reason}
        </Text>
        <Divider style={styles.divider} />
        <Text variant="supporting" color="v3TextSecondary">
          {prompt}
        </Text>
        {link && <LinkAction {...link} />}
      </View>
      {discover && (
        <>
          <PulseSectionHeader title={discover.sectionTitle} />
          <View style={styles.card}>
            <OvEyebrow>{discover.eyebrow}</OvEyebrow>
            <Text variant="sectionHeading" style={styles.discoverTitle}>
              {discover.title}
            </Text>
            <Text variant="supporting" color="v3TextSecondary">
              {discover.body}
            </Text>
            <LinkAction {...discover.link} />
          </View>
        </>
      )}
    </View>
  );
}

function LinkAction({ label, onPress }: Link) {
  const styles = useEditionStyles(sheet);
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={styles.link}
    >
      <Text variant="button" color="v3Accent">
        {label}
      </Text>
      <Text variant="button" color="v3Accent" aria-hidden>
        ↗
      </Text>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  panel: { gap: 12, marginTop: 8 },
  card: { ...PULSE_PANEL, gap: 8, padding: 18 },
  divider: { marginVertical: 6 },
  discoverTitle: { fontSize: 19, lineHeight: 25 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    marginTop: -6,
    marginBottom: -12,
  },
});
