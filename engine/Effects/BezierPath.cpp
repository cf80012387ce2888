/*
 * Turns points with handles into a cubic curve that can be walked at an even pace. The curve is
 * cut into short chords whose summed lengths are kept from the first question on. Length and
 * position are both read from these samples, so the points have to be there before anything is
 * asked.
 */
#include "engine/Effects/BezierPath.h"

#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

const ComponentRegistration<BezierPath> RegisteredBezierPath;

constexpr int SamplesPerCurve = 32;

Vector2 Between(const BezierPath::Point& from, const BezierPath::Point& to, float share) {
  const float rest = 1 - share;
  return from.Position * (rest * rest * rest) + (from.Position + from.Handle) * (3 * rest * rest * share) +
         (to.Position - to.Handle) * (3 * rest * share * share) + to.Position * (share * share * share);
}

}  // namespace

void BezierPath::Point::Fields(FieldList& f) {
  f("position", Position);
  f("handle", Handle);
}

float BezierPath::Length() const { return Samples().back().Distance; }

Vector2 BezierPath::PointAt(float share) const {
  const float distance = share > 0 ? std::min(share, 1.0f) * Length() : 0;
  // The first sample lies at 0 and the distance is never below that, so a sample precedes the one
  // found. With samples at 0, 10 and 30, a distance of 15 lies a quarter of the way from 10 to 30.
  const auto after = std::ranges::upper_bound(Samples(), distance, {}, &Sample::Distance);
  const Sample& before = after[-1];
  if (after == _samples.end()) return transform().ToWorld(before.Position);
  const float part = (distance - before.Distance) / (after->Distance - before.Distance);
  return transform().ToWorld(before.Position + (after->Position - before.Position) * part);
}

void BezierPath::Fields(FieldList& f) { f("points", _points); }

const std::vector<BezierPath::Sample>& BezierPath::Samples() const {
  if (!_samples.empty()) return _samples;
  _samples.push_back({_points.empty() ? Vector2{} : _points.front().Position});
  for (std::size_t index = 1; index < _points.size(); index++) {
    for (int step = 1; step <= SamplesPerCurve; step++) {
      const Vector2 position = Between(_points[index - 1], _points[index], 1.0f * step / SamplesPerCurve);
      const Sample last = _samples.back();
      _samples.push_back({position, last.Distance + (position - last.Position).Length()});
    }
  }
  return _samples;
}

}  // namespace Engine
