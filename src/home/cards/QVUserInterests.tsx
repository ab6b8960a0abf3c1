import { useState } from 'react';
import { View } from 'react-native';
import { InterestTiles } from '#/content/shared/InterestTiles';
import { followedIds, getAllInterests, saveInterests, setProfileInterests } from '#/content/shared/interests';
import { trackEvent } from '#/core/analytics';
import { selectTab } from '#/core/navigation';
import type { SubCategory } from '#/core/records/content';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { shuffleArray, toggled } from '#/core/utils/lists';
import { look } from '#/home/look';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useAction } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { hideForever } from './hiddenCards';
import { LoaderDots } from './LoaderDots';

const THANKS_AFTER_MS = 2000;
const MARK_AFTER_MS = 3000;
const MOST = 9;

/** Asks once on this phone which topics interest the member. */
export function QVUserInterests({ memberId }: { memberId?: number }) {
  const { data: topics, isLoading } = useReply(getAllInterests, '', { fillsForm: true });
  const [phase, setPhase] = useState<'choosing' | 'closing' | 'thanks'>('choosing');

  const thank = () => {
    setPhase('thanks');
    // Not cancelled: whoever has been thanked is not asked again.
    setTimeout(() => hideForever('isInterestsBannerHidden'), MARK_AFTER_MS);
  };
  useAfter(THANKS_AFTER_MS, thank, phase === 'closing');

  if (!isLoading && !topics?.length) return null;
  return (
    <View testID="interests_card" style={[look.section, look.inset]}>
      <SectionTitle>{t('whats_your_intereset')}</SectionTitle>
      <View style={look.card}>
        {(!topics || phase === 'closing') && <LoaderDots />}
        {topics && phase === 'choosing' && (
          <Choice topics={topics} memberId={memberId} onDone={() => setPhase('closing')} />
        )}
        {phase === 'thanks' && <Thanks />}
      </View>
    </View>
  );
}

function Choice({
  topics,
  memberId,
  onDone,
}: {
  topics: SubCategory[];
  memberId?: number;
  onDone: () => void;
}) {
  const [shown] = useState(() => shuffleArray(topics).slice(0, MOST));
  // Also the interests that are not among those shown: they must not be taken for removed.
  const [selection, setSelection] = useState(() => followedIds(topics));
  const [isTouched, setIsTouched] = useState(false);
  const [save, isSaving] = useAction(async () => {
    const { isSaved, chosen, added, removed } = await saveInterests(topics, selection, memberId);
    for (const id of added) trackEvent('Saved Interest', { id: String(id), memberId });
    if (!isSaved) return;
    setProfileInterests(chosen);
    if (added.length + removed.length > 0) onDone();
  });
  const checkItem = (id: number) => {
    setSelection(toggled(selection, id));
    setIsTouched(true);
  };

  return (
    <>
      <View style={styles.tiles}>
        <InterestTiles topics={shown} chosenIds={selection} onToggle={checkItem} />
      </View>
      <View style={look.row}>
        <TextButton
          testID="interests_skip"
          label={t('skip')}
          color={themeValue('$gray3')}
          disabled={isSaving}
          onPress={onDone}
          style={styles.skip}
        />
        <QVButton
          testID="interests_save"
          label={t('save')}
          disabled={!isTouched}
          loading={isSaving}
          onPress={save}
          containerStyle={look.grow}
        />
      </View>
    </>
  );
}

function Thanks() {
  return (
    <View style={styles.thanks}>
      <QVImage source="ic_face_happy" tintColor={themeValue('$primaryColor')} style={{ size: 48 }} />
      <AnnouncedText style={look.name}>{t('thanksForConfirm')}</AnnouncedText>
      <Pressable accessibilityRole="link" onPress={() => selectTab('QVMenuTab')} style={styles.link}>
        <Text style={[look.note, look.centred]}>
          {t('changeYourInterests')} <Text style={styles.profile}>{t('yourProfile')}</Text>
        </Text>
      </Pressable>
    </View>
  );
}

const styles = createStyles({
  tiles: { marginTop: 4, marginBottom: 18 },
  skip: { minWidth: '30%' },
  thanks: { alignItems: 'center', gap: 4 },
  link: { minHeight: 44, justifyContent: 'center' },
  profile: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
});
