// The price of another name, and the face that each chest of the week hides from whoever lacks one.
#include "engine/Core/ParseNumber.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Profile/PopupChooseName.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

const Promise AnotherName([](Session& session, Ledger& ledger) {
  GameState& game = *BaseNonComponent::gameState();
  // Any name but the one entered below will do. If the player already had that one, the wait would
  // end at once, before anything was paid.
  game.Account->SetPlayerName("Budd", false);
  // Given before the gems are counted, so that the gift does not enter the difference.
  game.AddGems(1000, false, "lab");
  PopupChooseName& screen = *PopupChooseName::Instance();
  screen.ShowNamePopup("lab", {});
  const auto price = Engine::FindByPath(screen.Object(), "SetNameToggle/Reset/Price");
  // A price that cannot be read counts as 0, which then breaks the promise if gems are taken.
  const double said = Engine::ParseNumber<double>(Engine::FindOn<Engine::Label>(*price)->Text()).value_or(0);
  const int before = game.Gems();
  Engine::FindBelow<Engine::TextField>(screen.Object())->SetText("LuckyToad");
  screen.OnNameSubmit();
  // The gems are compared only once the new name has arrived in the account, since submitting it
  // need not change it at once.
  session.played.RunUntil([&] { return game.Account->PlayerName == "LuckyToad"; });
  ledger.Expect("name", "another name", said, before - game.Gems());
  Promise::CloseScreens(session);
});

const Promise Faces([](Session&, Ledger& ledger) {
  SavedAccount& account = *BaseNonComponent::gameState()->Account;
  for (const auto& chest : GameSettingsManager::Settings().GoalRewardScheduleSettings) {
    if (!chest->IsWeekly()) continue;
    // Emptied before each chest, so the player lacks every face and the size of the list
    // afterwards is what this chest alone gave. Otherwise the second chest would be credited with
    // the face of the first.
    account.PlayerAvatars.clear();
    RewardsSource source(ERewardSourceType::CRATE, "lab", ERewardDisplayType::NONE, FirstLocationId);
    RewardManager::GiveRewards(source.OpenLootBox(chest->LootBoxId));
    // The usual slack of 0.02 is far less than one face, so both none and two count as broken.
    ledger.Expect("face", chest->Id, 1, static_cast<double>(account.PlayerAvatars.size()));
  }
});

}  // namespace
}  // namespace Tools::Lab
