/** Something that the member told in a chat, to be confirmed afterwards. */
export type ChatInfoEntry = {
  type: string;
  value: unknown;
  _id: number | string;
  is_correct?: boolean | null;
};
