// The list in a crate's information against a hundred of that crate.
#include "engine/Core/ParseNumber.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Store/PopupChestInfo.h"
#include "tools/lab/Promises/HeldCards.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr int Times = 100;

// What each crate holds for certain, by its name. A line with a chance is no promise.
std::map<std::string, double> ReadList() {
  std::map<std::string, double> said;
  const auto list = Engine::FindBelow<ChestContentList>(PopupChestInfo::Instance()->Object());
  // It fills only the rows in sight by itself.
  list->CurrentDisplayItems();
  for (const auto& name : Engine::FindAllBelow<Engine::Label>(list->Object(), Engine::Among::All)) {
    // Rows are found by their name label. One whose parent is inactive shows nothing to the player
    // and is passed over.
    if (name->Object().Name() != "NameLabel" || !name->Object().Parent()->IsActive()) continue;
    // Stays 0 when the row has no count label or its text is no number.
    double count = 0;
    bool isCertain = true;
    for (const auto& label :
         Engine::FindAllBelow<Engine::Label>(*name->Object().Parent(), Engine::Among::All)) {
      const std::string text(label->Text());
      if (label->Object().Name() == "CountLabel") count = Engine::ParseNumber<double>(text).value_or(0);
      if (label->Object().Name() == "ChanceLabel") isCertain = !text.ends_with(" in 100");
    }
    std::string kind(name->Text());
    // Brings the row's singular to the plural that CheckCrate looks up, so "Common card" is kept
    // as "Common cards".
    if (kind.ends_with(" card") || kind.ends_with(" Point")) kind += 's';
    if (isCertain) said[kind] = count;
  }
  return said;
}

// Merges cards, boosts and currencies into one map under the words of the screens, so that two
// calls can be subtracted kind by kind. Boosts come from the event's inventory if the keeper has
// an event state, and from the business otherwise.
std::map<std::string, double> Held(const std::string& keeper) {
  std::map<std::string, double> held;
  for (const auto& [kind, count] : HeldCards()) held[kind] = count;
  const auto& event = EventManager::FindEventState(keeper);
  for (const auto& [item, count] : event ? event->Inventory() : State().Business->InventoryState) {
    const auto& boost = GameSettingsManager::FindConsumableBoost(item);
    // Cards lie in the same inventory but have no boost setting, so they drop out here and are
    // counted through HeldCards alone.
    if (boost) held[boost->DescriptionAnywhere()] = count;
  }
  for (const ERewardType type :
       {ERewardType::Gems, ERewardType::Tokins, ERewardType::SkillPoints, ERewardType::Gears}) {
    const RewardKind& kind = RewardKind::Of(type);
    held[kind.Name({}, 2, keeper)] = kind.CountOwned({}, keeper);
  }
  return held;
}

void CheckCrate(Session& session, Ledger& ledger, const std::string& key,
                const Engine::Ptr<LootBoxSetting>& box) {
  const std::string& keeper = box->TargetLocationId;
  // Cards are counted where the player stands.
  if (EventManager::IsCurrentLocationEvent() && !EventManager::IsEventId(keeper)) return;
  Screens::Show("PopupChestInfo", {.Key = key});
  session.played.game.RunFor(0.5);
  // Has to be read while the screen is still open.
  auto said = ReadList();
  Promise::CloseScreens(session);
  // Not const, because a kind that was not held before is looked up with [] below and then counts
  // as 0.
  auto before = Held(keeper);
  for (int time = 0; time < Times; time++) {
    RewardsSource source(ERewardSourceType::CRATE, "lab", ERewardDisplayType::NONE, keeper);
    RewardManager::GiveRewards(source.OpenLootBox(box, true));
  }
  std::map<std::string, double> arrived;
  for (const auto& [kind, held] : Held(keeper)) {
    // Strains and managers may share a line: "Common cards".
    const std::string shared = kind.substr(0, kind.find(' ')) + " cards";
    // Gives the average of one crate. If the list says "Common cards", 150 more "Common strain
    // cards" and 50 more "Common manager cards" arrive as 1.5 + 0.5 = 2.
    arrived[said.contains(shared) ? shared : kind] += (held - before[kind]) / Times;
  }
  // A promised kind that never came gets a 0 here, so that it is compared too.
  for (const auto& [kind, count] : said) arrived.try_emplace(kind, 0);
  for (const auto& [kind, each] : arrived) {
    // A kind missing from the list is held against 0, and so breaks the promise, once a crate
    // brings 1 or more of it on average. Rarer finds are left alone, since they may be the lines
    // with a chance.
    if (said.contains(kind) || each >= 1) ledger.Expect("crate", key + ": " + kind, said[kind], each);
  }
}

const Promise Crates([](Session& session, Ledger& ledger) {
  for (const auto& crate : GemPurchases::Crates())
    CheckCrate(session, ledger, crate->Key, GemPurchases::BoxOf(*crate));
  for (const auto& chest : GameSettingsManager::Settings().GoalRewardScheduleSettings) {
    const auto box = GameSettingsManager::FindMainGameLootBox(chest->LootBoxId);
    // CheckCrate takes the keeper from the box, both for the source of the rewards and for the
    // count, so it must be set first.
    box->TargetLocationId = std::string(FirstLocationId);
    CheckCrate(session, ledger, chest->LootBoxId, box);
  }
});

}  // namespace
}  // namespace Tools::Lab
