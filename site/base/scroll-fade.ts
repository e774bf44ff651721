import './scroll-fade.css';

/** Fades out the upper and lower edge of a list while there is more to scroll to. */
export function fadeScrollEdges(list: HTMLElement): void {
  const look = () => {
    const { scrollTop, scrollHeight, clientHeight } = list;
    list.classList.toggle('more-above', scrollTop > 4);
    list.classList.toggle('more-below', scrollTop + clientHeight < scrollHeight - 4);
  };
  list.addEventListener('scroll', look, { passive: true });
  new MutationObserver(() => requestAnimationFrame(look)).observe(list, { childList: true });
  new ResizeObserver(look).observe(list);
}
