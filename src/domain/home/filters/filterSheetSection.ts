/**
 * Describes one section of the filter sheet as plain data, with its options, selected keys and
 * toggle callback.
 */
export interface FilterSheetOption {
  key: string;
  label: string;
}

export interface FilterSheetSection {
  key: string;
  title: string;
  mode: 'segmented' | 'chips';
  options: readonly FilterSheetOption[];
  moreOptions?: readonly FilterSheetOption[];
  moreLabel?: string;
  selectedKeys: readonly string[];
  onToggle: (key: string) => void;
}
