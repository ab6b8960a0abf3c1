import { api, community } from './endpoint';

export const getPISGroups = community.get('groups/{groupId}', { args: 'id, payload' });
export const joinPISGroup = community.post('groups/{groupId}/join', { args: 'id, payload' });
export const leavePISGroup = community.post('groups/{groupId}/leave', { args: 'id, payload' });
export const getPISPosts = community.get('posts/group/{groupId}', { args: 'id, payload' });
export const getMyActivitiesPosts = community.get('activities');
export const getSavedPosts = community.get('posts/saved');
export const getPostInfo = community.get('posts/{post_id}');
export const createPostPIS = community.post('posts');
export const updatePostPIS = community.put('posts/{id}');
export const deletePISPost = community.delete('posts/{id}');
export const likePosts = community.post('posts/{postId}/like', { args: 'id, payload' });
export const removeLikePosts = community.delete('posts/{postId}/like', { args: 'id, payload' });
export const savePosts = community.post('posts/{post_id}/save');
export const removeSavePosts = community.delete('posts/{post_id}/save');
export const vote = community.post('posts/{postId}/vote', { args: 'id, payload' });
export const unVote = community.delete('posts/{postId}/vote', { args: 'id, payload' });
export const closePoll = community.put('posts/{postId}/close-poll', { args: 'id, payload' });
export const createChoice = community.post('choices');
export const uploadMediaPIS = community.post('media/upload', {
  args: 'payload, file',
  fileKey: 'attachment',
});
export const getPISComments = community.get('comments/post/{id}');
export const addPISComments = community.post('comments');
export const updatePISComments = community.put('comments/{id}');
export const deletePISComments = community.delete('comments/{id}');
export const getReply = community.get('comments/{commentId}/replies', { args: 'payload, id' });

export const reportPIS = api.post('pregnancies/pis-report-issue');
