import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

type Kind = 'drugReminders' | 'lactationReminder';
type Answers = Record<string, string | null | undefined>;

/** What the cards of one kind were answered last, by the id of a reminder or a person. */
export async function readAnswers(kind: Kind): Promise<Answers> {
  return (await storedValue(kind)) ?? {};
}

export async function addAnswer(kind: Kind, id: number | string, answer: Answers[string]): Promise<void> {
  await keyValue.set(kind, JSON.stringify({ ...(await readAnswers(kind)), [id]: answer }));
}
