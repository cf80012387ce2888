/*
 * Celebrates a finished renovation or the arrival at a first location. ShowForLocation resets the
 * state, starts the reveal and fills the plates, either with the rooms and the next star or, when
 * the layout was kept, with the rewards. While the popup is visible, CountMultiplier moves the
 * headline from the old multiplier to the new one. OnHide then drops the reward icons and, after a
 * kept layout, leads on to the managers.
 */
#include "game/UI/Popup/Renovation/PopupPrestigeCelebration.h"

#include <algorithm>
#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Renovation/RenovationStars.h"
#include "game/UI/Popup/UpgradeReveal.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrestigeCelebration> RegisteredPopupPrestigeCelebration;

using Language::Lookup;

constexpr int FlyingTokinCount = 10;

// The renovation has sent them home, and the rooms that it has kept earn little without them.
void LeadToManagers() {
  const ManagerRoles room = GameStateQuery::Instance()->LowestProducingRole();
  const auto& rows = BaseComponent::gameState()->CurrentLocationState()->GrowRoom->AllPlotGroups();
  // Without any rows max_element returns the end, which the test below catches before richest is
  // read.
  const auto richest = std::ranges::max_element(rows, {}, [](const auto& entry) {
    const auto& [id, row] = entry;
    return row->ProductionPerSecond();
  });
  // Key names a row only when the grow room is the lowest producer. For another role it stays
  // empty and Number alone tells which one.
  const bool isOfRow = room == ManagerRoles::GrowRoom && richest != rows.end();
  Screens::Show("PopupManagers",
                {.Key = isOfRow ? richest->first : std::string(), .Number = static_cast<double>(room)});
}

}  // namespace

void PopupPrestigeCelebration::ShowForLocation(std::string_view locationId, bool instantPrestige) {
  const std::string id(locationId.empty() ? std::string_view(gameState()->CurrentLocationId) : locationId);
  const auto location = GrowLocationManager::Instance()->FindGrowLocationState(id);
  if (!location || !location->LocationSetting()) return;
  const LocationGameSettings& place = *location->LocationSetting();
  _previousMultiplier = location->PreviousPrestige() ? location->PreviousPrestige()->Multiplier() : 1;
  _multiplier = location->PrestigeProfitMultiplier();
  // The player has moved here from the tutorial, so nothing has been renovated yet.
  _isFirstVisit = location->PrestigeCount == 0;

  const std::string name = _isFirstVisit ? Lookup("location-welcome", "Welcome to {0}!")
                                         : Lookup("location-renovated", "{0} renovated!");
  _reveal->Begin(Strings::Format(name, {place.Name}), Lookup("renovation-first-star", "Your first star!"));
  // No multiplier of 1 or more equals 0, so the first step of CountMultiplier is then sure to
  // write the headline.
  _shownMultiplier = 0;
  _locationIcon->SetSprite(place.LandmarkIcon());
  _stars->Show(*location, location->PrestigeCount - 1);
  // AddPlate counts up from here, so this has to be 0 before the plates are filled, or they would
  // land behind those of the last opening.
  _plateCount = 0;
  _rewards = {};
  _keepsLayout = instantPrestige;
  instantPrestige ? ShowRewards(*location) : ShowValues(*location);
  // An earlier opening may have used more plates, so those beyond the count are switched off.
  for (std::size_t plate = 0; plate < _valuePlates.size(); plate++)
    _valuePlates[plate]->SetActive(plate < _plateCount);
  Show();
}

void PopupPrestigeCelebration::OnHide() {
  // The exchange empties the member, as the one below clears _keepsLayout, so a second hide drops
  // no icons and opens no managers. Rewards are filled only with a kept layout, hence nothing
  // drops after an ordinary renovation.
  const Rewards rewards = std::exchange(_rewards, {});
  const auto& icons = DooberController::Instance();
  if (rewards.Tokins > 0) icons->DropTokins(rewards.Tokins, FlyingTokinCount, {});
  if (rewards.Cards > 0) icons->DropMilestoneCard({}, 0.5f, "default");
  if (rewards.SkillPoints > 0) icons->DropSkillPoints(rewards.SkillPoints, 1, {});
  if (std::exchange(_keepsLayout, false)) LeadToManagers();
}

