#include "game/Quelmar/QuelmarAnimatonExtensions.h"

#include "engine/Clips/ClipPlayer.h"

namespace Quelmar::QuelmarAnimatonExtensions {

using namespace Engine;

void JumpToEnd(ClipPlayer& player, std::string_view clipName) {
  player.Sample(player.Length(clipName), clipName);
}

void JumpToFirstFrame(ClipPlayer& player) { player.Sample(0); }

}  // namespace Quelmar::QuelmarAnimatonExtensions
