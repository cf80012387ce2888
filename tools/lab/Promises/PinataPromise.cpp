// What the list of a team's gifts shows against what the player then has.
#include <numeric>

#include "engine/Core/ParseNumber.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/UI/Popup/SideGigs/PinataRows.h"
#include "game/UI/Popup/SideGigs/PinataSheets.h"
#include "tools/lab/Promises/HeldCards.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// By the picture that stands for it.
std::map<std::string, int> PinataWealth() {
  const auto cards = HeldCards();
  const int count = std::accumulate(cards.begin(), cards.end(), 0,
                                    [](int sum, const auto& kind) { return sum + kind.second; });
  return {{"ui_icon_gem", State().Gems()},
          {"ui_icon_tokin", State().GetTokinsAtLocation(FirstLocationId)},
          {"cards", count}};
}

std::map<std::string, int> ReadGifts() {
  std::map<std::string, int> said;
  const auto list = Engine::FindBelow<PinataRewardList>(PopupPinataRewards::Instance()->Object());
  for (const auto& row : list->CurrentDisplayItems()) {
    // Rows out of sight are asleep.
    for (const auto& prize : Engine::FindAllBelow<Engine::Button>(row->Object(), Engine::Among::All)) {
      const auto icon = Engine::FindBelow<Engine::Image>(prize->Object().Child(0), Engine::Among::All);
      const auto amount = Engine::FindBelow<Engine::Label>(prize->Object(), Engine::Among::All);
      if (!icon->sprite()) continue;
      const bool isCard = icon->sprite()->Name.find("card") != std::string::npos;
      said[isCard ? "cards" : icon->sprite()->Name] += Engine::ParseNumber<int>(amount->Text()).value_or(1);
    }
  }
  return said;
}

const Promise TeamGifts([](Session& session, Ledger& ledger) {
  if (EventManager::IsCurrentLocationEvent()) return;
  SideGigSetting bash;
  bash.Key = "promised";
  bash.SideGigBalanceId = "bash";
  bash.EndTimestamp = TimeManager::Time() + 3600;
  const auto record = Engine::MakePtr<PinataSideGigState>();
  record->Team->TeamId = "lab";
  record->Team->TeamCandies = 1'000'000;
  record->Pinata->PersonalBustCount = 2;
  auto& bashes = State().Challenges->PinataSideGigs;
  if (!bashes) bashes = Engine::MakePtr<PinataSideGigManagerState>();
  bashes->States.Set(bash.Key, record);
  PinataSideGigTypeHandler& pinatas = *PinataSideGigTypeHandler::Instance();
  pinatas.EnsureController(bash);
  Screens::Show("PopupPinataRewards", {.Key = bash.Key});
  std::map<std::string, int> said = ReadGifts();
  const auto before = PinataWealth();
  PopupPinataRewards::Instance()->OnClaimClicked();
  for (const auto& [kind, amount] : PinataWealth())
    ledger.Expect("team's gifts", kind, said[kind], amount - before.at(kind));
  Promise::CloseScreens(session);
  pinatas.RemoveSideGig(bash.Key);
});

}  // namespace
}  // namespace Tools::Lab
