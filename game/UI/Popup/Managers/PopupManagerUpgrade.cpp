/*
 * Plays the celebration of a level just reached. ShowForManager fills in labels and portrait,
 * starts the reveal and shows the popup, and StepWhileVisible lets the portrait celebrate once the
 * reveal has run for ThumbUpDelay.
 */
#include "game/UI/Popup/Managers/PopupManagerUpgrade.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Managers/ManagerPortrait.h"
#include "game/UI/Popup/UpgradeReveal.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupManagerUpgrade> RegisteredPopupManagerUpgrade;

}  // namespace

void PopupManagerUpgrade::ShowForManager(const Engine::Ptr<ManagerSetting>& manager,
                                         const std::vector<std::string>& updatedValues) {
  const auto& card = gameState()->FindManagerState(manager->Key);
  if (!card) return;
  // Labels without a text are blanked, or they would keep that of an earlier upgrade.
  for (std::size_t index = 0; index < _valueLabels.size(); index++)
    _valueLabels[index]->SetText(index < updatedValues.size() ? updatedValues[index] : "");
  // A plate carries a name and its value, hence the 2. With two texts plate 0 shows, as 0 < 2, and
  // plate 1 does not, as 2 < 2 fails.
  for (std::size_t index = 0; index < _valuePlates.size(); index++)
    _valuePlates[index]->SetActive(2 * index < updatedValues.size());
  _characterRoot->Show(*manager);
  _hasCelebrated = false;
  const auto& level = card->CurrentLevelSettings();
  _reveal->Begin(manager->Name, card->Level, level ? level->CardsRequired : 0);
  Show();
}

void PopupManagerUpgrade::StepWhileVisible() {
  // The flag is set only once the time has come, because the exchange stands behind the &&.
  if (_reveal->AnimationTime() >= ThumbUpDelay && !std::exchange(_hasCelebrated, true))
    _characterRoot->Celebrate();
}

void PopupManagerUpgrade::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("ThumbUpDelay", ThumbUpDelay);
  f("Reveal", _reveal);
  f("CharacterRoot", _characterRoot);
  f("ValuePlates", _valuePlates);
  f("ValueLabels", _valueLabels);
}

}  // namespace Tovra
