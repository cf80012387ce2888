/*
 * Puts a strain on the card of the single instance and shows it, whether called directly or
 * through a screen request.
 */
#include "game/UI/Popup/Strains/PopupStrainUnlocked.h"

#include "engine/Scene/Registration.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"

namespace Tovra {

const Engine::ComponentRegistration<PopupStrainUnlocked> RegisteredPopupStrainUnlocked;

void PopupStrainUnlocked::ShowFor(Engine::Ptr<StrainSetting> strain) {
  if (!strain) return;
  // The card is filled before Show because this popup has no refresh of its own when it appears.
  StrainInfoComponent& card = *Instance()->_strainUI;
  card.strainSetting = std::move(strain);
  card.Refresh();
  Instance()->Show();
}

void PopupStrainUnlocked::Open(const ScreenRequest& request) {
  ShowFor(GameSettingsManager::FindStrain(request.Key));
}

void PopupStrainUnlocked::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("StrainUI", _strainUI);
}

}  // namespace Tovra
