/** Only some browsers prevent it. */
export const canSavePictures = () => true;
