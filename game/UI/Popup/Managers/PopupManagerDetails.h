#pragma once

#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ChangeRow;
class ManagerPortrait;
class TransformToggle;

// One manager's level, boosts and times, beside those of the next level, which it sells.
class PopupManagerDetails final : public BasePopup<PopupManagerDetails> {
 public:
  // Reads the manager's Key.
  void Open(const ScreenRequest& request) override;
  // Does nothing in an event without cards of its own.
  void ShowManagerDetails(Engine::Ptr<ManagerSetting> manager);
  void UpgradeClicked();

  void OnBeforeShow() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<ManagerSetting> managerSetting;
  Engine::Ptr<ManagerState> managerState;

 private:
  bool IsAtTop() const;
  void Refresh();
  void SetRarityObjects();
  void ShowPrice();
  void ShowStats();
  void OfferCards();

  Engine::Ref<Engine::Label> _managerNameLabel, _managerLevelLabel, _managerRarityLabel, _managerTypeLabel,
      _descriptionLabel;
  Engine::Ref<Engine::Label> _cardValueLabel, _managerUpgradeCostLabel, _boostCooldownLabel,
      _nextLevelStatLabel;
  Engine::Ref<Engine::Image> _backgroundFill, _rarityBanner, _cardRarityColor, _cardProgressFill, _roomIcon;
  // In the order of the rarities.
  std::vector<const Engine::Sprite*> _rarityCards;
  Engine::Ref<Engine::SceneObject> _starRoot, _shineRoot, _priceIcon;
  // Its children are "On" and "Off".
  Engine::Ref<TransformToggle> _upgradeLook;
  Engine::Ref<Engine::ClipPlayer> _upgradeAvailableAnimation;
  Engine::Ref<ManagerPortrait> _outfitRoot;
  Engine::Ref<ChangeRow> _duration, _boost1, _boost2;
};

}  // namespace Tovra
