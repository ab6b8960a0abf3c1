/*
 * Draws one health record as a card with a delete button. The name, body and other lines come from
 * the record and from the info that its kind's engine made of it, and a line without a value is
 * left out. The same pieces are joined by recordTitle into one text, which labels the delete
 * button so that similar records can be told apart.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { PhrRecord } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { PhrRecordInfo } from '#/phr/shared/PhrRecordEngines';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = {
  record: PhrRecord;
  info: PhrRecordInfo;
  /** The relative who has or had the disease. */
  relation?: string;
  /**
   * The row only reports the press; asking and deleting are up to the caller.
   */
  onDelete: () => void;
};

/** One record of a list: its name, what is known of it, and the way to delete it. */
export function RecordRow({ record, info, relation, onDelete }: Props) {
  const name = recordName(record, info);
  const { subTitle, description } = info;
  const body = bodyText(info);
  // For some kinds the description is the note itself, as with a drug noted "Daily". It is then
  // shown once, as the note, and not again beside the location icon.
  return (
    <View style={styles.card}>
      <View style={styles.lines}>
        <Text style={styles.name}>{name}</Text>
        {body ? <Text style={styles.body}>{body}</Text> : null}
        {subTitle ? <IconLine icon="ic_calendar_reminder">{subTitle}</IconLine> : null}
        {relation ? <Text style={styles.line}>{`${t('phr_relationType')} : ${relation}`}</Text> : null}
        {record.note ? <Text style={styles.line}>{record.note}</Text> : null}
        {description && description !== record.note ? (
          <IconLine icon="ic_reskinLocation">{description}</IconLine>
        ) : null}
      </View>
      <IconButton
        icon="ic_delete_reskin"
        label={`${t('delete')}, ${recordTitle({ record, info, relation })}`}
        onPress={onDelete}
      />
    </View>
  );
}

/**
 * Each line that begins with a digit from 0 to 9 is kept left to right, so that in Arabic the unit
 * of "80 µg" stays after its figure. A line such as "low" is left alone.
 */
const bodyText = ({ body }: PhrRecordInfo) => body?.replace(/^\d.*$/gm, leftToRight);

/** The record by more than its name, which many results of one test share. */
export function recordTitle({ record, info, relation }: Pick<Props, 'record' | 'info' | 'relation'>): string {
  // Missing parts are dropped before joining, so no stray commas appear: a result without a
  // relation reads "Iron, low, 2026-01-02".
  return [recordName(record, info), bodyText(info), relation, info.subTitle].filter(Boolean).join(', ');
}

/** Drugs and lab tests have names in both languages. A record whose entry is gone keeps the name it was given. */
function recordName({ name, lab }: PhrRecord, info: PhrRecordInfo): string {
  // In a right-to-left language the engine's name is used. Otherwise the English name comes first,
  // then the lab's, then the engine's name after all, so a drug with both names reads "Drug" in
  // English. Empty strings are passed over like missing values.
  const inLanguage = isRTL() ? info.name : info.name_en || lab?.name || info.name;
  return inLanguage || name || '';
}

/**
 * The text takes the width left beside the icon, so a long one wraps there.
 */
function IconLine({ icon, children }: { icon: IconName; children: ReactNode }) {
  return (
    <View style={styles.iconLine}>
      <QVImage source={icon} tintColor={themeValue('$gray3')} style={styles.icon} />
      <Text style={[styles.line, styles.besideIcon]}>{children}</Text>
    </View>
  );
}

const styles = createStyles({
  card: {
    ...cardFrame,
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingStart: 16,
    paddingVertical: 6,
  },
  lines: { flex: 1, gap: 4, paddingVertical: 8 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28 },
  body: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  iconLine: { flexDirection: 'row', gap: 8 },
  icon: { width: 16, height: 16, marginTop: 4 },
  line: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  besideIcon: { flex: 1 },
});
