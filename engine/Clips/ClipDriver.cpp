/*
 * Moves the time of one clip on one object, shows the matching pose and passes the moments it
 * reaches. Begin and Hold both reset that state through Select; while the driver is listed in
 * Clips, TakeTurn hands the game time since the last turn to Advance, from which ClipPlayer calls
 * Run. A handler may stop, move or replace the clip in the middle of Run, so Select, Halt and a
 * Seek to another time raise _changes, and Run gives up once the count differs.
 */
#include "engine/Clips/ClipDriver.h"

#include <algorithm>
#include <cmath>

#include "engine/Clips/Clips.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/Binding.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {
namespace {

// Sums of frame times fall short of round numbers by a hair, which must not cost a whole frame.
constexpr double TimeTolerance = 1e-5;
// A shorter clip plays once: its laps would take up the frame.
constexpr float ShortestLoop = 0.001f;

std::string NoHandlerFor(const ClipMoment& moment) {
  return moment.Place + ": nothing above has a handler named " + moment.Name;
}

}  // namespace

void ClipDriver::SetCulled(bool isCulled) {
  if (!std::exchange(_isCulled, isCulled) || isCulled || !_isPlaying) return;
  // A culled loop without moments leaves the list, so it is listed again here and goes on from
  // where it rested. The pose follows because Run may have moved the time without posing.
  Wake();
  ShowPose();
}

void ClipDriver::Enabled() {
  SetCulled(ViewCulling::Hides(Object()).value_or(_isCulled));
  _playedUntil = Clock::Current().GameTime();
  if (IsBusy()) Wake();
}

void ClipDriver::Fields(FieldList& f) {
  f("speed", _speed);
  f("poses", _poses);
}

void ClipDriver::Begin(const Clip* clip, bool loops, Pose::Others others, float fadeSeconds) {
  Select(clip, loops, others, fadeSeconds);
  _isPlaying = true;
  // The time that this frame took lies before the start.
  _playedUntil = Clock::Current().GameTime();
  Wake();
  if (!_isCulled) ShowPose();
}

void ClipDriver::Hold(const Clip* clip, bool loops, Pose::Others others, float time) {
  Select(clip, loops, others, 0);
  _isPlaying = false;
  Seek(time);
}

void ClipDriver::Halt() {
  _changes++;
  _isPlaying = false;
  _fadeLeft = 0;
}

void ClipDriver::Seek(float time) {
  const float length = _clip ? _clip->Length : 0;
  if (_loops && length > 0 && time > length) time = std::fmod(time, length);
  // Without a clip this gives 0, the time it already has, so the branch below never reads a null
  // _clip.
  time = time > 0 ? std::min(time, length) : 0;
  // Staying in place must not arm a moment again that has just been passed.
  if (time != Time()) {
    _changes++;
    _time = time;
    // A moment at exactly this time is still ahead: after a seek to 0.4, one at 0.4 passes in the
    // next run.
    _nextMoment =
        std::ranges::lower_bound(_clip->Moments, time, {}, &ClipMoment::Time) - _clip->Moments.begin();
  }
  ShowPose();
}

std::optional<double> ClipDriver::Run(double seconds) {
  const bool wasFading = _fadeLeft > 0;
  _fadeLeft = std::max(_fadeLeft - static_cast<float>(seconds), 0.0f);
  if (!_isPlaying) {
    if (wasFading) ShowPose();
    return std::nullopt;
  }

  const std::uint32_t changes = _changes;
  const std::span<const ClipMoment> moments = _clip ? _clip->Moments : std::span<const ClipMoment>();
  const double length = _clip ? _clip->Length : 0;
  // Clamped again, since Fields binds _speed directly and bypasses SetSpeed.
  const double speed = std::clamp(_speed, 0.0f, HighestSpeed);
  // With length 1, time 0.9, speed 2 and 0.1 seconds, this is 1.1. A loop goes on to 0.1 of the
  // next lap; a clip that ends gives back 0.1 / 2 = 0.05 seconds.
  double end = _time + seconds * speed;
  while (true) {
    while (_nextMoment < moments.size() && moments[_nextMoment].Time <= end + TimeTolerance) {
      if (!IsRunning()) return std::nullopt;
      // Counted before the handler runs: one that seeks sets _nextMoment itself, and a later
      // increment would skip a moment.
      const ClipMoment& moment = moments[_nextMoment++];
      _time = moment.Time;
      ShowPose();
      Pass(moment);
      if (changes != _changes) return std::nullopt;
      // Hidden by the handler: the rest of the frame did not happen for it.
      if (!IsRunning()) end = _time;
    }
    if (end + TimeTolerance < length) {
      // A moment can pass a hair early, at 0.4 when the end is 0.399995; the time must not step
      // back behind it.
      _time = std::max(end, _time);
      if (!_isCulled && IsRunning()) ShowPose();
      return std::nullopt;
    }
    end = std::max(end - length, 0.0);
    if (!_loops || length < ShortestLoop) break;
    _time = 0;
    _nextMoment = 0;
  }

  _isPlaying = false;
  _time = length;
  if (IsRunning()) ShowPose();
  if (changes != _changes) return std::nullopt;
  return speed > 0 ? end / speed : 0;
}

