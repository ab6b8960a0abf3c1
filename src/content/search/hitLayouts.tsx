/*
 * Holds the card layouts for hits, which `HitRow` picks by type and by kind of list. They share a
 * few small parts: a title, a body, a list of facts, a picture, and a row that sets a picture
 * beside words. Direction is settled in those parts: the texts force right alignment, and the rows
 * reverse themselves when the app does not run from right to left.
 */
import type { ReactNode } from 'react';
import { Image, View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';
import { Cover } from '#/ui/status/Cover';
import { Text } from '#/ui/text/Text';
import { QVNetworkImage } from '../shared/QVNetworkImage';
import type { HitContent } from './hits';

// Hits are Arabic, so every layout runs from the right in both languages.

export type Fact = [label: string, value: string | null | undefined];

export function BaseQTComponent({ title, body }: HitContent) {
  return (
    <View style={styles.column}>
      <Title text={title} />
      <Body text={body} lines={3} />
    </View>
  );
}

/**
 * The frame stays even when the hit has no picture address, so titles in a list of articles line
 * up.
 */
export function BaseANComponent({ title, body, picture }: HitContent) {
  return (
    <Beside picture={<Picture address={picture} />}>
      <Title text={title} />
      <Body text={body} lines={1} />
    </Beside>
  );
}

/**
 * The texts take the full width, and the picture shares its row with the facts alone.
 */
export function BaseVDComponent(props: HitContent & { facts: Fact[]; isVideo?: boolean }) {
  return (
    <View style={styles.column}>
      <Title text={props.title} />
      <Body text={props.body} lines={2} />
      <Beside picture={<Picture address={props.picture} isVideo={props.isVideo} />}>
        <Facts facts={props.facts} />
      </Beside>
    </View>
  );
}

/**
 * Unlike the layouts for a single type, this one drops the frame when there is no picture, and the
 * body takes the whole width. The minimum height keeps such a card from shrinking much below the
 * others.
 */
export function BaseGeneral(props: HitContent & { typeLabel: string; isVideo: boolean }) {
  const { picture, isVideo } = props;
  return (
    <View style={[styles.column, styles.general]}>
      <Heading {...props} />
      <Beside picture={picture ? <Picture address={picture} isVideo={isVideo} /> : null}>
        <Body text={props.body} lines={4} />
      </Beside>
    </View>
  );
}

export function SearchDoctor({ title, body, picture, facts }: HitContent & { facts: Fact[] }) {
  // The address goes through `serviceUrl` here, whereas the card for all types hands it to
  // `QVNetworkImage` as it is. Without a picture the source is undefined and the circle's
  // background remains.
  const source = picture ? { uri: serviceUrl(picture) } : undefined;
  return (
    <Beside picture={<Image source={source} style={styles.portrait} />}>
      <Title text={title} lines={1} />
      <Body text={body} lines={1} />
      <Facts facts={facts} />
    </Beside>
  );
}

/**
 * The name and type label stand above the portrait, so just the specialty and the place share its
 * row.
 */
export function SearchGDoctor(props: HitContent & { typeLabel: string; facts: Fact[] }) {
  return (
    <View style={styles.column}>
      <Heading {...props} />
      <Beside picture={<QVNetworkImage source={{ uri: props.picture }} style={styles.portrait} />}>
        <Body text={props.body} lines={1} />
        <Facts facts={props.facts} />
      </Beside>
    </View>
  );
}

/**
 * The inner view makes title and label one child of the column, which keeps the column's gap from
 * coming between them.
 */
function Heading({ title, typeLabel }: { title: string; typeLabel: string }) {
  return (
    <View>
      <Title text={title} />
      <Text numberOfLines={1} style={[styles.arabic, styles.type]}>
        {typeLabel}
      </Text>
    </View>
  );
}

function Title({ text, lines = 2 }: { text: string; lines?: number }) {
  return (
    <Text numberOfLines={lines} style={[styles.arabic, styles.title]}>
      {text}
    </Text>
  );
}

function Body({ text, lines }: { text: string; lines: number }) {
  // Returning nothing, rather than an empty text, also saves the gap that the column would put
  // around it.
  if (!text) return null;
  return (
    <Text numberOfLines={lines} style={[styles.arabic, styles.body]}>
      {text}
    </Text>
  );
}

function Facts({ facts }: { facts: Fact[] }) {
  return facts.map(([label, value]) => {
    // Drops the label along with the missing value, so no label stands alone.
    if (!value) return null;
    // An English label stands at the left of its value.
    const order = isRTL() ? null : /^[a-z]/i.test(label) ? styles.atRight : styles.fromRight;
    // There are three cases. In a right-to-left app the plain row is already mirrored. Otherwise
    // 'City :' starts with a Latin letter, so the row keeps its order and is pushed to the right
    // edge, while an Arabic label reverses the row and comes first from the right. Labels serve as
    // keys, so they must differ within one card.
    return (
      <View key={label} style={[styles.fact, order]}>
        <Text style={styles.factLabel}>{label}</Text>
        <Text numberOfLines={1} style={[styles.arabic, styles.factValue]}>
          {value}
        </Text>
      </View>
    );
  });
}

/**
 * The words take the remaining width, and with a null picture they take the whole row.
 */
function Beside({ picture, children }: { picture: ReactNode; children: ReactNode }) {
  return (
    <View style={[styles.beside, !isRTL() && styles.fromRight]}>
      {picture}
      <View style={styles.words}>{children}</View>
    </View>
  );
}

/**
 * The network image fills a fixed frame whose rounded corners clip it. For a video, a dimmed cover
 * with the play icon comes after the image and so lies on top.
 */
function Picture({ address, isVideo }: { address?: string | null; isVideo?: boolean }) {
  return (
    <View style={styles.frame}>
      <QVNetworkImage source={{ uri: address }} style={styles.filling} />
      {isVideo && (
        <Cover style={styles.dimmed}>
          <QVImage source="ic_playButton2" tintColor="white" />
        </Cover>
      )}
    </View>
  );
}

/**
 * The portrait's radius of 38 is half its side of 76, which makes it a circle; change the two
 * together.
 */
const styles = createStyles({
  column: { gap: 6 },
  general: { minHeight: 76 },
  beside: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fromRight: { flexDirection: 'row-reverse' },
  words: { flex: 1 },
  arabic: { textAlign: '$forceRightAlign', writingDirection: 'rtl' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  type: { color: '$pressedButton', fontSize: '$11n', lineHeight: 20 },
  body: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  fact: { flexDirection: 'row', gap: 4 },
  atRight: { justifyContent: 'flex-end' },
  factLabel: { flexShrink: 0, color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  factValue: { flexShrink: 1, fontSize: '$11n', lineHeight: 22 },
  frame: { width: 92, height: 76, overflow: 'hidden', borderRadius: 12 },
  filling: { width: '100%', height: '100%' },
  dimmed: { backgroundColor: 'rgba(23, 23, 37, 0.35)' },
  portrait: { width: 76, height: 76, borderRadius: 38, backgroundColor: '$gray7' },
});
