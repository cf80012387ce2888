/*
 * Sets a clip player to a pose at once, or wraps playing and posing as sequence steps.
 */
#include "game/Quelmar/QuelmarAnimatonExtensions.h"

#include "engine/Clips/ClipPlayer.h"

namespace Quelmar::QuelmarAnimatonExtensions {

using namespace Engine;

void JumpToEnd(ClipPlayer& player, std::string_view clipName) {
  player.Sample(player.Length(clipName), clipName);
}

void JumpToFirstFrame(ClipPlayer& player) { player.Sample(0); }

Sequence DOPlayAnimationClip(ClipPlayer& player, std::string_view clipName) {
  const Sequence sequence(player);
  if (!player.Find(clipName)) return sequence;
  // The name is copied, since the step may run after the caller's text is gone. The player is held
  // by reference and must outlive it. The wait that follows lasts as long as the clip.
  sequence.Call([&player, name = std::string(clipName)] { player.Play(name); });
  return sequence.Wait(player.Length(clipName));
}

Sequence DOPlayCurrentAnimationClip(ClipPlayer& player) { return DOPlayAnimationClip(player, {}); }

Sequence DOSetAnimationToLastFrame(ClipPlayer& player, std::string_view clipName) {
  return Sequence(player).Call([&player, name = std::string(clipName)] { JumpToEnd(player, name); });
}

}  // namespace Quelmar::QuelmarAnimatonExtensions
