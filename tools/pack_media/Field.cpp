/*
 * Computes the grids of numbers that pictures are made from: blurs, distances, filled shapes and
 * repeatable noise. Blurs and distances work along rows only, turn the field, work along rows
 * again and turn it back. Closed builds on the distances and on a fill from the borders; Clouds
 * and Flagstones draw their chance values from Grain, so equal seeds give equal results.
 */
#include "Field.h"
#include <cmath>

// Slides a window along each row, adding the value that enters and dropping the one that leaves,
// so the cost hardly depends on reach. Border values repeat outwards: with reach 1, the row 0 0 3
// becomes 0 1 2. The two fields must be different ones, as values already passed are read again.
static void BoxRows(const Field &from, Field &to, int reach)
{
    for (int y = 0; y < from.H; ++y) {
        float sum = 0;
        for (int x = -reach; x <= reach; ++x) sum += from.Near(x, y);
        for (int x = 0; x < from.W; ++x) {
            to.At(x, y) = sum / (2 * reach + 1);
            sum += from.Near(x + reach + 1, y) - from.Near(x - reach, y);
        }
    }
}

static Field Turned(const Field &field)
{
    Field turned(field.H, field.W);
    for (int y = 0; y < field.H; ++y)
        for (int x = 0; x < field.W; ++x) turned.At(y, x) = field.At(x, y);
    return turned;
}

// Three box blurs in a row come close to a Gaussian. Radius 10 gives reach 6, a window of 13; even
// radius 0 still blurs with reach 1.
Field Blurred(const Field &field, float radius)
{
    const int reach = std::max(1, int(std::lround(radius * 0.6f)));
    Field a = field, b(field.W, field.H);
    for (int pass = 0; pass < 3; ++pass) {
        BoxRows(a, b, reach);
        std::swap(a, b);
    }
    a = Turned(a);
    b = Field(a.W, a.H);
    for (int pass = 0; pass < 3; ++pass) {
        BoxRows(a, b, reach);
        std::swap(a, b);
    }
    return Turned(a);
}

// Exact squared distances of one line, by the lower envelope of parabolas.
static void Nearest(const float *from, float *to, int count)
{
    // `at` lists the places whose parabolas are lowest somewhere, and at[k] rules from edge[k] to
    // edge[k + 1]. Needs a count of at least 1.
    std::vector<int> at(count);
    std::vector<float> edge(count + 1);
    int last = 0;
    at[0] = 0;
    edge[0] = -1e9f;
    edge[1] = 1e9f;
    for (int i = 1; i < count; ++i) {
        float meet;
        do {
            const int j = at[last];
            // Where both parabolas are equally high: zeros at 0 and 4 meet at 2. If that lies
            // before the last one's range, the last one is hidden and dropped.
            meet = ((from[i] + float(i) * i) - (from[j] + float(j) * j)) / (2.f * (i - j));
        } while (meet <= edge[last] && --last >= 0);
        ++last;
        at[last] = i;
        edge[last] = meet;
        edge[last + 1] = 1e9f;
    }
    for (int i = 0, k = 0; i < count; ++i) {
        while (edge[k + 1] < i) ++k;
        to[i] = float(i - at[k]) * (i - at[k]) + from[at[k]];
    }
}

// Squared distances add up over the two directions: 3 across and 4 down give 9 + 16, and the root
// 5 is taken only at the end. The picture's border doesn't count as outside; a mask with nothing
// below one half gives 10000 everywhere.
Field DepthInside(const Field &mask)
{
    Field squares(mask.W, mask.H);
    for (size_t i = 0; i < mask.V.size(); ++i) squares.V[i] = mask.V[i] < 0.5f ? 0 : 1e8f;
    Field rows(mask.W, mask.H);
    for (int y = 0; y < mask.H; ++y) Nearest(&squares.At(0, y), &rows.At(0, y), mask.W);
    const Field columns = Turned(rows);
    Field depth(columns.W, columns.H);
    for (int y = 0; y < columns.H; ++y) Nearest(&columns.V[size_t(y) * columns.W], &depth.At(0, y), columns.W);
    for (float &value : depth.V) value = std::sqrt(value);
    return Turned(depth);
}