bool ClipDriver::IsBusy() const {
  if (_isCulled && _loops && _clip && _clip->Moments.empty()) return false;
  return _isPlaying || _fadeLeft > 0;
}

void ClipDriver::Wake() {
  if (_isListed || !IsRunning()) return;
  _isListed = true;
  _playedUntil = Clock::Current().GameTime();
  Clips::Current()._busy.emplace_back(*this);
}

void ClipDriver::AddProblems(std::string_view clipName, std::vector<std::string>& problems) const {
  const auto add = [&](std::string problem) {
    problem += " (" + Describe(*this) + ")";
    if (std::ranges::count(problems, problem) == 0) problems.push_back(std::move(problem));
  };
  if (clipName.empty()) return;
  const Clip* clip = Clips::Current().Find(clipName);
  if (!clip) return add("there is no clip " + std::string(clipName));
  for (const ClipTrack& track : clip->Tracks) {
    if (!Channel(track).Resolve(Object())) add(track.Place + ": nothing to drive at \"" + track.Path + '"');
  }
  for (const ClipMoment& moment : clip->Moments) {
    if (!moment.CallsHandler) continue;
    const Binding binding = Binding::Nearest(Object(), moment.Name);
    if (!binding.Target) {
      add(NoHandlerFor(moment));
    } else if (!binding.handler->Accepts(moment.Argument)) {
      add(moment.Place + ": " + moment.Name + " does not take \"" + moment.Argument + '"');
    }
  }
}

void ClipDriver::TakeTurn() {
  const double now = Clock::Current().GameTime();
  // The mark moves before Advance runs, so a fault there does not play the same seconds twice.
  Advance(now - std::exchange(_playedUntil, now));
}

void ClipDriver::SkipTurn() { _playedUntil = Clock::Current().GameTime(); }

void ClipDriver::Select(const Clip* clip, bool loops, Pose::Others others, float fadeSeconds) {
  _changes++;
  _clip = clip;
  _loops = loops;
  _time = 0;
  _nextMoment = 0;
  _fadeSeconds = _fadeLeft = std::max(fadeSeconds, 0.0f);
  if (_poses) _pose.Select(clip, others);
}

void ClipDriver::ShowPose() {
  if (!_poses) return;
  // A fade that has time left began above 0, so the divisor is never 0. With 0.1 of 0.4 seconds
  // left the share is 0.75 before easing.
  _pose.Show(Object(), Time(), _fadeLeft > 0 ? Eased(Ease::InOutSine, 1 - _fadeLeft / _fadeSeconds) : 1);
}

void ClipDriver::Pass(const ClipMoment& moment) {
  const auto place = [&] { return moment.Place + ", " + Describe(*this); };
  if (moment.CallsHandler && IsAlive()) {
    // Sought each time, since pools and the game move objects to other parents.
    const Binding binding = Binding::Nearest(Object(), moment.Name);
    if (!binding.Target) Clips::Current().ReportOnce(NoHandlerFor(moment));
    Guarded(place, [&] { binding.Invoke(moment.Argument); });
  }
  // Guarded apart from the handler, so that a fault there does not keep the event from its
  // listeners.
  Guarded(place, [&] { OnMoment.Raise(moment.Name, moment.Argument); });
}

}  // namespace Engine
