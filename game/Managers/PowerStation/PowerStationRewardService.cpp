/*
 * Books a power station's reward into the played game and then calls the callback that fits the
 * outcome, if there is one.
 */
#include "game/Managers/PowerStation/PowerStationRewardService.h"

#include "game/Core/PlayedGame.h"
#include "game/State/GameState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// False where nothing can be booked.
bool Give(std::string_view stationId, const PowerStationRewardSetting& reward) {
  const bool areGems = reward.Type == "Gems";
  // Another type counts as given, so the caller hears of success though nothing is booked.
  if (!areGems && reward.Type != "Tokins") return true;
  // The amount comes as text: "250" books 250 and "0" books nothing more than 0, while a negative
  // number or text without a number fails.
  const auto amount = Strings::ToNumber<int>(reward.Key);
  const auto& game = PlayedGame::State();
  if (!game || !amount || *amount < 0) return false;
  const std::string source =
      stationId.empty() ? "" : Strings::Format("power_station_{0}", {std::string(stationId)});
  areGems ? game->AddGems(*amount, false, source) : game->AddTokins(*amount, source);
  return true;
}

}  // namespace

void PowerStationRewardService::ClaimReward(std::string_view stationId,
                                            const PowerStationRewardSetting& reward,
                                            const std::function<void()>& onSuccess,
                                            const std::function<void()>& onFailure) {
  const std::function<void()>& answer = Give(stationId, reward) ? onSuccess : onFailure;
  if (answer) answer();
}

}  // namespace Tovra
