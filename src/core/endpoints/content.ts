/*
 * Declares the requests for medical reference and reading matter: labs, drugs, terms, articles,
 * videos, news, blogs, calculators and quizzes. Nearly all are plain reads of the main API that
 * belong to no subject, so no write makes them old. Lists and searches promise an array of rows,
 * and the others one record or body.
 */
import type { BlogPost, ContentItem, FoundTerm, ParsedUrl, Video } from '#/core/records/content';
import type {
  Drug,
  DrugCommercial,
  FoundLab,
  LabPanel,
  LabTest,
  MedicalTerm,
} from '#/core/records/encyclopedia';
import type { MedicalCalculator, Quiz } from '#/core/records/tools';
import type { TrackerLab } from '#/core/records/trackers';
import { about, api } from './endpoint';

export const labs = api.list('labs')<TrackerLab>;
/**
 * Called as `getLabInfo(payload, 5)`. Some details below, such as `getTermInfo({ id: 5 })`, take
 * the id from the payload instead, so the two forms can't be swapped.
 */
export const getLabInfo = api.get('labs/{id}', { args: 'payload, id' })<LabTest>;
export const getLabsSearch = api.list('labs/search')<FoundTerm>;
/**
 * The same request as `getLabsSearch`, typed for callers that need other fields. The type doesn't
 * convert anything: both receive the same rows.
 */
export const getLaboratoriesSearch = api.list('labs/search')<FoundLab>;
export const getLaboratoriesPanels = api.list('panels')<LabPanel>;
export const getPanelsInfo = api.get('panels/{id}', { args: 'payload, id' });
export const getTerms = api.list('terms')<MedicalTerm>;
export const getTermInfo = api.get('terms/{id}')<MedicalTerm>;
export const getTermSearch = api.list('terms/search')<FoundTerm>;
export const getDrugs = api.list('drugs')<Drug>;
export const getDrugInfo = api.get('drugs/{id}')<Drug>;
export const getDrugsSearch = api.list('drugs/search')<FoundTerm>;
export const getDrugsCommerical = api.list('drug-commercials')<DrugCommercial>;
export const getDrugCommericalInfo = api.get('drug-commercials/{id}')<DrugCommercial>;
/**
 * `drug` may be missing or `null`, so check it before using its id.
 */
export const getDrugsCommericalSearch = api.list('drug-commercials/search')<
  FoundTerm & { drug?: { id: number } | null }
>;

export const getArticles = api.list('articles')<ContentItem>;
export const getArticleInfo = api.get('articles/{id}', { args: 'payload, id' })<ContentItem>;
export const getArticleSearch = api.list('articles/search')<ContentItem>;
export const getVideos = api.list('videos')<Video>;
export const getVideoInfo = api.get('videos/{id}', { args: 'payload, id' })<ContentItem>;
export const getVideosSearch = api.list('videos/search')<ContentItem>;
export const getNewsInfo = api.get('news/{id}', { args: 'payload, id' })<ContentItem>;
export const getNewsSearch = api.list('news/search')<ContentItem>;
/**
 * The one read here with a subject: it becomes old when something under `published` changes.
 */
export const getAllBlogs = about('published').list('blogs')<BlogPost>;
export const blogView = api.get('blogs/{blog_id}');
/**
 * The blog's id is taken from the payload: `{ blog_id: 8 }` posts to `blogs/thanks/8`.
 */
export const likeBlog = api.post('blogs/thanks/{blog_id}');
export const getContentTypeFromURL = api.get('content-urls/parse', { skipEvent: true })<ParsedUrl>;

export const getCalculatorsList = api.list('medical-calculators')<MedicalCalculator>;
export const getCalculatorsSearch = api.list('medical-calculators/search')<MedicalCalculator>;
export const getCalculatorsInfo = api.get('medical-calculators/{calculator_id}')<MedicalCalculator>;
export const getQuizzesSearch = api.list('quizzes/search')<Quiz>;
