// The list in a crate's information against a hundred of that crate.
#include "engine/Core/ParseNumber.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Promises/HeldCards.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr int Times = 100;

// What each crate holds for certain, by its name. A line with a chance is no promise.
std::map<std::string, double> ReadList() {
  std::map<std::string, double> said;
  const auto screen = PopupController::Instance()->TopMostPopup();
  for (const auto& name : Engine::FindAllBelow<Engine::Label>(screen->PopupGameObject())) {
    if (name->Object().Name() != "NameLabel") continue;
    double count = 0;
    bool isCertain = true;
    for (const auto& label : Engine::FindAllBelow<Engine::Label>(*name->Object().Parent())) {
      const std::string text(label->Text());
      if (label->Object().Name() == "CountLabel") count = Engine::ParseNumber<double>(text).value_or(0);
      if (label->Object().Name() == "ChanceLabel") isCertain = !text.ends_with(" in 100");
    }
    std::string kind(name->Text());
    if (kind.ends_with(" card") || kind.ends_with(" Point")) kind += 's';
    if (isCertain) said[kind] = count;
  }
  return said;
}

std::map<std::string, double> Held(const std::string& keeper) {
  std::map<std::string, double> held;
  for (const auto& [kind, count] : HeldCards()) held[kind] = count;
  for (const ERewardType type : {ERewardType::Gems, ERewardType::Tokins, ERewardType::SkillPoints}) {
    const RewardKind& kind = RewardKind::Of(type);
    held[kind.Name({}, 2, keeper)] = kind.CountOwned({}, keeper);
  }
  return held;
}

const Promise Crates([](Session& session, Ledger& ledger) {
  for (const auto& crate : GemPurchases::Crates()) {
    const std::string keeper = GemPurchases::BoxOf(*crate)->TargetLocationId;
    Screens::Show("PopupChestInfo", {.Key = crate->Key});
    session.played.game.RunFor(0.5);
    auto said = ReadList();
    Promise::CloseScreens(session);
    auto before = Held(keeper);
    for (int time = 0; time < Times; time++) {
      RewardsSource source(ERewardSourceType::CRATE, "lab", ERewardDisplayType::NONE, keeper);
      RewardManager::GiveRewards(source.OpenLootBox(GemPurchases::BoxOf(*crate), true));
    }
    std::map<std::string, double> arrived;
    for (const auto& [kind, held] : Held(keeper)) {
      // Strains and managers may share a line: "Common cards".
      const std::string shared = kind.substr(0, kind.find(' ')) + " cards";
      arrived[said.contains(shared) ? shared : kind] += (held - before[kind]) / Times;
    }
    for (const auto& [kind, each] : arrived) {
      if (said.contains(kind) || each >= 1)
        ledger.Expect("crate", crate->Key + ": " + kind, said[kind], each);
    }
  }
});

}  // namespace
}  // namespace Tools::Lab
