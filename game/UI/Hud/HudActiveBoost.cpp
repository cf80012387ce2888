/*
 * Shows the multiplier of one kind of boost, chosen by BoostType, and opens the matching boost
 * popup on a tap. KeepFresh follows both the multiplier and whether the button is offered, and
 * Refresh then redraws button, badge and label together. Multiplier feeds all of these, as
 * IsOffered asks it too.
 */
#include "game/UI/Hud/HudActiveBoost.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/StoreHere.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<HudActiveBoost> RegisteredHudActiveBoost;

}  // namespace

void HudActiveBoost::Clicked() {
  // The store goes first, so that the boost popup does not open beside it.
  Screens::Hide(StoreHere());
  const bool isGrowth = BoostType == ConsumableBoostType::GrowthMultiplier;
  Screens::Show(isGrowth ? "PopupGrowthBoosts" : "PopupProfitBoosts", {.Source = "hud"});
}

void HudActiveBoost::Started() {
  KeepFresh([this] { Refresh(); }, {[this] { return Multiplier(); }, [this] { return IsOffered(); }});
}

void HudActiveBoost::Fields(Engine::FieldList& f) {
  f("BoostType", BoostType);
  f("ButtonRoot", _buttonRoot);
  f("BadgeRoot", _badgeRoot);
  f("BoostLabel", _boostLabel);
  f("Clicked", &HudActiveBoost::Clicked);
}

// Growth comes from consumables alone, while profit multiplies the ad boost by the consumable one:
// 2 and 3 give 6, not 5. Without a game state the answer is 1, which counts as no boost.
double HudActiveBoost::Multiplier() const {
  if (!gameState()) return 1;
  const std::string& here = gameState()->CurrentLocationId;
  if (BoostType == ConsumableBoostType::GrowthMultiplier)
    return ConsumableBoostManager::ActiveGrowthMultiplier(here);
  return GlobalAdBoostManager::Instance()->ActiveProfitMultiplier(here) *
         ConsumableBoostManager::ActiveProfitMultiplier(here);
}

// A boost that is already running shows its button even before the feature has opened. The growth
// button is further limited to events, the profit button is not.
bool HudActiveBoost::IsOffered() const {
  return gameState() && TutorialGates::HasCompletedTutorial() &&
         (FeatureManager::IsOpen(Feature::Boosts) || Multiplier() > 1) &&
         (BoostType == ConsumableBoostType::ProfitMultiplier || EventManager::IsCurrentLocationEvent());
}

void HudActiveBoost::Refresh() {
  const double multiplier = Multiplier();
  _buttonRoot->SetActive(IsOffered());
  _badgeRoot->SetActive(multiplier > 1);
  _boostLabel->SetText(Engine::FloatText(static_cast<float>(multiplier)) + "x");
}

}  // namespace Tovra
