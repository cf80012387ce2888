#pragma once

#include <string>

#include "engine/Math/Vector2.h"
#include "game/UI/Components/Freshness.h"
#include "game/UI/Popup/PowerStation/PowerStationList.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

class PowerStationPopup;
class TransformToggle;

enum class EPowerStationGeneratorWidgetViews { UPGRADE, CANT_AFFORD, MAX_LEVEL, COOLDOWN };
constexpr auto EnumNames(EPowerStationGeneratorWidgetViews) {
  return "UPGRADE, CANT_AFFORD, MAX_LEVEL, COOLDOWN";
}

// One generator of a power station: whose cash feeds it, what the next cube costs, and whether it can be had.
class PowerStationGeneratorWidget final : public FreshComponent {
 public:
  const std::string& Id() const { return _generatorId; }
  EPowerStationGeneratorWidgetViews GetViewIdentifier() const;

  void Show(const std::string& stationId, const std::string& generatorId);

  // Of the world: where a new cube begins its flight, and after how many seconds.
  Engine::Vector2 GetCubeSpawnPosition() const;
  float GetCubeSpawnDelay() const;
  void PlaySpawnCubeAnimation();
  void ResetAnimation();

  void OnUpgradeButtonClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  double Cash() const;
  double CooldownSeconds() const;
  void Refresh();
  void RefreshTimer();

  Engine::Ref<Engine::Label> _nameLabel, _levelLabel, _cashLabel, _cooldownTimerLabel;
  std::vector<Engine::Ref<Engine::Label>> _costLabels;
  Engine::Ref<Engine::Image> _machine, _flagIcon, _cooldownTimerFill;
  std::vector<Engine::Ref<Engine::Image>> _costIcons;
  Engine::Ref<TransformToggle> _views;
  Engine::Ref<Engine::ClipPlayer> _cubeSpawnAnimation;
  Engine::Ref<Engine::SceneObject> _cubeSpawn, _readyGlow;
  std::string _stationId, _generatorId;
};

// The generators of the screen above it, side by side.
class PowerStationGeneratorWidgetListController final
    : public PowerStationList<PowerStationGeneratorWidget, std::string> {
 public:
  // None for a generator that the station does not have.
  Engine::Ref<PowerStationGeneratorWidget> Find(std::string_view generatorId);

 protected:
  std::vector<std::string> GetDataItems() override;
  void RefreshDisplayItem(PowerStationGeneratorWidget& widget, const std::string& generatorId) override;
};

}  // namespace Tovra
