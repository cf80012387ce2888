/*
 * Puts a clip's values on an object through channels that clips share. Select picks the channels
 * of a clip and, unless the others stay, lists the driven ones that it leaves alone; Show brings
 * these back to rest as the weight rises, then applies the tracks.
 */
#include "engine/Clips/Pose.h"

#include <algorithm>

#include "engine/Scene/SceneObject.h"

namespace Engine {

void Pose::Select(const Clip* clip, Others others) {
  _pass++;
  _selected = Bind(clip);
  _returning.clear();
  if (others == Others::Stay) return;
  _returning.reserve(_channels.size());
  const std::vector<std::size_t>& driven = _bound[_selected].Channels;
  for (std::size_t index = 0; index < _channels.size(); index++) {
    _channels[index].BeginFade();
    if (_channels[index].IsDriven() && std::ranges::count(driven, index) == 0) _returning.push_back(index);
  }
}

void Pose::Show(SceneObject& root, float time, float weight) {
  if (_bound.empty()) return;
  const std::uint32_t pass = ++_pass;
  // Showing a channel can lead to another Select or Show, which raises _pass; this older call then
  // stops.
  for (std::size_t index = 0; pass == _pass && index < _returning.size(); index++) {
    Channel& channel = _channels[_returning[index]];
    if (channel.Resolve(root)) channel.ShowRest(weight);
  }
  // At full weight they are at rest and need no further showing.
  if (pass == _pass && weight >= 1) _returning.clear();
  for (std::size_t index = 0; pass == _pass && index < _bound[_selected].Channels.size(); index++) {
    const BoundClip& bound = _bound[_selected];
    Channel& channel = _channels[bound.Channels[index]];
    if (channel.Resolve(root)) channel.Show(bound.clip->Tracks[index], time, weight);
  }
}

std::size_t Pose::Bind(const Clip* clip) {
  const auto known = std::ranges::find(_bound, clip, &BoundClip::clip);
  if (known != _bound.end()) return known - _bound.begin();
  BoundClip& bound = _bound.emplace_back(BoundClip{.clip = clip});
  for (const ClipTrack& track : clip ? clip->Tracks : std::span<const ClipTrack>()) {
    const auto found = std::ranges::find_if(_channels, [&](const Channel& c) { return c.Serves(track); });
    // A new channel is added right after, so the end position is already its index. Channels are
    // only added, which keeps the stored indexes valid.
    bound.Channels.push_back(found - _channels.begin());
    if (found == _channels.end()) _channels.emplace_back(track);
  }
  return _bound.size() - 1;
}

}  // namespace Engine
