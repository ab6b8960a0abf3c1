import type { CommunityId, PostMedia } from '#/core/records/community';

export const isVideo = (mediaType?: string): boolean => Boolean(mediaType?.includes('video'));

export const isImage = (mediaType?: string): boolean => Boolean(mediaType?.includes('image'));

export const mediumId = ({ id, media_id }: PostMedia): CommunityId | undefined => id ?? media_id;
