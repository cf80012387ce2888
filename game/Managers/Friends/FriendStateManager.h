#pragma once

#include <functional>
#include <vector>

#include "engine/Routines/Routine.h"
#include "game/Core/BaseGameManager.h"
#include "game/State/Player/FriendQueries.h"

namespace Tovra {

class ApiResponse;

// Keeps the saved list of friends as the server has it. Whoever plays alone, without a server for others,
// keeps the list that he has.
class FriendStateManager final : public BaseGameManager<FriendStateManager>, public FriendQueries {
 public:
  using OnResult = std::function<void(bool wasReplaced)>;

  // The list has been replaced.
  static inline Engine::Event<> OnFriendsUpdated;

  // Sends the last local save along, and therefore waits for the next frame. Who asks while another answer is
  // awaited gets the later one.
  void QueryForFriendState(OnResult onResult = {});

  void Started() override;

  // With the next query, which clears it.
  bool ShouldLoadPlatformFriends = false;

 private:
  Engine::Routine<> Query(int number);
  bool TakeFriends(const ApiResponse& reply) const;

  int _lastQuery = 0;
  std::vector<OnResult> _waiting;
};

}  // namespace Tovra
