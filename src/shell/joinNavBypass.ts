/**
 * A screen on the way in that signs its person in and has a next step of its own arms this
 * before it does. The guard then leaves the new member there, once.
 */
export const joinNavBypass = { armed: false };
