#pragma once

#include "engine/Clips/ClipDriver.h"

namespace Engine {

// Plays one clip at a time on its object. A clip is named by its local name or by that of its file; the empty
// name is the default clip. A missing clip is skipped.
class ClipPlayer final : public ClipDriver {
 public:
  const Clip* Find(std::string_view name = {}) const;
  // At a speed of 1; 0 for a missing clip.
  float Length(std::string_view name = {}) const;
  using ClipDriver::IsPlaying;
  bool IsPlaying(std::string_view name) const { return IsPlaying() && CurrentClip() == Find(name); }
  std::vector<std::string> Problems() const override;

  // Replaces what had that local name.
  void AddClip(std::string_view name, std::string_view file);
  // For the clip that plays and all later ones. With none, each does as its file says.
  void SetLoops(std::optional<bool> loops);

  // From the start, whose pose is shown at once. While hidden, it waits there. False for a missing clip.
  bool Play(std::string_view name = {});
  // The pose stays.
  void Stop() { Halt(); }
  // Both move the current or else the default clip, playing or not, and pass no moment on the way.
  void SetTime(float time);
  void Rewind() { SetTime(0); }
  // Stops, and shows the pose of that time without any moment.
  void Sample(float time, std::string_view name = {});

  void Enabled() override;
  void Fields(FieldList& f);

  std::string DefaultClip;
  // Each time that it is shown, unless a clip was started for that showing.
  bool PlaysOnEnable = false;

  Event<> OnFinished;

 private:
  struct NamedClip {
    std::string Name;
    std::string File;

    void Fields(FieldList& f);
  };

  void Advance(double seconds) override;
  bool Loops(const Clip& clip) const { return _loopsAll.value_or(clip.Loops); }

  std::vector<NamedClip> _clips;
  std::optional<bool> _loopsAll;
  bool _awaitsShowing = false;
};

}  // namespace Engine
