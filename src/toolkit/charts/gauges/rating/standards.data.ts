/** The rating where its page names neither the greatest nor a shape. */
export const MAX_RATING = 5;
export const RATING_SHAPE = 'star';
