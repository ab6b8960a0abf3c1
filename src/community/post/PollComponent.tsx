import { View } from 'react-native';
import type { CommunityId, CommunityPost, PollChoice } from '#/core/records/community';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { percentageOf, totalVotes } from './polls';

type Props = {
  items: PollChoice[];
  pollState: CommunityPost['status'];
  onVote: (choiceId: CommunityId) => void;
};

/** Every choice as a bar that is filled to its share of the votes. */
export function PollComponent({ items, pollState, onVote }: Props) {
  const total = totalVotes(items);
  const isClosed = pollState === 'closed';
  return (
    <View style={styles.poll}>
      {items.map((choice, place) => {
        const percentage = percentageOf(choice, total);
        return (
          <Pressable
            // biome-ignore lint/suspicious/noArrayIndexKey: so the bars serve the next poll when their row is reused
            key={place}
            accessibilityRole="radio"
            aria-checked={Boolean(choice.is_voted)}
            onPress={() => onVote(choice.choice_id)}
            style={styles.choice}
          >
            {radio(Boolean(choice.is_voted), isClosed)}
            <View style={styles.bar}>
              <ColoredRectangle percentage={percentage} />
              <Text testID={`pollChoice${place}`} style={[styles.words, styles.text]}>
                {choice.text}
              </Text>
              <Text testID={`pollChoicePercentage${place}`} style={styles.words}>{`${percentage}%`}</Text>
            </View>
          </Pressable>
        );
      })}
      <View style={styles.footer}>
        <Text testID="numberOfVotes" style={styles.note}>
          {counted('votesCounted', total)}
        </Text>
        {isClosed && <Text style={styles.note}>{t('thisPollIsClosed')}</Text>}
      </View>
    </View>
  );
}

function radio(isChosen: boolean, isClosed: boolean) {
  return (
    <QVImage
      source={isChosen ? 'ic_radio_selected_new' : 'ic_radio_unchecked'}
      tintColor={themeValue(isChosen && !isClosed ? '$primaryColor' : '$gray4')}
      style={styles.mark}
    />
  );
}

/** The share of a bar, on its right in both languages. */
function ColoredRectangle({ percentage }: { percentage: number }) {
  return (
    <View style={[styles.share, isRTL() ? styles.atStart : styles.atEnd, { width: `${percentage}%` }]} />
  );
}

const styles = createStyles({
  poll: { marginTop: 12, gap: 10 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  mark: { width: 24, height: 24 },
  bar: {
    flex: 1,
    minHeight: 45,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 15,
    paddingVertical: 6,
    borderRadius: 5,
    backgroundColor: '$gray3',
    overflow: 'hidden',
  },
  share: { position: 'absolute', top: 0, bottom: 0, backgroundColor: '$primaryColor' },
  atStart: { start: 0 },
  atEnd: { end: 0 },
  words: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  text: { flex: 1 },
  footer: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  note: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
