"""Removes the noise from a picture that was rendered twice.

The difference between the two renderings is noise, so it shows how strong the noise is at each
pixel. Each pixel becomes the average of nearby pixels whose surroundings look the same, apart from
noise. How similar they are is measured in one rendering and applied to the other, so that noise has
no influence on its own weight.
"""

import numpy as np

REACH = 7  # radius in which pixels are averaged
PATCH = 2  # radius of the surroundings that are compared
STRICT = 0.35  # smaller values keep more detail, but also more noise
STRIP = 48  # rows per step; data that fits into the processor's cache is many times faster


def denoise(first, second):
    edge = REACH + PATCH
    sides = ((edge, edge), (edge, edge), (0, 0))
    takes = [np.pad(take, sides, mode='reflect') for take in (first, second)]
    noise = np.pad(smooth(((first - second) ** 2).mean(axis=2) / 2), edge, mode='reflect') + 1e-6
    rows = range(0, first.shape[0], STRIP)
    return np.concatenate([strip([take[y : y + STRIP + 2 * edge] for take in takes], noise[y : y + STRIP + 2 * edge])
                           for y in rows])


def strip(takes, noise):
    """Returns the middle of a piece without noise. The piece is wider by REACH and PATCH on all sides."""
    high, wide = (size - 2 * REACH for size in noise.shape)
    inner = (slice(PATCH, high - PATCH), slice(PATCH, wide - PATCH))
    here = [take[REACH : REACH + high, REACH : REACH + wide] for take in takes]
    own_noise = noise[REACH : REACH + high, REACH : REACH + wide]
    totals = [np.zeros_like(take[inner]) for take in here]
    shares = [np.zeros_like(own_noise[inner]) for _ in takes]
    for down in range(2 * REACH + 1):
        for right in range(2 * REACH + 1):
            there = (slice(down, down + high), slice(right, right + wide))
            far_noise = noise[there]
            expected = own_noise + np.minimum(own_noise, far_noise)
            scale = 1 / (2e-5 + STRICT * (own_noise + far_noise))
            for this, other in ((0, 1), (1, 0)):
                gap = here[other] - takes[other][there]
                unlike = (np.einsum('yxc,yxc->yx', gap, gap) / gap.shape[2] - expected) * scale
                share = np.exp(-np.maximum(0, smooth(unlike)[inner]))
                totals[this] += share[..., None] * takes[this][there][inner]
                shares[this] += share
    return sum(total / share[..., None] for total, share in zip(totals, shares)) / 2


def smooth(field):
    """Returns for each point the average of the square around it."""
    for _ in range(2):
        field = field.T
        padded = np.pad(field, ((PATCH, PATCH), (0, 0)), mode='edge')
        field = sum(padded[i : i + len(field)] for i in range(2 * PATCH + 1)) / (2 * PATCH + 1)
    return field
