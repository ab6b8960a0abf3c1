/*
 * Shows the sponsors of a consultation: the first picture large under its caption, the others in a
 * row of slides that moves on by itself. The row has one index, shared by the timer and by
 * SnapList, which reports its own changes through setIndex. The button answers with a fixed value.
 */
import { useEffect, useState } from 'react';
import { Image, type ImageStyle, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { StepFrame } from '#/ui/frame/StepFrame';
import { SnapList } from '#/ui/lists/SnapList';
import { Text } from '#/ui/text/Text';
import type { SponsorPicture } from '../shared/preQuestions';
import type { StepProps } from '../shared/stepContract';
import { StepButton } from './StepButton';

const NEXT_SLIDE_MS = 3000;
const FIRST_SLIDE = 2;
const SLIDE_WIDTH = 130;

/** Says who pays for the consultation. It asks nothing. */
export function QVPreDefinedSponsor({ item, isCdm, onAddAnswer }: StepProps<'sponsor'>) {
  // A missing or empty list leaves main undefined and others empty, so that only the title and the
  // button are drawn.
  const [main, ...others] = item.sliderList ?? [];
  const caption = main?.['img-option']?.caption;
  return (
    <StepFrame
      title={t('consultation_provided_with_sponsorship')}
      actions={<StepButton isCdm={isCdm} onPress={() => onAddAnswer({ type: 'sponsor' })} />}
    >
      {caption ? <Text style={styles.caption}>{caption}</Text> : null}
      {main && <Picture sponsor={main} style={styles.main} />}
      {others.length > 0 && <OtherSponsors sponsors={others} />}
    </StepFrame>
  );
}

function OtherSponsors({ sponsors }: { sponsors: SponsorPicture[] }) {
  // Never 0, as the row is drawn only for a list with entries, and the remainder below relies on
  // that. With 6 slides the row starts at min(2, 4) = 2, with 3 at 1, with 1 at max(-1, 0) = 0.
  const count = sponsors.length;
  // The last slide has nothing beyond it, and would leave half of the row empty.
  const [index, setIndex] = useState(Math.max(Math.min(FIRST_SLIDE, count - 2), 0));
  // Each change of the index clears the pending timer and starts a new one, so a slide moved by
  // hand also stays for the full wait. After the last of 6 slides, (5 + 1) % 6 leads back to 0.
  useEffect(() => {
    const timer = setTimeout(() => setIndex((index + 1) % count), NEXT_SLIDE_MS);
    return () => clearTimeout(timer);
  }, [index, count]);

  return (
    <SnapList
      items={sponsors}
      index={index}
      onChange={setIndex}
      slideWidth={SLIDE_WIDTH}
      renderItem={(sponsor) => (
        <View style={styles.card}>
          <Picture sponsor={sponsor} style={styles.small} />
        </View>
      )}
    />
  );
}

function Picture({ sponsor, style }: { sponsor: SponsorPicture; style: ImageStyle }) {
  if (!sponsor.img) return null;
  return (
    <Image
      source={{ uri: serviceUrl(sponsor.img) }}
      accessibilityLabel={sponsor['img-option']?.caption}
      resizeMode="contain"
      style={style}
    />
  );
}

const styles = createStyles({
  caption: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$24n', textAlign: 'center' },
  main: { alignSelf: 'center', width: 262, height: 116, marginVertical: 24 },
  card: { padding: 12, borderWidth: 1, borderColor: '$gray6', borderRadius: 12, backgroundColor: 'white' },
  small: { height: 64 },
});
