/*
 * Lists a friend's details, all of them strings, under their short record keys.
 */
#include "game/State/Player/FriendState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void FriendState::Fields(Engine::FieldList& f) {
  f("i", PlayerId);
  f("n", Name);
  f("p", PictureUrl);
  f("avs", AvatarSelection);
  f("hl", HighestLocation);
  f("osp", PlatformFriend);
}

}  // namespace Tovra
