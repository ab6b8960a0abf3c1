/*
 * Draws a picture once its size is known, from its attributes or else by measuring the file, and
 * draws nothing until then. The first size found is kept.
 */
import { useEffect, useState } from 'react';
import { Image, type ImageStyle, useWindowDimensions } from 'react-native';

import { fullImageLink } from '#/core/links/addresses';
import { serviceUrl } from '#/platform/network/http';

type Size = { width: number; height: number };

/** A picture in its own size, but never wider than its place. */
export function HtmlPicture({ attributes }: { attributes: Record<string, string> }) {
  const { src = '', alt = '' } = attributes;
  // Only an address that names http, https or data goes to serviceUrl. Others, "//host/a.png" too,
  // are completed by fullImageLink.
  const address = /^(https?|data):/i.test(src) ? serviceUrl(src) : fullImageLink(src);
  const [size, setSize] = useState(() => sizeIn(attributes));
  const screen = useWindowDimensions();

  useEffect(() => {
    let isShown = true;
    const measured = (width: number, height: number) => {
      if (isShown && width > 0 && height > 0) setSize((known) => known ?? { width, height });
    };
    // A picture that can't be loaded takes no room.
    Image.getSize(address, measured, () => {});
    // An answer that comes after the address has changed or the picture is gone is dropped.
    return () => {
      isShown = false;
    };
  }, [address]);

  if (!size) return null;
  const style: ImageStyle = {
    width: Math.min(size.width, screen.width),
    maxWidth: '100%',
    aspectRatio: size.width / size.height,
    alignSelf: 'center',
    marginVertical: 8,
  };
  return (
    <Image
      source={{ uri: address }}
      accessible={alt !== ''}
      accessibilityRole="image"
      accessibilityLabel={alt}
      style={style}
    />
  );
}

/**
 * Both sides must be whole pixels: "640" and "640px" give 640, while "50%" leaves the size to be
 * measured. Zero is refused, as the sides are divided for the aspect ratio.
 */
function sizeIn({ width = '', height = '' }: Record<string, string>): Size | undefined {
  const isPixels = /^\d+(px)?$/;
  if (!isPixels.test(width) || !isPixels.test(height)) return undefined;
  const size = { width: Number.parseInt(width, 10), height: Number.parseInt(height, 10) };
  return size.width > 0 && size.height > 0 ? size : undefined;
}
