import { pending } from '#/core/pending';

export type RecallOptions = {
  consultationId: number | string;
  /** Without it, the medium of the earlier consultation. */
  medium?: string;
  /** A chat in place of the earlier call, a call in place of the earlier chat. */
  swipeMedium?: boolean;
  loader?: { hide(): void } | null;
};

/** Asks an earlier consultation's question again, for the same patient, and goes straight to the waiting room. */
export async function recall(_options: RecallOptions): Promise<void> {
  pending('recall');
}
