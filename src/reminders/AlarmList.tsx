import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { AddRow } from '#/ui/buttons/AddRow';
import { TextButton } from '#/ui/buttons/TextButton';
import { noteMove } from '#/ui/buttons/underFinger';
import { useAskToRing } from '#/ui/overlays/askToRing';
import { Text } from '#/ui/text/Text';

type Props = {
  title: string;
  /** What a phone says that will not ring for them. */
  silence?: TextKey;
  isEditing: boolean;
  onEditing: (isEditing: boolean) => void;
  addLabel: string;
  onAdd: () => void;
  /** The hour of the last one that is due. Whoever has left the page scrolled down would take what stands there for it. */
  due?: number;
  children: ReactNode;
};

/** One person's alarms of one kind, between the switch of the edit mode and the way to add another. */
export function AlarmList(props: Props) {
  const { title, silence, isEditing, onEditing, addLabel, onAdd, due, children } = props;
  const { bottom } = useSafeAreaInsets();
  const page = useRef<ScrollView>(null);
  useAskToRing(silence);
  const lastDue = useRef(0);
  useEffect(() => {
    // An answer leaves an earlier one, and moves nothing.
    if (Number(due) > lastDue.current) {
      page.current?.scrollTo({ y: 0 });
      noteMove();
    }
    lastDue.current = Math.max(lastDue.current, due ?? 0);
  }, [due]);
  return (
    <ScrollView ref={page} contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <TextButton
          label={t(isEditing ? 'done' : 'modify')}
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
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  title: { growsFrom: 90, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  pill: { minHeight: 44, paddingHorizontal: 20, borderWidth: 1, borderColor: '$gray6', borderRadius: 22 },
  rows: { marginVertical: 12 },
});
