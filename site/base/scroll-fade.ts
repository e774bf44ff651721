import './scroll-fade.css';

/** Shows that a list goes on: it fades at the edge behind which there is more. */
export function showMore(list: HTMLElement): void {
  const look = () => {
    const { scrollTop, scrollHeight, clientHeight } = list;
    list.classList.toggle('more-above', scrollTop > 4);
    list.classList.toggle('more-below', scrollTop + clientHeight < scrollHeight - 4);
  };
  list.addEventListener('scroll', look, { passive: true });
  new MutationObserver(() => requestAnimationFrame(look)).observe(list, { childList: true });
  new ResizeObserver(look).observe(list);
}
