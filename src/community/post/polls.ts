import type { CommunityId, CommunityPost, PollChoice } from '#/core/records/community';

export const hasPoll = ({ choice }: Pick<CommunityPost, 'choice'>): boolean => Boolean(choice?.length);

export const hasOpenPoll = (post: CommunityPost): boolean => hasPoll(post) && post.status === 'open';

export function totalVotes(choices: PollChoice[]): number {
  return choices.reduce((sum, choice) => sum + votesOf(choice), 0);
}

/** Each is rounded by itself, so together they need not make 100. */
export function percentageOf(choice: PollChoice, total: number): number {
  return total === 0 ? 0 : Math.round((100 * votesOf(choice)) / total);
}

/** The choices once the member has voted for one, and taken her vote from the former. */
export function withVote(choices: PollChoice[], chosenId: CommunityId, former?: PollChoice): PollChoice[] {
  return choices.map((choice) => {
    if (choice.choice_id === chosenId) return { ...choice, is_voted: true, vote_count: votesOf(choice) + 1 };
    return choice === former ? { ...choice, is_voted: false, vote_count: votesOf(choice) - 1 } : choice;
  });
}

const votesOf = ({ vote_count }: PollChoice): number => Number(vote_count) || 0;
