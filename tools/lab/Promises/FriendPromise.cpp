// What another friend is said to bring, against what he brings to the business here.
#include "engine/Core/ParseNumber.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Friends/PopupAddFriend.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

const Promise AnotherFriend([](Session& session, Ledger& ledger) {
  using namespace Tovra;
  GameStateQuery& query = *GameStateQuery::Instance();
  // The later rate is divided by this one, which is why a rate of zero, or one that is no number,
  // ends the check.
  const double before = query.ProfitPerSecond();
  // The bonus is for towns.
  if (EventManager::IsCurrentLocationEvent() || !(before > 0)) return;
  Screens::Show("PopupAddFriend");
  const auto label = Engine::FindNamed(PopupAddFriend::Instance()->Object(), "AnticipatedProfit");
  const std::string text = Engine::FindOn<Engine::Label>(*label)->Text();
  // Drops the first and the last character: "+25%" leaves "25", which is compared as the factor
  // 1.25.
  const std::string digits = text.substr(1, text.size() - 2);
  auto& friends = BaseComponent::gameState()->Account->Friends;
  // Only a player without friends is tested. The ratio then shows what the first friend brings,
  // and clearing the list afterwards restores it as it was.
  if (friends.empty()) {
    friends.push_back(Engine::MakePtr<FriendState>());
    // Called after each change of the list, and before the rate is read again.
    RateMarks::ProfitMultipliersChanged();
    ledger.Expect("a friend", text, 1 + Engine::ParseNumber<double>(digits).value_or(0) / 100,
                  query.ProfitPerSecond() / before, 0.001);
    friends.clear();
    RateMarks::ProfitMultipliersChanged();
  }
  Promise::CloseScreens(session);
});

}  // namespace
}  // namespace Tools::Lab
