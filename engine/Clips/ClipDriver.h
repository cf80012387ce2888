#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Clips/Pose.h"
#include "engine/Core/Event.h"
#include "engine/Scene/Component.h"

namespace Engine {

// The base of what plays clips on its object: it keeps the time, poses, and passes each moment exactly once.
// While it is hidden, disabled or still, so is its time.
class ClipDriver : public Component {
 public:
  static constexpr float HighestSpeed = 1000;

  // The one that plays or was shown last.
  const Clip* CurrentClip() const { return _clip; }
  // Also while it waits to be shown.
  bool IsPlaying() const { return _isPlaying; }
  // In the clip's seconds, from the start of the present lap.
  float Time() const { return static_cast<float>(_time); }
  float Speed() const { return _speed; }
  // Kept within 0 and the highest speed.
  void SetSpeed(float speed) { _speed = speed > 0 ? std::min(speed, HighestSpeed) : 0; }
  // For what is off screen: time and moments go on, but it is posed only at moments and at the end. A
  // loop without moments rests meanwhile.
  void SetCulled(bool isCulled);

  // What keeps its clips from working on this object as it stands, a line each.
  virtual std::vector<std::string> Problems() const = 0;

  void Enabled() override;
  void Fields(FieldList& f);

  // Name and argument, after the moment's handler.
  Event<std::string_view, std::string_view> OnMoment;

 protected:
  // Both show the pose at once, also while hidden. The clip may be none.
  void Begin(const Clip* clip, bool loops, Pose::Others others, float fadeSeconds = 0);
  void Hold(const Clip* clip, bool loops, Pose::Others others, float time);
  void Halt();
  // Passes no moment on the way.
  void Seek(float time);
  // When the clip comes to its end in this call: the game seconds that are left over.
  std::optional<double> Run(double seconds);
  // Asks for a turn in this frame or the next.
  void Wake();

  bool IsLooping() const { return _loops; }
  void SetLooping(bool loops) { _loops = loops; }
  void AddProblems(std::string_view clipName, std::vector<std::string>& problems) const;

  virtual void Advance(double seconds) = 0;
  virtual bool IsBusy() const;

 private:
  friend class Clips;

  void TakeTurn();
  void SkipTurn();
  void Select(const Clip* clip, bool loops, Pose::Others others, float fadeSeconds);
  void ShowPose();
  void Pass(const ClipMoment& moment);

  Pose _pose;
  const Clip* _clip = nullptr;
  double _time = 0;
  std::size_t _nextMoment = 0;
  // The game time up to which it has played.
  double _playedUntil = 0;
  // Tells a run that a handler has stopped, moved or replaced it.
  std::uint32_t _changes = 0;
  float _speed = 1;
  float _fadeSeconds = 0;
  float _fadeLeft = 0;
  bool _loops = false;
  bool _isPlaying = false;
  bool _isCulled = false;
  // False where a Puppet shows the clip.
  bool _poses = true;
  bool _isListed = false;
};

}  // namespace Engine
