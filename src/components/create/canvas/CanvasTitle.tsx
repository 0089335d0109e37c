import type { Ref } from 'react';
import { Platform, StyleSheet, TextInput, View } from 'react-native';

import { ChipGroup } from '@design/choices/ChipGroup';
import { useResponsive } from '@design/layout/useResponsive';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateDraft } from '@/domain/create/createDraft';
import { MAX_TITLE_LENGTH } from '@/domain/create/publishReadiness';
import { CREATE_TITLE_STYLE_OPTIONS, normalizeCreateTitleStyleId } from '@/domain/create/titleStyles';

import { buildTitleTextStyle } from '../titleTextStyle';

/** Estimated widths in points, for counting the title's lines. `MARGINS` is the left and the right margin together. */
const LETTER_WIDTH = 16;
const MARGINS = 32;

interface CanvasTitleProps {
  fieldRef: Ref<TextInput>;
  draft: CreateDraft;
  isInvalid: boolean;
  onChange: (patch: Partial<CreateDraft>) => void;
}

export function CanvasTitle({ fieldRef, draft, isInvalid, onChange }: CanvasTitleProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const { width } = useResponsive();
  const placeholder = t('create.canvas.titlePlaceholder');
  const shown = draft.title || placeholder;
  const lineLength = Math.floor((width - MARGINS) / LETTER_WIDTH);
  const styleId = normalizeCreateTitleStyleId(draft.titleStyleId);

  return (
    <View style={styles.heading}>
      <TextInput
        ref={fieldRef}
        accessibilityLabel={t('create.canvas.titleLabel')}
        aria-invalid={isInvalid}
        placeholder={placeholder}
        placeholderTextColor={colors.v3TextMuted}
        value={draft.title}
        onChangeText={(title) => onChange({ title: title.replaceAll('\n', ' ') })}
        maxLength={MAX_TITLE_LENGTH}
        multiline
        submitBehavior="blurAndSubmit"
        // On phones, the field grows by itself, and this would be its limit.
        numberOfLines={Platform.OS === 'web' ? Math.ceil((shown.length + 1) / lineLength) : undefined}
        style={[styles.title, buildTitleTextStyle(styleId)]}
        testID="event-canvas-title"
      />
      <ChipGroup
        compact
        label={t('create.canvas.titleStyle')}
        choices={CREATE_TITLE_STYLE_OPTIONS.map(({ id }) => ({
          value: id,
          label: t(`create.titleStyles.${id}`),
        }))}
        value={styleId}
        onChange={(titleStyleId) => onChange({ titleStyleId })}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  heading: { gap: 10 },
  title: { minHeight: 48, padding: 0, color: Colors.v3Text, outlineWidth: 0, verticalAlign: 'top' },
});
