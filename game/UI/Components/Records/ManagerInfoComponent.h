#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class ManagerBoostInfoComponent;
class TransformToggle;

// The face of a manager's card; "Cards/ManagerCard" is one. A screen sets the manager and calls Refresh.
// Each part may be left out.
class ManagerInfoComponent final : public BaseComponent {
 public:
  // How the bar of collected cards looks.
  struct UpgradeStateSettings {
    void Fields(Engine::FieldList& f);

    const Engine::Sprite* ProgressBarBackground = nullptr;
    const Engine::Sprite* ProgressBarFill = nullptr;
    const Engine::Sprite* Arrow = nullptr;
  };

  // Creates the player's record of the manager where it is missing.
  void Refresh();

  void Enabled() override;
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<ManagerSetting> managerSetting;
  // With it, the card shows the running boost, the cool-down or the price of a reuse.
  Engine::Ptr<ManagerLocationState> managerLocationState;
  Engine::Ptr<ManagerState> managerState;

  bool RefreshOnEnable = true;
  bool HideProgressIfInactive = false;
  std::string BoostActiveLabelPrefix = "Time Left: ";
  std::string CooldownLabelPrefix = "Ready In: ";
  UpgradeStateSettings UpgradeAvailableSettings;
  UpgradeStateSettings UpgradeNotAvailableSettings;

  Engine::Ref<Engine::Label> NameLabel, RarityLabel, DurationLabel, ManagerLevelLabel, RoleLabel;
  Engine::Ref<Engine::Image> Icon, RoomIcon, AbilityIcon;
  // Its children are named after the rarities.
  Engine::Ref<TransformToggle> BannerToggle;
  std::vector<Engine::Ref<Engine::Image>> RarityColorImages, RarityFrameImages;
  Engine::Ref<Engine::SceneObject> LevelStarRoot, ShineRoot, BoostInfoRoot;
  Engine::Ref<Engine::ClipPlayer> UpgradeAvailableAnimation;
  Engine::Ref<ManagerBoostInfoComponent> PresetBoostInfo;

  Engine::Ref<Engine::Label> CardValueLabel;
  Engine::Ref<Engine::Image> CardProgressFill, CardProgressBarBackgroundImage, CardUpgradeProgressArrow;

  Engine::Ref<Engine::Label> ProgressBarLabel, CooldownProgressBarLabel, ReuseCost, TimeLeft;
  Engine::Ref<Engine::Image> ProgressFill, CooldownProgressFill, ReuseRefreshProgressBar;

 private:
  void ShowRarity();
  void ShowRole();
  void ShowCards();
  void ShowBoosts();
  void ShowTimerTexts();

  std::vector<Engine::Ref<ManagerBoostInfoComponent>> _boostLines;
  // The whole seconds that the texts show; negative before the first.
  double _shownSeconds = -1;
};

}  // namespace Tovra
