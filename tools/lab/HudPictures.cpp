/*
 * Draws sample pictures of the HUD on a stage set up for them. One is a single picture with cards,
 * a badge and every kind of message at once; the other is a strip that shows gems and cash flying
 * to their balances. Both place their layouts below the root of the current world, change the
 * game's state first and then let the application run before anything is captured. The strip also
 * checks the gem label on its way, and throws if it jumps or ends at the wrong number.
 */
#include "tools/lab/HudPictures.h"

#include <iostream>
#include <set>
#include <stdexcept>

#include "bench/samples/HudStage.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ConsumableBoostInfoComponent.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Doobers/CustomerLootDropUI.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Hud/BalanceLabels.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/UI/Messages/TooltipManager.h"
#include "tools/lab/FilmStrip.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {

using namespace Engine;
using namespace Tovra;
using MarkedLanguage::MadeUp;

namespace {

SceneObject& Root() { return World::Current().Root(); }

// The component has to sit on the topmost object of the layout itself, as it is looked for there
// and not below.
template <class T>
T& Place(std::string_view layout, Vector2 position) {
  SceneObject& object = Layouts::Instantiate(layout, Root());
  object.transform().SetPosition(position);
  return *FindOn<T>(object);
}

// One of each rarity, the first of them ready for its next level, and a locked one.
void PlaceStrainCards(GameState& game) {
  const auto& strains = GameConfigData::CurrentData()->Settings.Strains;
  for (int place = 0; place < 5; place++) {
    // The search starts at the index of the card. The fifth one asks for rarity 0 again, 4 % 4,
    // but skips the first four strains and so does not repeat a card found among them. A match
    // must exist each time, since the result is used unchecked.
    const auto strain = std::ranges::find_if(
        strains.begin() + place, strains.end(),
        [&](const auto& setting) { return setting->Rarity == static_cast<RarityLevels>(place % 4); });
    // The first four receive 40, 1, 2 and 3 cards. The fifth gets no state here, which leaves it
    // locked.
    if (place < 4)
      game.FindOrCreateStrainState((*strain)->Key)->AwardCards(place == 0 ? 40 : place, "sample");
    auto& card = Place<StrainInfoComponent>("Cards/StrainCard", {-580.0f + 256 * place, -50});
    // The setting has to be in place before Refresh, which fills the card from it.
    card.strainSetting = *strain;
    card.Refresh();
  }
}

void PlaceBoostCards() {
  const auto& boosts = GameConfigData::CurrentData()->Settings.ConsumableBoosts;
  for (int place = 0; place < 3; place++) {
    const auto boost = std::ranges::find_if(boosts, [&](const auto& setting) {
      return setting->BoostType == static_cast<ConsumableBoostType>(place);
    });
    // A type without a setting leaves a gap in the row, because the position depends on the type:
    // -600, -384, -168.
    if (boost == boosts.end()) continue;
    auto& card = Place<ConsumableBoostInfoComponent>("Cards/BoostCard", {-600.0f + 216 * place, -382});
    card.transform().SetScale({0.85f, 0.85f});
    card.Boost = *boost;
    card.Refresh();
  }
}

// Gives the text that the label holds at this moment; keep a copy to compare it with a later one.
template <class Balance>
const std::string& Shown() {
  return FindOn<Label>(FindBelow<Balance>(Root())->Object())->Text();
}

}  // namespace

Picture DrawHud(HeadlessPlatform& platform) {
  Bench::HudStage stage(platform);
  Layouts::Instantiate("Lab/FigureSheet", Root());
  PlaceStrainCards(*stage.State);
  PlaceBoostCards();
  auto& badge = Place<CustomerLootDropUI>("Hud/LootDropCustomer", {30, -500});
  badge.IconToggle->Show("Gems");
  badge.ValueLabel->SetText("x12");

  const StrainSetting& strain = *GameConfigData::CurrentData()->Settings.Strains.front();
  ToastManager::Instance()->CreateToast(strain.BudSprite(), MadeUp("2x Profit"));
  ToastManager::Instance()->CreateToast(
      nullptr, MadeUp("A milestone with a text that takes more than one line to tell"));
  OverlayMessageManager::Instance()->Show(MadeUp("You need more cards to upgrade this strain"));
  TooltipManager::Instance()->ShowTooltip(
      {.Message = MadeUp("Your business earns on while you are away, for up to two hours."),
       .Position = {470, -400}});
  DooberController::Instance()->DropStrainCards(strain, 3);
  // The calls above only set things going, so the game runs on a little before the picture is
  // taken.
  Application::Current().RunFor(0.6);
  return Application::Current().Capture();
}

Picture DrawRewardFilm(HeadlessPlatform& platform) {
  constexpr int Gems = 150;
  constexpr double Cash = 30e6;
  constexpr int Icons = 15;
  Bench::HudStage stage(platform);
  Layouts::Instantiate("Lab/FigureSheet", Root());
  // The balance has its full amount before the icons set out. Only the labels lag behind, and they
  // are what the strip shows counting up.
  stage.State->AddGems(Gems, false, "sample");
  stage.State->CurrentCountryState()->AddCash(Cash);
  DooberController::Instance()->DropGems(Gems, Icons, {300, -200});
  DooberController::Instance()->DropCash(Cash, Icons, {-200, -250});

  std::set<std::string> gemsShown;
  Picture strip = DrawFilmStrip(platform.ScreenSize(), [&] {
    stage.Rules.RunFrames(7);
    std::cout << "icons " << DooberController::Instance()->IconsInFlight() << "  cash "
              << Shown<CashBalanceLabel>() << "  gems " << Shown<GemBalanceLabel>() << '\n';
    // A set, so a text that stays the same over several pictures counts once.
    gemsShown.insert(Shown<GemBalanceLabel>());
    return Application::Current().Capture();
  });
  // Three different texts mean at least one between the first and the last: "0" and "150" alone
  // would be a jump. The last one must also equal the balance, written without separators.
  if (gemsShown.size() < 3 || Shown<GemBalanceLabel>() != std::to_string(stage.State->Gems())) {
    throw std::runtime_error("the gems do not count up to the balance");
  }
  return strip;
}

}  // namespace Tools::Lab
