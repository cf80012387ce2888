/*
 * Shows one boost of a manager, read from the game state kept for that manager, and hides its
 * whole object when there is no manager, no boost or one of type None. Each refresh decides this
 * anew, so a hidden line can come back.
 */
#include "game/UI/Components/Records/ManagerBoostInfoComponent.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Booster.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerBoostInfoComponent> RegisteredManagerBoostInfoComponent;

}  // namespace

void ManagerBoostInfoComponent::Refresh() {
  const auto card = managerSetting ? gameState()->FindOrCreateManagerState(managerSetting->Key) : nullptr;
  // Any number but 1 means the second boost, for the description and the icon alike.
  const bool isFirst = BoostNumber == 1;
  const auto boost = !card ? nullptr : isFirst ? card->Boost() : card->Boost2();
  Object().SetActive(boost && boost->BoosterType != BoosterTypes::None);
  // Past this line boost and managerSetting are not null, because the object was activated only if
  // both were there.
  if (!Object().IsActive()) return;
  if (DescriptionLabel) DescriptionLabel->SetText(boost->ToReadable(managerSetting->Role));
  if (BoostIcon) {
    BoostIcon->SetSprite(
        AssetManager::FindSprite(isFirst ? managerSetting->BoostIconName : managerSetting->Boost2IconName));
  }
}

void ManagerBoostInfoComponent::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("BoostNumber", BoostNumber);
  f("BoostIcon", BoostIcon, MayBeAbsent);
  f("DescriptionLabel", DescriptionLabel, MayBeAbsent);
}

}  // namespace Tovra
