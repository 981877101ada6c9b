#include "engine/motion/Spline.h"

#include <algorithm>

namespace {

constexpr int marksPerPiece = 32;

Vec2 OnPiece(std::span<const Vec2> piece, float t) {
    const float u = 1 - t;
    return piece[0] * (u * u * u) + piece[1] * (3 * u * u * t) + piece[2] * (3 * u * t * t) +
           piece[3] * (t * t * t);
}

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

}  // namespace

Spline Spline::Bezier(std::span<const Vec2> points) {
    Spline spline;
    if (points.empty()) {
        return spline;
    }
    spline._marks.push_back({points[0], 0});
    for (std::size_t begin = 0; begin + 3 < points.size(); begin += 3) {
        for (int i = 1; i <= marksPerPiece; ++i) {
            const Vec2 point = OnPiece(points.subspan(begin, 4), static_cast<float>(i) / marksPerPiece);
            const Mark& last = spline._marks.back();
            spline._marks.push_back({point, last.distance + (point - last.point).Length()});
        }
    }
    return spline;
}

std::pair<std::size_t, float> Spline::Find(float part) const {
    const float distance = std::clamp(part, 0.f, 1.f) * Length();
    const auto after =
        std::upper_bound(_marks.begin() + 1, _marks.end() - 1, distance,
                         [](float wanted, const Mark& mark) { return wanted < mark.distance; });
    const Mark& mark = *(after - 1);
    const float gap = after->distance - mark.distance;
    return {static_cast<std::size_t>(after - _marks.begin()) - 1,
            gap > 0 ? (distance - mark.distance) / gap : 0};
}

Vec2 Spline::Point(float part) const {
    if (_marks.size() < 2) {
        return _marks.empty() ? Vec2() : _marks[0].point;
    }
    const auto [mark, rest] = Find(part);
    return Mix(_marks[mark].point, _marks[mark + 1].point, rest);
}

Vec2 Spline::Tangent(float part) const {
    if (_marks.size() < 2) {
        return {1, 0};
    }
    const std::size_t mark = Find(part).first;
    const Vec2 way = _marks[mark + 1].point - _marks[mark].point;
    return way.Length() > 0 ? way / way.Length() : Vec2(1, 0);
}

float Spline::Nearest(Vec2 point) const {
    float nearest = 0;
    float least = -1;
    for (std::size_t i = 0; i + 1 < _marks.size(); ++i) {
        const Vec2 way = _marks[i + 1].point - _marks[i].point;
        const float square = Dot(way, way);
        const float rest = square > 0 ? std::clamp(Dot(point - _marks[i].point, way) / square, 0.f, 1.f) : 0;
        const float away = (_marks[i].point + way * rest - point).Length();
        if (least < 0 || away < least) {
            least = away;
            nearest = (_marks[i].distance + way.Length() * rest) / std::max(Length(), 1e-6f);
        }
    }
    return nearest;
}
