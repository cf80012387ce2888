/*
 * Presents the result of an upgrade that has already happened, and changes no state itself.
 * PopupStrainDetails calls ShowForStrain after LevelUp has succeeded, so the figures read here are
 * those of the new level. They are written once before Show and are not refreshed while the popup
 * is open.
 */
#include "game/UI/Popup/Strains/PopupStrainUpgraded.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/UI/Popup/UpgradeReveal.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PopupStrainUpgraded> RegisteredPopupStrainUpgraded;

void PopupStrainUpgraded::ShowForStrain(const Ptr<StrainSetting>& strain) {
  const Ptr<StrainState> card = strain ? gameState()->FindStrainState(strain->Key) : nullptr;
  // A strain without a state or a current level has nothing to celebrate, so the popup stays
  // closed.
  if (!card || !card->CurrentLevelSettings()) return;
  const StrainLevelSettings& level = *card->CurrentLevelSettings();
  _strain->SetSprite(strain->PlantImageSprite());
  _pot->SetSprite(strain->PotSprite());
  _upgradedBudValue->SetText(StrainTexts::PerSecond(card->BaseProductionPPS()));
  _upgradedSeedCount->SetText(std::to_string(card->MaxSeedsAvailable()));
  // The reveal gets the level reached and the cards which that level required, not the price of
  // the one after it.
  _reveal->Begin(std::string(strain->Name), card->Level, level.CardsRequired);
  Show();
}

void PopupStrainUpgraded::Open(const ScreenRequest& request) {
  ShowForStrain(GameSettingsManager::FindStrain(request.Key));
}

void PopupStrainUpgraded::Fields(FieldList& f) {
  Popup::Fields(f);
  f("Reveal", _reveal);
  f("Strain", _strain);
  f("Pot", _pot);
  f("UpgradedSeedCount", _upgradedSeedCount);
  f("UpgradedBudValue", _upgradedBudValue);
}

}  // namespace Tovra
