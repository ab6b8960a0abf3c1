import { useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getSymptoms, setSymptoms } from '#/core/endpoints';
import type { SymptomTag } from '#/core/records/consultations';
import { isTaken } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { toggled } from '#/core/utils/lists';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { CardFrame, SkipOrSave } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';

const hasName = (tag: SymptomTag) => Boolean(tag.name_ar_simplified);

/** The symptoms that the service read out of the question, to tick for the doctor. */
export function QVTagList({ id, onComplete, onAnswered }: CardProps & { id: number }) {
  const [icd_10_ids, setIds] = useState<number[]>([]);
  const { data = [] } = useReply(
    () => getSymptoms({ consultation_id: id, is_names_simplified_active: 1 }),
    id,
    {
      onData: (tags) => tags.some(hasName) || onComplete(),
      onFailure: () => onComplete(),
    },
  );
  const tags = data.filter(hasName);

  const [send, isSending] = useAction(async () => {
    trackEvent('Waiting Room Tags Submitted App');
    const response = await setSymptoms({ consultation_id: id, icd_10_ids });
    return isTaken(response) ? onAnswered() : showAllResponseMessage(response);
  });

  const skip = () => {
    trackSkip('Symptoms');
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
            onPress={() => setIds(toggled(icd_10_ids, tag.id))}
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
