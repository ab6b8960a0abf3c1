/*
 * Draws the dashed box that opens the file reader and passes the picked file to its parent. It
 * keeps nothing itself: the parent decides where the file goes, which is a ChosenFiles list both
 * in the share section and in the reply form.
 */
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { type PickedFile, useFileReader } from '#/ui/attachments/attachments';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  icon?: IconName;
  label?: string;
  /** What the file is for. */
  subject: string;
  onSelectFile: (file: PickedFile) => void;
};

/** The box that takes a photo or a document. */
export function QVFilesChooser({ icon = 'ic_attachments3', label, subject, onSelectFile }: Props) {
  // A picked file can carry its place as path or uri and its kind as mime or type. The first of
  // each pair wins, and both end up under uri and type, the names that the upload reads. With path
  // a and uri b, the parent gets uri a.
  const openFileReader = useFileReader(
    (file) => onSelectFile({ ...file, uri: file.path ?? file.uri, type: file.mime ?? file.type }),
    subject,
  );
  return (
    <Pressable
      testID="choose_file"
      onPress={() => openFileReader({ enablePDF: true })}
      style={({ pressed }) => [styles.box, pressed && styles.pressed]}
    >
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
      <Text style={styles.label}>{label ?? t('clickToUpload')}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  box: {
    minHeight: 70,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderRadius: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  pressed: { opacity: 0.6 },
  label: { flexShrink: 1, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
});