// Everything that can't be reached from the edges of the picture.
static Field Enclosed(const Field &mask)
{
    const int w = mask.W, h = mask.H;
    Field enclosed(w, h, 1);
    std::vector<int> open;
    const auto visit = [&](int x, int y) {
        if (x < 0 || y < 0 || x >= w || y >= h || enclosed.At(x, y) == 0 || mask.At(x, y) > 0.5f) return;
        // Marked before it is pushed, so no point is pushed twice. Places of the mask are never
        // marked and count as enclosed.
        enclosed.At(x, y) = 0;
        open.push_back(y * w + x);
    };
    for (int x = 0; x < w; ++x) {
        visit(x, 0);
        visit(x, h - 1);
    }
    for (int y = 0; y < h; ++y) {
        visit(0, y);
        visit(w - 1, y);
    }
    while (!open.empty()) {
        const int x = open.back() % w, y = open.back() / w;
        open.pop_back();
        visit(x - 1, y);
        visit(x + 1, y);
        visit(x, y - 1);
        visit(x, y + 1);
    }
    return enclosed;
}

// Grows the mask by `gap`, fills its holes and shrinks it again by the same amount. With gap 4 a
// slit 6 wide closes, as no point in it is more than 4 from a wall. The maximum keeps the mask's
// own soft edges.
Field Closed(const Field &mask, float gap)
{
    Field around(mask.W, mask.H);
    for (size_t i = 0; i < mask.V.size(); ++i) around.V[i] = 1 - mask.V[i];
    around = DepthInside(around);
    for (float &value : around.V) value = value <= gap ? 1 : 0;
    Field closed = DepthInside(Enclosed(around));
    for (size_t i = 0; i < mask.V.size(); ++i)
        closed.V[i] = std::max(mask.V[i], Smooth(gap - 0.2f, gap + 1.6f, closed.V[i]));
    return closed;
}

float Grain(int x, int y, uint seed)
{
    // Unsigned numbers wrap on overflow by definition, so negative places work too.
    uint n = uint(x) * 0x9E3779B1u ^ uint(y) * 0x85EBCA77u ^ seed * 0xC2B2AE3Du;
    n = (n ^ n >> 15) * 0x2C1B3C6Du;
    n = (n ^ n >> 12) * 0x297A2D39u;
    return float((n ^ n >> 15) & 0xFFFFFF) / 0xFFFFFF;
}

Field Clouds(int width, int height, float size, uint seed, float flat)
{
    Field clouds(width, height);
    float strength = 0.5f;
    for (int octave = 0; octave < 5; ++octave, size /= 2, strength /= 2) {
        const float sizeX = std::max(1.f, size * flat), sizeY = std::max(1.f, size);
        const uint s = seed + octave;
        for (int y = 0; y < height; ++y) {
            const int row = int(y / sizeY);
            const float down = Smooth(0, 1, y / sizeY - row);
            const auto edge = [&](int column) {
                return strength * Mix(Grain(column, row, s), Grain(column, row + 1, s), down);
            };
            int column = 0;
            float left = edge(0), right = edge(1);
            for (int x = 0; x < width; ++x) {
                const float u = x / sizeX;
                // Keeps left at edge(column) and right at edge(column + 1), so each edge is
                // computed once per row.
                for (; column < int(u); ++column) {
                    left = right;
                    right = edge(column + 2);
                }
                clouds.At(x, y) += Mix(left, right, Smooth(0, 1, u - column));
            }
        }
    }
    // The five strengths, 0.5 down to 0.03125, add up to this.
    for (float &value : clouds.V) value /= 0.96875f;
    return clouds;
}

float Flagstones(float across, float down, float eye, uint seed)
{
    const float near = std::max(0.f, down) + eye;
    const float row = 14 * eye / near * 3, line = std::round(row);
    const float column = across / near * 1.3f + 0.5f * (int(std::floor(row)) & 1), edge = std::round(column);
    // Both distances are turned back into pixels. With eye and down at 100, near is 200: row is
    // 21, a joint, and a stone is about 154 pixels wide.
    const float joint = std::min(std::abs(row - line) * near / row, std::abs(column - edge) * near / 1.3f);
    // Rounding down, not towards zero, keeps the stones on both sides of column 0 apart.
    const float stone = Grain(int(std::floor(row)), int(std::floor(column)), seed);
    return (0.75f + 0.45f * stone) * Mix(0.35f, 1, Smooth(0.2f, 0.035f * near, joint));
}
