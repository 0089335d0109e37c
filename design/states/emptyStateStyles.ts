import { StyleSheet } from 'react-native';

import { AMBIENT_GLOW_DIAMETER } from '../surfaces/V6AmbientGlow';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';
import { TypeScale } from '../tokens/typography';

const centered = { alignItems: 'center', justifyContent: 'center' } as const;
const panel = { borderWidth: 1, borderColor: Colors.v3PanelBorder, backgroundColor: Colors.v3Panel };
const action = { ...centered, alignSelf: 'stretch', paddingVertical: 10, paddingHorizontal: 16 } as const;

const smallActions = {
  primary: { ...action, minHeight: 44, marginTop: 12, borderRadius: 16, backgroundColor: Colors.v3Accent },
  primaryLabel: { ...TypeScale.button, fontWeight: '800', color: Colors.v3OnAccent },
  secondary: {
    ...action,
    ...panel,
    minHeight: 44,
    marginTop: 8,
    borderRadius: 16,
    backgroundColor: Colors.v3Control,
  },
  secondaryLabel: { ...TypeScale.button, color: Colors.v3Text },
} as const;

const largeActions = {
  primary: { ...action, minHeight: 52, marginTop: 22, borderRadius: 15, backgroundColor: Colors.v3Accent },
  primaryLabel: { ...TypeScale.action, color: Colors.v3OnAccent },
  secondary: { ...action, ...panel, minHeight: 52, marginTop: 4, borderRadius: 15 },
  secondaryLabel: { ...TypeScale.action, color: Colors.v3Text },
} as const;

export const EMPTY_STATE_VARIANTS = {
  plain: StyleSheet.create({
    ...smallActions,
    frame: { alignItems: 'center', gap: 6, paddingVertical: 28 },
    title: { ...TypeScale.cardTitle, alignSelf: 'stretch', textAlign: 'center' },
    body: { ...TypeScale.body, maxWidth: 320, textAlign: 'center' },
  }),
  scene: StyleSheet.create({
    ...largeActions,
    secondaryLabel: { ...largeActions.secondaryLabel, color: Colors.v3Accent },
    frame: { alignItems: 'center', gap: 10, paddingVertical: 24 },
    title: { ...TypeScale.screenTitle, textAlign: 'center' },
    body: { ...TypeScale.supporting, maxWidth: 320, textAlign: 'center' },
  }),
  card: StyleSheet.create({
    ...largeActions,
    frame: { ...panel, alignSelf: 'stretch', gap: 8, marginTop: 8, padding: 17, borderRadius: 19 },
    title: { ...TypeScale.cardTitle, fontSize: 21, lineHeight: 27 },
    body: { ...TypeScale.supporting, fontSize: 15, lineHeight: 21 },
  }),
  v6: StyleSheet.create({
    ...smallActions,
    primary: { ...smallActions.primary, minHeight: 48, marginTop: 10, borderRadius: Spacing.pillRadius },
    frame: {
      alignSelf: 'stretch',
      overflow: 'hidden',
      gap: Spacing.formGap,
      padding: Spacing.screenPadding + Spacing.pillGap,
      backgroundColor: Colors.v3Canvas,
    },
    title: { ...TypeScale.display, fontSize: 22, lineHeight: 28 },
    body: { ...TypeScale.supporting, fontSize: 12, lineHeight: 18 },
  }),
};

export const emptyStateParts = StyleSheet.create({
  halo: { ...centered, ...panel, width: 190, height: 190, marginBottom: 18, borderRadius: 95 },
  haloCore: {
    ...centered,
    ...panel,
    width: 96,
    height: 96,
    borderRadius: 48,
    backgroundColor: Colors.v3Canvas,
  },
  cardIcon: { marginBottom: 6 },
  glow: { top: 20, right: -87, width: AMBIENT_GLOW_DIAMETER },
  subtitle: { fontSize: 13.5 },
  detail: { ...panel, gap: 5, padding: 16, borderRadius: 18 },
  detailTitle: { lineHeight: 22 },
  notice: { padding: 10, borderRadius: 14, backgroundColor: Colors.v3Control },
  actionLabel: { textAlign: 'center' },
});
