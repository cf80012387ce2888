#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

class ApiRequest;
class ApiResponse;
struct GoalState;

// Posts the scores of goals to the server, one at a time, and tries again when that fails. What has not
// arrived when the game ends is lost, so goals wait with their progress until the way is free.
class TournamentScoreManager final : public BaseGameManager<TournamentScoreManager> {
 public:
  TournamentScoreManager();
  ~TournamentScoreManager() override;

  bool HasPendingScores() const { return _request || !_pending.empty() || _scheduledRetryCount > 0; }

  // For all of its progress since it began.
  void SubmitScoreForGoal(const GoalState& goal);

 private:
  struct TournamentScoreData {
    Engine::Ptr<TournamentEventState> Tournament;
    // Tells the server a score that comes again from another one.
    std::string Id;
    std::string GoalId;
    int Score = 0;
    double TimeToComplete = 0;
    int SubmitFailCount = 0;
  };

  void PostNext();
  void Receive(TournamentScoreData score, const ApiResponse& reply);
  void TryLater(TournamentScoreData score);

  std::unique_ptr<ApiRequest> _request;
  // The oldest first.
  std::vector<TournamentScoreData> _pending;
  int _scheduledRetryCount = 0;
};

}  // namespace Tovra
