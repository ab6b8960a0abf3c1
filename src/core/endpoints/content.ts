import type { BlogPost, ContentItem, FoundTerm, ParsedUrl, Video } from '#/core/records/content';
import { api } from './endpoint';

export const labs = api.get('labs');
export const getLabInfo = api.get('labs/{id}', { args: 'payload, id' });
export const getLabsSearch = api.list('labs/search')<FoundTerm>;
export const getLaboratoriesSearch = api.get('labs/search');
export const getLaboratoriesPanels = api.get('panels');
export const getPanelsInfo = api.get('panels/{id}', { args: 'payload, id' });
export const getTerms = api.get('terms');
export const getTermInfo = api.get('terms/{id}');
export const getTermSearch = api.list('terms/search')<FoundTerm>;
export const getDrugs = api.get('drugs');
export const getDrugInfo = api.get('drugs/{id}');
export const getDrugsSearch = api.list('drugs/search')<FoundTerm>;
export const getDrugsCommerical = api.get('drug-commercials');
export const getDrugCommericalInfo = api.get('drug-commercials/{id}');
export const getDrugsCommericalSearch = api.list('drug-commercials/search')<FoundTerm>;

export const getArticles = api.list('articles')<ContentItem>;
export const getArticleInfo = api.get('articles/{id}', { args: 'payload, id' })<ContentItem>;
export const getArticleSearch = api.list('articles/search')<ContentItem>;
export const getVideos = api.list('videos')<Video>;
export const getVideoInfo = api.get('videos/{id}', { args: 'payload, id' })<ContentItem>;
export const getVideosSearch = api.list('videos/search')<ContentItem>;
export const getNewsInfo = api.get('news/{id}', { args: 'payload, id' })<ContentItem>;
export const getNewsSearch = api.list('news/search')<ContentItem>;
export const getAllBlogs = api.list('blogs')<BlogPost>;
export const blogView = api.get('blogs/{blog_id}');
export const likeBlog = api.post('blogs/thanks/{blog_id}');
export const getContentTypeFromURL = api.get('content-urls/parse', { skipEvent: true })<ParsedUrl>;

export const getCalculatorsList = api.get('medical-calculators');
export const getCalculatorsSearch = api.get('medical-calculators/search');
export const getCalculatorsInfo = api.get('medical-calculators/{calculator_id}');
export const getQuizzesSearch = api.get('quizzes/search');
