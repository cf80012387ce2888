/*
 * Looks a clip up by name and plays it through the base class. Play and Sample pass the clip to
 * Begin or Hold and leave what it does not drive as it is; each turn comes back through Advance,
 * which raises OnFinished once Run reports the end.
 */
#include "engine/Clips/ClipPlayer.h"

#include <algorithm>

#include "engine/Clips/Clips.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

const ComponentRegistration<ClipPlayer> RegisteredClipPlayer;

}  // namespace

const Clip* ClipPlayer::Find(std::string_view name) const {
  if (name.empty()) name = DefaultClip;
  const auto local = std::ranges::find(_clips, name, &NamedClip::Name);
  return Clips::Current().Find(local == _clips.end() ? name : local->File);
}

float ClipPlayer::Length(std::string_view name) const {
  const Clip* clip = Find(name);
  return clip ? clip->Length : 0;
}

std::vector<std::string> ClipPlayer::Problems() const {
  std::vector<std::string> problems;
  if (std::ranges::count(_clips, DefaultClip, &NamedClip::Name) == 0) AddProblems(DefaultClip, problems);
  for (const NamedClip& clip : _clips) AddProblems(clip.File, problems);
  return problems;
}

void ClipPlayer::AddClip(std::string_view name, std::string_view file) {
  // Copied before the old entry goes, as the name may be a view into it.
  NamedClip clip{std::string(name), std::string(file)};
  std::erase_if(_clips, [&](const NamedClip& other) { return other.Name == clip.Name; });
  _clips.push_back(std::move(clip));
}

void ClipPlayer::SetLoops(std::optional<bool> loops) {
  _loopsAll = loops;
  if (CurrentClip()) SetLooping(Loops(*CurrentClip()));
}

bool ClipPlayer::Play(std::string_view name) {
  const Clip* clip = Find(name);
  if (!clip) return false;
  _awaitsShowing = !IsRunning();
  Begin(clip, Loops(*clip), Pose::Others::Stay);
  return true;
}

void ClipPlayer::SetTime(float time) { CurrentClip() ? Seek(time) : Sample(time); }

void ClipPlayer::Sample(float time, std::string_view name) {
  if (const Clip* clip = Find(name)) Hold(clip, Loops(*clip), Pose::Others::Stay, time);
}

void ClipPlayer::Enabled() {
  ClipDriver::Enabled();
  // The exchange comes first, so the flag is cleared either way. A clip started while hidden goes
  // on; one stopped since then gives way to the default clip.
  const bool wasStarted = std::exchange(_awaitsShowing, false) && IsPlaying();
  if (PlaysOnEnable && !wasStarted) Play();
}

void ClipPlayer::Fields(FieldList& f) {
  ClipDriver::Fields(f);
  f("clip", DefaultClip);
  f("clips", _clips);
  f("playsOnEnable", PlaysOnEnable);
  f("loop", _loopsAll);
}

void ClipPlayer::NamedClip::Fields(FieldList& f) {
  f("name", Name);
  f("clip", File);
}

void ClipPlayer::Advance(double seconds) {
  // Tests whether there is a result, not its size: an end with 0 seconds left over counts too.
  if (Run(seconds)) OnFinished.Raise();
}

}  // namespace Engine
