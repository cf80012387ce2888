#pragma once

#include <functional>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Economy/ProfileQueries.h"

namespace Tovra {

struct ProfileState;

// Asks the server who another player is.
class ProfileStateManager final : public BaseGameManager<ProfileStateManager>, public ProfileQueries {
 public:
  // Called once, unless the owner has ended by then: with null where the server knows no such player or does
  // not answer.
  static void QueryForProfileState(std::string_view playerId,
                                   std::function<void(const Engine::Ptr<ProfileState>&)> callback,
                                   const Engine::Mortal& owner);

  // Gems for a name that the last run had not seen granted.
  void OnBootupCompleted() override;
};

}  // namespace Tovra
