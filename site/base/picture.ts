/**
 * Preloads a picture; resolves when it has loaded or failed. The two event handlers also keep the
 * browser from discarding the unused image.
 */
export const loadPicture = (
  src: string,
  fetchPriority: HTMLImageElement['fetchPriority'] = 'auto',
): Promise<void> =>
  new Promise(done => {
    const picture = new Image();
    picture.fetchPriority = fetchPriority;
    picture.onload = picture.onerror = () => done();
    picture.src = src;
  });
