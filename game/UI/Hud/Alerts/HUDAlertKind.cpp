#include "game/UI/Hud/Alerts/HUDAlertKind.h"

#include "game/Managers/Store/OfferPace.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Lookups/FeatureLookups.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

std::vector<HUDAlertKind>& Kinds() {
  static std::vector<HUDAlertKind> kinds;
  return kinds;
}

}  // namespace

const HUDAlertSetting* HUDAlertKind::Setting() const { return FeatureLookups::FindHUDAlert(Id).Get(); }

bool HUDAlertKind::ShouldAlert() const {
  return (Screen.empty() || Screens::Exists(Screen)) && (!IsOffer || OfferPace::MayOffer()) && Condition();
}

const Engine::Sprite* HUDAlertKind::IconSprite() const {
  if (OwnIcon) {
    if (const Engine::Sprite* own = OwnIcon()) return own;
  }
  return AssetManager::FindSprite(Setting() ? std::string_view(Setting()->IconSprite) : "Icon-Tovra-Leaf");
}

float HUDAlertKind::Cooldown() const {
  if (OwnCooldown) return OwnCooldown();
  return Setting() ? Setting()->Cooldown : 0;
}

void HUDAlertKind::Open() const {
  OnTapped ? OnTapped() : static_cast<void>(Screens::Show(Screen, {.Source = "hud_alert"}));
}

HUDAlertRegistration::HUDAlertRegistration(std::initializer_list<HUDAlertKind> kinds) {
  Kinds().insert(Kinds().end(), kinds);
}

std::span<const HUDAlertKind> HUDAlertKinds() { return Kinds(); }

}  // namespace Tovra
