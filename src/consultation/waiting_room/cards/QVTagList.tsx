import { View } from 'react-native';
import { getSymptoms } from '#/core/endpoints';
import type { SymptomTag } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { toggled } from '#/core/utils/lists';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { useDraft } from '#/ui/hooks/useDraft';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { CardFrame, SkipOrSave } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';
import { sendTicked, type Ticked } from './sendTicked';

const hasName = (tag: SymptomTag) => Boolean(tag.name_ar_simplified);

/** The symptoms that the service read out of the question, to tick for the doctor. */
export function QVTagList({ id, onComplete, onAnswered }: CardProps & { id: number }) {
  const { draft, change, drop } = useDraft<Ticked>('symptoms', id, { icd_10_ids: [] });
  const { icd_10_ids, isOut } = draft;
  const { data = [] } = useReply(
    () => getSymptoms({ consultation_id: id, is_names_simplified_active: 1 }),
    id,
    {
      onData: (tags) => tags.some(hasName) || onComplete(),
      onFailure: () => onComplete(),
    },
  );
  const tags = data.filter(hasName);

  // The doctor's arrival sends them, too.
  const [send, isSending] = useAction(async () => {
    if (await sendTicked(id, true)) onAnswered();
  });

  const skip = () => {
    trackSkip('Symptoms');
    if (isOut) {
      change({ icd_10_ids: [] });
      sendTicked(id);
    } else drop();
    onAnswered();
  };

  if (tags.length === 0) return null;
  return (
    <CardFrame title={t('waitingRoomTagTitle')}>
      <View style={styles.chips}>
        {tags.map((tag) => (
          <RenderTag
            key={tag.id}
            name={tag.name_ar_simplified ?? ''}
            isTicked={icd_10_ids.includes(tag.id)}
            onPress={() => change({ icd_10_ids: toggled(icd_10_ids, tag.id) })}
          />
        ))}
      </View>
      <SkipOrSave
        label={t('sendSymptomsToDoctor')}
        disabled={icd_10_ids.length === 0}
        loading={isSending}
        onPress={send}
        onSkip={skip}
      />
    </CardFrame>
  );
}

function RenderTag({ name, isTicked, onPress }: { name: string; isTicked: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      aria-checked={isTicked}
      onPress={onPress}
      style={[styles.chip, isTicked && styles.tickedChip]}
    >
      <QVImage source={isTicked ? 'ic_checkbox_checked' : 'ic_newNotChecked'} style={styles.box} />
      <Text style={[styles.name, isTicked && styles.tickedName]}>{name}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 12,
  },
  tickedChip: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  box: { width: 20, height: 20 },
  name: { flexShrink: 1, color: '$gray2', fontSize: '$13n' },
  tickedName: { color: '$primaryColor' },
});
