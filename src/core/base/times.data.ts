/**
 * All times that pages count on, in milliseconds. Where something tells its end, the code waits for that and needs none. So
 * it is with movements: how long they take stands with how they look. Drawings bring their own times with their toolkit.
 */

// What a finger, a mouse or a key means

/** The click that a browser makes of a touch, and that gives a field the focus, comes at the latest after this time. */
export const CLICK_DELAY = 350;

/** A press that lasts longer is a hold. */
export const HOLD_TIME = 800;

/** The second press of a double one comes within this time. It isn't meant for what the first one has brought. */
export const DOUBLE_PRESS = 500;

/** Who taps so soon after a popup has come or gone hasn't seen that yet: its screen takes the tap, and does nothing. */
export const POPUP_NOTICED = 300;

/** What scrolls tells so with each frame, which take their time on a busy phone. After so long without it stands still. */
export const SCROLL_PAUSE = 100;

/** While a row is dragged to an edge, the others scroll a little each time that this has passed. */
export const ROW_SCROLL_EVERY = 300;

/** The click that a browser makes of dragging a carousel comes within this time. */
export const CLICK_AFTER_DRAG = 100;

/** A finger that rests so long on a neighbour in a carousel brings it to the front. */
export const POP_OUT_AFTER = 200;

/** A button of a carousel that is held so long turns it on, item by item, and an arrow beside a date counts on. */
export const REPEAT_AFTER = 1000;
export const REPEAT_EVERY = 100;

// Who is typing or choosing

/** So long after his last key the user has stopped typing: what takes the focus may open now. */
export const TYPING_PAUSE = 1000;

/** By then the keyboard has gone from the screen, on slow phones too, and the page has its height again. */
export const KEYBOARD_TIME = 1000;

/** How often to look whether the list of a drop-down is still open, since no event tells. */
export const CHOICE_LOOK_EVERY = 100;

/** Where the web view doesn't know even that, the user has chosen by then. */
export const CHOICE_LIMIT = 30_000;

// What an answer may take

/** After so long without an answer the user gets the page back, and a question whose answer may be lost is asked again. */
export const ANSWER_LIMIT = 10_000;

/** What the user waits for is timed in steps: when the phone has slept meanwhile, no more than one of them is over. */
export const AWAKE_STEP = 1000;

/** Who waits longer is told so. The skin shows the loading indicator at about the same time. */
export const VEIL_DELAY = 400;

/** What follows a tap so soon is seen as its effect. Who waits longer may tap again for it. */
export const AT_ONCE = 250;

/** A message or another tap that comes so soon after a command's end is still about that. */
export const COMMAND_ECHO = 500;

/** What the model has refused to tell is asked for again after a pause: each time twice as long, up to the last. */
export const FIRST_PAUSE = 2000;
export const LAST_PAUSE = 60_000;

/** Questions for the same value count as asked in a row when no more time lies between two of them. */
export const IN_A_ROW = 2000;

/** A page does without a style sheet that takes longer. */
export const STYLE_SHEET_LIMIT = 5000;

/** When a web view that is to be hidden is still loading, how long until the next attempt. */
export const HIDE_AGAIN_AFTER = 4000;

// The login page

/** The web view has drawn by then that it is busy. Logging in may keep it from drawing. */
export const DRAWING_TIME = 5;

/** The phone has told by then why a login was refused; else the page does. */
export const REFUSAL_TIME = 1000;