void PopupPrestigeCelebration::StepWhileVisible() {
  // On a first visit the welcome has to stand, and counting would overwrite it.
  if (!_isFirstVisit) CountMultiplier();
}

void PopupPrestigeCelebration::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("multiplierLabelAnimationDuration", MultiplierLabelAnimationDuration);
  f("Reveal", _reveal);
  f("Stars", _stars);
  f("locationIcon", _locationIcon);
  f("ValuePlates", _valuePlates);
  f("ValueIcons", _valueIcons);
  f("ValueCaptions", _valueCaptions);
  f("ValueLabels", _valueLabels);
}

void PopupPrestigeCelebration::ShowValues(const GrowLocationState& location) {
  AddPlate(AssetManager::FindSprite("ui_icon_grow"), Lookup("renovation-rooms", "Rooms to build"),
           std::to_string(location.GetMaxAvailableRooms()));
  if (const auto& next = location.NextPrestige()) {
    AddPlate(AssetManager::FindSprite("Icon-Star"), Lookup("renovation-next-star", "Next star"),
             Strings::ReplaceAll(Lookup("boost-x-profit", "{effect}x Profit"), "{effect}",
                                 EngineExtensions::ReadableWithDecimals(next->Multiplier())));
  }
}

void PopupPrestigeCelebration::ShowRewards(const GrowLocationState& location) {
  _rewards.Tokins = location.MilestonePrestigeTokinRewardCount();
  // When these are not paid again they keep the 0 from ShowForLocation, and a count of 0 gets no
  // plate.
  if (GrowLocationManager::PaysCardsAndSkillsAgain(location)) {
    _rewards.Cards = location.MilestonePrestigeCardRewardCount();
    _rewards.SkillPoints = location.MilestonePrestigeSkillRewardCount();
  }
  const auto add = [this](const Engine::Sprite* icon, std::string_view caption, int count) {
    if (count > 0) AddPlate(icon, caption, '+' + std::to_string(count));
  };
  add(CurrencySkin::TokinSprite(), CurrencySkin::TokinNamePlural(), _rewards.Tokins);
  add(AssetManager::FindSprite("Icon-Card-Single"), Lookup("renovation-cards", "Cards"), _rewards.Cards);
  add(CurrencySkin::ResearchPointSprite(), Lookup("renovation-skill-points", "Research Points"),
      _rewards.SkillPoints);
}

void PopupPrestigeCelebration::AddPlate(const Engine::Sprite* icon, std::string_view caption,
                                        const std::string& value) {
  // _plateCount is the next free index. The lists need an entry for each plate, up to three from
  // ShowRewards.
  _valueIcons[_plateCount]->SetSprite(icon);
  _valueCaptions[_plateCount]->SetText(caption);
  _valueLabels[_plateCount]->SetText(value);
  _plateCount++;
}

void PopupPrestigeCelebration::CountMultiplier() {
  // Until the cards have drained this is negative and is clamped to 0, so the count has not yet
  // left the old multiplier.
  const float counted =
      (_reveal->AnimationTime() - _reveal->CardsDrainEndTime) / MultiplierLabelAnimationDuration;
  const double share = std::clamp(counted, 0.0f, 1.0f);
  // From 2 to 5 the halfway point is 3.5, shown as 3. The end skips the rounding, so a final 2.5
  // is not cut to 2.
  const double shown =
      share < 1 ? std::floor(std::lerp(_previousMultiplier, _multiplier, share)) : _multiplier;
  // The exchange stores the new value and gives back the old, so the text is built only when the
  // number changes.
  if (std::exchange(_shownMultiplier, shown) == shown) return;
  _reveal->SetHeadline(Strings::Format(Lookup("renovation-multiplier", "x{0} profit!"),
                                       {EngineExtensions::ReadableWithDecimals(shown)}));
}

}  // namespace Tovra
