/*
 * Opens the store on a chosen tab, and for some samples goes on to press a button or buy an
 * article there, which leads to the information and confirmation popups. Stock, gems and
 * timestamps are set before Open, so that the tab is built from them. Section looks below the open
 * popup, so it can only be used after Open.
 */
#include <algorithm>

#include "engine/Interface/Button.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Store/PopupStore.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/MilestoneCards.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void Open(const std::string& tab) { Screens::Show("PopupStore", {.Key = tab}); }

StoreGoodsSection& Section(std::string_view tab) {
  const auto sections = Engine::FindAllBelow<StoreGoodsSection>(PopupStore::Instance()->Object());
  // The tab must exist, as the result of the search is used unchecked. One star is for the
  // iterator and one for the pointer in the list. The section belongs to the popup, so the
  // reference outlasts the local list but not the popup's objects.
  return **std::ranges::find(sections, tab, [](const auto& section) { return section->Id(); });
}

ScreenSampleRegistration SectionSample(const std::string& tab) {
  // The tab is captured by value, because the sample runs long after the argument is gone. The
  // last field is the feature by which these samples can be asked for alone.
  return {"PopupStore " + tab, [tab](bool) { Open(tab); }, "store"};
}

// The next free crate takes its time, or several are ready beside the cards of many milestones.
void OpenCrates(bool isFull) {
  // The last crate was taken more than eleven days ago, or just ten seconds ago.
  State().Business->SetLastFreeCrateCollectedStamp(TimeManager::Time() - (isFull ? 1'000'000 : 10));
  EarnMilestoneCards(isFull ? 140 : 0);
  Open("Crates");
}

void OpenAllCrates(bool) {
  Open("Crates");
  const auto more = Engine::FindNamed(Section("Crates").Object(), "MoreButton");
  // Pressed only if it is there. Without it the sample shows the tab as it opened.
  if (more) Engine::FindOn<Engine::Button>(*more)->Click();
}

// One of them is in the bag already.
void OpenBoosts(bool isFull) {
  if (isFull) InventoryManager::AddItem("boost_profit_3x_1h", 1, "lab");
  Open("Boosts");
}

void OpenCrateInfo(bool isLarge) {
  Open("Crates");
  // Goes through the section, as a purchase does, whereas the box below is shown directly by its
  // key.
  Section("Crates").Buy(isLarge ? "chest-Crate6" : "chest-Crate1");
}

// One that cannot be bought.
void OpenBoxInfo(bool isLong) { Screens::Show("PopupChestInfo", {.Key = isLong ? "crate6" : "managers1"}); }

void Buy(std::string_view tab, std::string_view key, int gems) {
  // AddGems takes a difference, so this brings the balance to exactly the wanted number whatever
  // an earlier sample left: for 500, a player with 120 gets 380 and one with 800 gets -300.
  State().AddGems(gems - State().Gems(), false, "lab");
  Open(std::string(tab));
  Section(tab).Buy(key);
}

void ConfirmBoost(bool isLong) { Buy("Boosts", isLong ? "boost_profit_2x_12h" : "boost_profit_2x_10m", 500); }
void ConfirmTokins(bool isLong) { Buy("Tokins", isLong ? "tokins_4" : "tokins_1", 500); }

const ScreenSampleRegistration StoreSamples[] = {SectionSample("Home"),
                                                 SectionSample("ManagerCrates"),
                                                 SectionSample("Cash"),
                                                 SectionSample("Gems"),
                                                 SectionSample("Tokins"),
                                                 {"PopupStore Crates", OpenCrates, "store"},
                                                 {"PopupStore Crates all", OpenAllCrates, "store"},
                                                 {"PopupStore Boosts", OpenBoosts, "store"},
                                                 {"PopupChestInfo", OpenCrateInfo, "store"},
                                                 {"PopupChestInfo box", OpenBoxInfo, "store"},
                                                 {"PopupConfirmPurchase boost", ConfirmBoost, "store"},
                                                 {"PopupConfirmPurchase tokins", ConfirmTokins, "store"}};

}  // namespace
}  // namespace Tools::Lab
