#include "game/UI/Hud/Tournament/TournamentButton.h"

#include <algorithm>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Setting/Language.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Hud/Goals/DailyGoalProgressAlert.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using Manager = TournamentEventManager;

const Engine::ComponentRegistrations<TournamentButton, TournamentGoalProgressAlertManager> TournamentParts;

int ShownRank() {
  const auto& tournament = Manager::UncollectedOrActiveTournamentState();
  const bool hasPlace =
      tournament && tournament->Points > 0 && tournament->IsPlaceKnown() && !tournament->HasOldBoard();
  return hasPlace ? tournament->PlayerRank() : 0;
}

bool AreRewardsWaiting() { return Manager::TournamentWithUncollectedRewards() != nullptr; }

}  // namespace

bool TournamentButton::ShouldShow() {
  return gameState() && !EventManager::IsCurrentLocationEvent() &&
         FeatureManager::IsOpen(Feature::Tournaments) && Manager::UncollectedOrActiveTournamentState();
}

void TournamentButton::OnClicked() { Screens::Show("PopupGoalTournament", {.Source = "hud"}); }

void TournamentButton::Started() {
  KeepFresh([this] { Refresh(); },
            {ShouldShow, ShownRank, AreRewardsWaiting, GameEvents::OnTournamentChanged});
}

void TournamentButton::Fields(Engine::FieldList& f) {
  f("ButtonRoot", _buttonRoot);
  f("Badge", _badge);
  f("Icon", _icon);
  f("PlaceLabel", _placeLabel);
  f("OnClicked", &TournamentButton::OnClicked);
}

void TournamentButton::Refresh() {
  const bool shows = ShouldShow();
  _buttonRoot->SetActive(shows);
  if (!shows) return;
  _badge->SetActive(AreRewardsWaiting());
  if (const auto skin = TournamentSkinManager::CurrentSkin()) _icon->SetSprite(skin->HUDIcon);
  const int rank = ShownRank();
  _placeLabel->SetText(rank > 0 ? '#' + std::to_string(rank) : Language::Lookup("hud-tournament", "Cup"));
}

void TournamentGoalProgressAlertManager::TriggerProgressAlert(const std::string& goalId, int points) {
  const bool isSame = goalId == _goalId && (_isNews || _alert->Object().IsActive());
  _points = isSame ? SafeConvert::SaturatingAdd(_points, points) : points;
  _goalId = goalId;
  _isNews = true;
}

void TournamentGoalProgressAlertManager::Started() {
  GameEvents::OnTournamentScored.Subscribe(
      *this, [this](const std::string& goalId, int points) { TriggerProgressAlert(goalId, points); });
}

void TournamentGoalProgressAlertManager::Step() {
  if (!_isNews || Screens::IsAnyVisible() || !TournamentButton::ShouldShow()) return;
  _isNews = false;
  const auto* slots = TournamentGoalManager::AllGoalSlots();
  if (!slots) return;
  const auto slot = std::ranges::find_if(*slots, [this](const auto& next) {
    return next && next->goalState && next->goalState->GoalId == _goalId;
  });
  if (slot == slots->end()) return;
  if (!_alert->Object().IsActive()) SoundManager::Play("Store-Collect-Reward");
  _alert->Show(*(*slot)->goalState, '+' + std::to_string(_points));
}

void TournamentGoalProgressAlertManager::Fields(Engine::FieldList& f) { f("Alert", _alert); }

}  // namespace Tovra
