#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// An entry of the friend list.
struct FriendState {
  void Fields(Engine::FieldList& f);

  std::string PlayerId;
  std::string Name;
  std::string PictureUrl;
  std::string AvatarSelection;
  std::string HighestLocation;
  std::string PlatformFriend;
};

}  // namespace Tovra
