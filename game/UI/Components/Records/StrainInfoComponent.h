#pragma once

#include <string_view>
#include <vector>

#include "engine/Math/Color.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

class ConstantRotator;
class TransformToggle;
struct StrainSetting;

// The card of one strain. Its owner sets the strain and refreshes it. A layout binds the parts that it has
// and leaves out the rest; "Cards/StrainCard" is the usual one.
class StrainInfoComponent final : public BaseComponent {
 public:
  struct UpgradeStateSettings {
    void Fields(Engine::FieldList& f);

    const Engine::Sprite* ProgressBarBackground = nullptr;
    const Engine::Sprite* ProgressBarFill = nullptr;
    const Engine::Sprite* Arrow = nullptr;
  };

  // Does nothing without a strain, where RefreshStrain reports an error.
  void Refresh();
  void RefreshStrain();
  void SetName(std::string_view name);

  void Fields(Engine::FieldList& f);

  Engine::Ptr<StrainSetting> strainSetting;
  bool ShowLockedInGreyscale = true;
  // Even inside an event.
  bool AlwaysDisplayMainGameInfo = false;

 private:
  using Image = Engine::Ref<Engine::Image>;
  using Label = Engine::Ref<UILabel>;
  using Part = Engine::Ref<Engine::SceneObject>;

  void RefreshPlantType(const StrainState& state);
  void RefreshLock(const StrainState& state);
  void RefreshPictures(const StrainState& state);
  void RefreshRarity();
  void RefreshFrames();
  void RefreshProgress(const StrainState& state);
  void RefreshValues(const StrainState& state);
  void RefreshUpgradeLook(const StrainState& state);

  Label _nameLabel, _levelLabel, _lockedDescription, _seedCountLabel, _placementLimitLabel;
  Label _profitMultiplierLabel, _eventStrainMultiplierLabel, _strainType, _strainTypeTop;
  Part _unlockedRoot, _lockedRoot, _eventStrainRoot;

  std::vector<Image> _iconImages;
  Image _plantTypeImage, _budImage, _potTypeImage, _infoIcon;

  Part _rarityRoot;
  Label _rarityText;
  Engine::Ref<TransformToggle> _glowToggle, _backgroundToggle, _bannerToggle;
  std::vector<Image> _cardFrameBorders, _cardFrameBackgrounds, _rarityColorImages, _rarityFillColorImages;
  Image _bgFrame, _rarityFrame, _rarityLabelBackground, _rarityInnerGlow, _rarityBackground;
  const Engine::Sprite* _commonFrame = nullptr;
  const Engine::Sprite* _rareFrame = nullptr;
  const Engine::Sprite* _epicFrame = nullptr;
  const Engine::Sprite* _legendaryFrame = nullptr;

  Image _progressBarBackgroundImage, _progressBarFillImage, _arrowImage;
  Label _progressBarValueLabel;
  UpgradeStateSettings _upgradeAvailableSettings, _upgradeNotAvailableSettings;
  Engine::Ref<Engine::ClipPlayer> _upgradeAvailableAnimation;
  Part _shineRoot, _normalRays;
  Engine::Ref<ConstantRotator> _raySpinSpeed;
  // In degrees a second.
  float _raySpinRotationSpeed = 30;
};

}  // namespace Tovra
