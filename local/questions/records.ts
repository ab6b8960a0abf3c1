/*
 * Defines how questions and answers are stored and turns them into the records that a reader
 * receives. The stored form keeps who gave thanks and which doctor answered as ids; the record
 * replaces these with a count, a flag for this reader and the doctor's full entry. Building a
 * record leaves the stored question untouched.
 */
import { location } from '../data/locations';
import type { subCategory } from '../data/subCategories';
import type { Row } from '../query';
import type { Text } from '../reply';
import type { Member } from '../types';

export type Tag = { id: number; tag_id: number; tag_name: string; name: string };
export type Picture = { qvo_media_id: number; member_id: number; name: string; url: string };

export type Answer = {
  answer_id: number;
  answer_body: Text;
  date_added: string;
  /**
   * The id of the doctor's entry among the locations.
   */
  doctor: number;
  /** Thanks of people who have no sample account. */
  otherThanks: number;
  /**
   * Member ids, each at most once, since the length is added to the count of thanks.
   */
  thankedBy: number[];
  agreeCount: number;
};

export type Question = {
  id: number;
  question_id: number;
  title: Text;
  body: Text;
  date_added: string;
  sub_category_id: number;
  subCategory: ReturnType<typeof subCategory>;
  member_id: number;
  /** Absent: the member's own person. */
  phr_id?: number;
  phr: { gender: string | null; age: number | null };
  tags: Tag[];
  media: Picture[];
  answers: Answer[];
  /** The doctors won't answer it as it stands. */
  status?: 'rejected';
  questionComments: Row[];
};

/**
 * The three fields taken out here stay out of the record. With 3 other thanks and `thankedBy` of
 * [101], the count is 4 and `isThanked` is true for member 101 alone; a guest gets false.
 */
function answerRecord({ doctor, otherThanks, thankedBy, ...answer }: Answer, reader?: Member): Row {
  const entry = location(doctor);
  return {
    ...answer,
    isThanked: reader !== undefined && thankedBy.includes(reader.member_id),
    thanksCount: otherThanks + thankedBy.length,
    location: entry && { ...entry, image: { url: entry.avatar } },
  };
}

/** A question with every expansion, as this reader sees it. */
export function questionRecord(question: Question, reader?: Member): Row {
  // These must come after the spread of the question below, or its stored answers would replace
  // them. Without answers `active` is 0 and `answer` is undefined.
  const answers = question.answers.map((answer) => answerRecord(answer, reader));
  return {
    ...question,
    title_h1: question.title,
    body_normalized: question.body,
    questionSubCategoryId: question.sub_category_id,
    member: question.phr,
    questionTags: question.tags,
    active: Number(answers.length > 0),
    answers,
    answer: answers[0],
    answers_count: answers.length,
    private_image: 0,
    link: `اسئلة-طبية/${question.id}`,
  };
}
