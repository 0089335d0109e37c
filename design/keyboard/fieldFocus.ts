/** For a button beside a text field, which keeps the keyboard open. A phone does so by itself. */
export const keepFieldFocused: object = {};
