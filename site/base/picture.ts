/** Loads a picture ahead. Waiting for it also keeps it: browsers drop one that nobody holds. */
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
