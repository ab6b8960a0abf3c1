/*
 * Lays out a scrolling page of alarms: a title with the edit switch, the rows given as children,
 * and the row that adds one. It holds no edit state itself. The switch reports the opposite of
 * `isEditing`, and the caller has to pass the new value back to this list and to its rows. On
 * mounting it asks once for the permission to ring.
 */
import { type ReactNode, useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { permissions } from '#/platform/permissions';
import { AddRow } from '#/ui/buttons/AddRow';
import { TextButton } from '#/ui/buttons/TextButton';
import { Text } from '#/ui/text/Text';

type Props = {
  title: string;
  /**
   * Also chooses the switch's label: cancel while editing, modify otherwise.
   */
  isEditing: boolean;
  onEditing: (isEditing: boolean) => void;
  addLabel: string;
  onAdd: () => void;
  children: ReactNode;
};

/** One person's alarms of one kind, between the switch of the edit mode and the way to add another. */
export function AlarmList({ title, isEditing, onEditing, addLabel, onAdd, children }: Props) {
  // Added to the fixed 24, so the add button can be scrolled clear of the system's bar: an inset
  // of 34 gives 58.
  const { bottom } = useSafeAreaInsets();
  // They may have been set on another phone.
  useEffect(() => void permissions.ask('alarms'), []);
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <TextButton
          label={t(isEditing ? 'cancel' : 'modify')}
          onPress={() => onEditing(!isEditing)}
          style={styles.pill}
        />
      </View>
      <View style={styles.rows}>{children}</View>
      <AddRow label={addLabel} onPress={onAdd} />
    </ScrollView>
  );
}

const styles = createStyles({
  content: { padding: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  pill: { minHeight: 44, paddingHorizontal: 20, borderWidth: 1, borderColor: '$gray6', borderRadius: 22 },
  rows: { marginVertical: 12 },
});
