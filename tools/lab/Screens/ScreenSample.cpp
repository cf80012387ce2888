/*
 * Keeps the registered samples and builds the two lists that the lab opens screens from.
 * Registrations fill a shared store as their constants are constructed. ScreenSamples later copies
 * that store and adds a plain opener for each popup class without an entry, so it needs a running
 * game; ScreensOfNewcomers uses a fixed set of names instead.
 */
#include "tools/lab/Screens/ScreenSample.h"

#include <algorithm>

#include "engine/Scene/Search.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/LateScreens.h"
#include "game/UI/Popup/PopupController.h"

namespace Tools::Lab {
namespace {

// Being local, the vector is constructed on the first call. Registrations in other files can
// therefore add to it during static initialization, in whatever order those files come.
std::vector<ScreenSample>& Samples() {
  static std::vector<ScreenSample> samples;
  return samples;
}

}  // namespace

ScreenSampleRegistration::ScreenSampleRegistration(std::string name, std::function<void(bool)> open,
                                                   std::string feature) {
  Samples().push_back({std::move(name), std::move(open), std::move(feature)});
}

std::vector<ScreenSample> ScreensOfNewcomers() {
  using namespace Tovra;
  GameState& game = *BaseComponent::gameState();
  // Adds the negative of the balance, so 30 gems become 0. This happens while the list is built,
  // not when a screen opens.
  game.AddGems(-game.Gems(), false, "lab");
  std::vector<ScreenSample> screens;
  for (const char* name : {"PopupAdBoost",
                           "PopupAddFriend",
                           "PopupAvatar",
                           "PopupChooseName",
                           "PopupCloudSave",
                           "PopupDailyRewards",
                           "PopupDispensaryDetails",
                           "PopupEventTrophyRoom",
                           "PopupGoalsTabbed",
                           "PopupGrowthBoosts",
                           "PopupIdleDetails",
                           "PopupInventory",
                           "PopupManagerCollection",
                           "PopupMessages",
                           "PopupNoSeeds",
                           "PopupPrestigeInfo",
                           "PopupProcessingRoomDetails",
                           "PopupProfile",
                           "PopupProfitBoosts",
                           "PopupServer",
                           "PopupSettings",
                           "PopupSkillTree",
                           "PopupSocial",
                           "PopupStore",
                           "PopupStrains",
                           "PopupVIPOffer",
                           "SingleCountryMapPopup"})
    screens.push_back({name, [name](bool) { Screens::Show(name); }});
  return screens;
}

std::vector<ScreenSample> ScreenSamples() {
  using namespace Tovra;
  // A copy, so the additions and removals below leave the registered samples alone and a second
  // call starts from the same ones.
  std::vector<ScreenSample> samples = Samples();
  // Has to come before the search, which finds only popups that already exist.
  LateScreens::Instance()->BuildAll();
  for (const Engine::Ref<Popup>& popup : Engine::FindAllBelow<Popup>(PopupController::Instance()->Object())) {
    const std::string name = popup->Class().Name;
    // Compares classes, not full names: "PopupPrestige maxed" is enough to keep PopupPrestige from
    // getting a plain opener.
    if (std::ranges::count(samples, name, &ScreenSample::ScreenClass) == 0)
      samples.push_back({name, [name](bool) { Screens::Show(name); }});
  }
  // Comes after the search on purpose: an entry with an empty opener still counts there, and so
  // keeps its screen out of the list altogether.
  std::erase_if(samples, [](const ScreenSample& sample) { return !sample.Open; });
  std::ranges::sort(samples, {}, &ScreenSample::Name);
  return samples;
}

}  // namespace Tools::Lab
