/*
 * Draws one alarm's row: an icon box at the start and the caller's content after it. In edit mode
 * the box turns into a delete button that calls `onDelete` straight away, so any question
 * beforehand is the caller's to ask.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';

type Props = {
  /** What a screen reader says is deleted. */
  name: string;
  editMode: boolean;
  /**
   * The last row of the list, which goes without the dividing line below it.
   */
  isLatest: boolean;
  onDelete: () => void;
  children: ReactNode;
};

/** A row of an `AlarmList`. In edit mode its icon deletes it. */
export function AlarmRow({ name, editMode, isLatest, onDelete, children }: Props) {
  const tintColor = themeValue('$iconColor');
  return (
    <View style={[styles.row, !isLatest && styles.divided]}>
      {editMode ? (
        <IconButton
          icon="ic_delete_reskin"
          label={`${t('delete')} ${name}`}
          size={24}
          tintColor={tintColor}
          onPress={onDelete}
          style={styles.box}
        />
      ) : (
        <View style={styles.box}>
          <QVImage source="ic_drugs_section" tintColor={tintColor} style={{ size: 24 }} />
        </View>
      )}
      {children}
    </View>
  );
}

/**
 * The box measures 48 by 48 in both modes, so the content beside it doesn't move when editing
 * starts or ends.
 */
const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  divided: { borderBottomWidth: 1, borderColor: '$gray6' },
  box: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$componentBackground',
  },
});
