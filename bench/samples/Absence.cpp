#include "bench/samples/Absence.h"

#include "bench/samples/PlayedGame.h"
#include "bench/samples/Reread.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/State/GameState.h"
#include "game/State/Store/VIPState.h"

namespace Bench {

using namespace Tovra;

void StayAway(PlayedGame& played, double seconds) {
  constexpr double SecondsToComeBack = 2;
  played.platform.Events().Pause();
  played.game.RunFrame();
  played.platform.JumpClock(seconds);
  played.platform.Events().Resume();
  played.game.RunFor(SecondsToComeBack);
}

void BecomeVip() {
  constexpr std::int64_t MonthSeconds = 30 * 86'400;
  const auto world = Reread(GameConfigData::CurrentData());
  const auto offer = world->Settings.VIP.emplace_back(Engine::MakePtr<VIPSetting>());
  offer->Active = offer->AdFree = true;
  GameConfigData::Replace(Reread(world));

  const auto subscription = Engine::MakePtr<SubscriptionStatus>();
  subscription->ExpireTs = TimeManager::Time() + MonthSeconds;
  GameStateManager::State()->vipState()->SubscriptionInfo = subscription;
  RateMarks::EverythingChanged();
}

}  // namespace Bench
