/*
 * Keeps the list of alert kinds and answers for each whether it may show, with which picture and
 * cooldown, and what a tap does. Other files add their kinds through constants of
 * HUDAlertRegistration, and the controller reads them through HUDAlertKinds.
 */
#include "game/UI/Hud/Alerts/HUDAlertKind.h"

#include "game/Core/TutorialGates.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Lessons/LessonManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Lookups/FeatureLookups.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"

namespace Tovra {
namespace {

// Built on first use, because constants in other files may register before those here are set up.
std::vector<HUDAlertKind>& Kinds() {
  static std::vector<HUDAlertKind> kinds;
  return kinds;
}

bool IsGiven(std::string_view lesson) {
  const auto tutorial = FeatureTutorialManager::Find(lesson);
  return tutorial && tutorial->IsShowing();
}

}  // namespace

const HUDAlertSetting* HUDAlertKind::Setting() const { return FeatureLookups::FindHUDAlert(Id).Get(); }

bool HUDAlertKind::ShouldAlert() const {
  if (!Screen.empty() && !Screens::Exists(Screen)) return false;
  // With a condition the lesson only has to allow the sign; without one it must be waiting for the
  // tap right now.
  if (!Lesson.empty() && !(Condition ? LessonManager::MayShowSign(Lesson) : IsForLesson())) return false;
  return (!IsOffer || OfferPace::MayOffer()) && (!Needs || FeatureManager::IsOpen(*Needs)) &&
         (!Condition || Condition());
}

bool HUDAlertKind::IsForLesson() const {
  if (Lesson.empty() || !LessonManager::IsCalled(Lesson)) return false;
  // It waits while another one is given, unless that is about signs.
  return !TutorialGates::IsAnyTutorialActive() || IsGiven(Lesson) || IsGiven("HUDAlertTutorialManager");
}

const Engine::Sprite* HUDAlertKind::IconSprite() const {
  if (OwnIcon) {
    // A kind's own picture may be missing for the moment; then the configuration's is used.
    if (const Engine::Sprite* own = OwnIcon()) return own;
  }
  return AssetManager::FindSprite(Setting() ? std::string_view(Setting()->IconSprite) : "Icon-Tovra-Leaf");
}

float HUDAlertKind::Cooldown() const {
  if (OwnCooldown) return OwnCooldown();
  return Setting() ? Setting()->Cooldown : 0;
}

void HUDAlertKind::Open() const {
  // If the lesson takes the tap, nothing else opens.
  if (IsForLesson() && FeatureTutorialManager::TapSign(Lesson)) return;
  // That has just passed.
  if (!Condition && !Lesson.empty()) return;
  OnTapped ? OnTapped() : static_cast<void>(Screens::Show(Screen, {.Source = "hud_alert"}));
}

HUDAlertRegistration::HUDAlertRegistration(std::initializer_list<HUDAlertKind> kinds) {
  // Growing the vector can move the kinds, so none may be added once pointers to them are kept.
  Kinds().insert(Kinds().end(), kinds);
}

std::span<const HUDAlertKind> HUDAlertKinds() { return Kinds(); }

}  // namespace Tovra
