/*
 * Draws one timeline entry: its date, a box whose content depends on the entry's type and, for a
 * lab request, a heading and a button to reply. Content picks the layout, turning medications and
 * tests into the same Entries rows, notes into text or a video visit, and other types into their
 * attachments. The card sends nothing; the reply is left to onReply.
 */
import { View } from 'react-native';
import { type TimelineItem, type TimelineMedication, TimelineType } from '#/core/records/clinics';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { openLink } from '#/directory/openLink';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { renderDateAndTime } from '#/ui/frame/renderDateAndTime';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { AttachmentRows } from './AttachmentRows';

type Props = { item: TimelineItem; navigation: Navigation; onReply: () => void };

/** One entry of a clinic's timeline. */
export function QVVisitDetailsCard({ item, navigation, onReply }: Props) {
  // The type id is made a number before the strict comparison, so the text 7 and the number 7 are
  // treated alike. Content does the same.
  const isLabRequest = Number(item.time_line_item_type_id) === TimelineType.labs;
  return (
    <View style={styles.card}>
      {isLabRequest && (
        <Text accessibilityRole="header" style={styles.strong}>
          {t('clinic_page_x9')}
        </Text>
      )}
      {renderDateAndTime(item.submitted_at)}
      <View style={styles.box}>
        <Content item={item} navigation={navigation} />
      </View>
      {isLabRequest && (
        <QVButton
          secondary
          oldStyle
          label={t('labFollowupCTA')}
          onPress={onReply}
          containerStyle={styles.reply}
          labelStyle={styles.replyLabel}
        />
      )}
    </View>
  );
}

function Content({ item, navigation }: Omit<Props, 'onReply'>) {
  const { relativeModel: model, patientMedications, attachments } = item;
  // Built ahead of the switch because two branches use it: a written note, under its text, and the
  // default, by itself.
  const files = <AttachmentRows attachments={attachments} navigation={navigation} />;

  switch (Number(item.time_line_item_type_id)) {
    case TimelineType.medications:
      return <Entries icon="ic_drug" entries={patientMedications?.map(drugEntry)} />;
    case TimelineType.labs: {
      // For lab requests the related model is a list of tests. Anything else counts as no tests,
      // so map has an array to work on.
      const tests = Array.isArray(model) ? model : [];
      return <Entries icon="ic_lab" entries={tests.map((test) => ({ name: test.facilityLabTest?.name }))} />;
    }
    case TimelineType.note: {
      // For notes the related model is a single object. An array or an absent model becomes an
      // empty object, so taking the fields apart does not throw.
      const { comment_type, comment = '' } = (!Array.isArray(model) && model) || {};
      // Just the type comment is a written note. For other types the comment field is taken as the
      // link of a video visit.
      if (comment_type !== 'comment') return <VideoVisit link={comment} />;
      return (
        <>
          <Text style={styles.text}>{comment}</Text>
          {files}
        </>
      );
    }
    default:
      return files;
  }
}

/**
 * The common shape of a drug and a lab test. A test has a name alone, so details is optional.
 */
type Entry = { name?: string; details?: string[] };

/**
 * Makes the row for one drug. With a dose of 5 mg, an empty duration and no frequency, details
 * holds the single text "Dose : 5 mg".
 */
function drugEntry({ medication, dose, duration, frequency }: TimelineMedication): Entry {
  const parts = [
    ['dosage', dose],
    ['duration', duration],
    ['frequency', frequency],
  ] as const;
  return {
    name: medication?.name,
    details: parts.flatMap(([key, value]) => (value ? `${t(key)} : ${value}` : [])),
  };
}

/**
 * The default covers an item without a list of medications, for which the optional map gives
 * undefined. Nothing is then drawn in the box.
 */
function Entries({ icon, entries = [] }: { icon: IconName; entries?: Entry[] }) {
  return entries.map(({ name, details }, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the entries have no ids, and never change places
    <View key={place} style={[styles.entry, place > 0 && styles.line]}>
      <View style={styles.tile}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 22 }} />
      </View>
      <View style={styles.words}>
        <Text style={styles.strong}>{name}</Text>
        <View style={styles.details}>
          {details?.map((detail) => (
            <Text key={detail} style={styles.detail}>
              {detail}
            </Text>
          ))}
        </View>
      </View>
    </View>
  ));
}

/**
 * Shows the address as the clinic wrote it and leaves it to openLink whether and how it is opened.
 * With an empty link the title stands alone and there is nothing to press.
 */
function VideoVisit({ link }: { link: string }) {
  return (
    <View>
      <Text style={styles.text}>{t('booking_slots_virtual_appointment')}</Text>
      {link ? (
        <Pressable accessibilityRole="link" onPress={() => openLink(link)} style={styles.target}>
          <Text style={styles.link}>{link}</Text>
        </Pressable>
      ) : null}
    </View>
  );
}

const styles = createStyles({
  card: { gap: 10, paddingVertical: 16 },
  box: { ...cardFrame, gap: 10, padding: 12 },
  strong: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 25 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { paddingTop: 10, borderTopWidth: 1, borderColor: '$gray6' },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '$componentBackground',
  },
  words: { flex: 1 },
  details: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  target: { minHeight: 44, justifyContent: 'center' },
  link: { color: '$blue1', fontSize: '$12n', lineHeight: 24, textDecorationLine: 'underline' },
  reply: { alignSelf: 'flex-end', backgroundColor: 'white' },
  replyLabel: { color: '$primaryColor', fontSize: '$13n' },
});
