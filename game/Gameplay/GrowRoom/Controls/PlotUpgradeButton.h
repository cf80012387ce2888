#pragma once

#include <cstdint>
#include <optional>
#include <utility>

#include "engine/Input/Handlers.h"
#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"
#include "game/Gameplay/Rooms/LevelPress.h"

namespace Tovra {

class ButtonColor;
class MilestoneDooberTokin;
struct PlotMilestoneDrop;

// Sells a table's levels: one purchase for a tap, and ever more while the ButtonPressAndHold on its object is
// held. It shows the way to the next milestone and celebrates reaching it.
class PlotUpgradeButton final : public PlotButton, public Engine::PressHandler {
 public:
  // What the next purchase asks for; 0 at the top level.
  int NumberOfUpgradeLevels() const;
  const Prospect& ProspectOfUpgrade();

  void Refresh() override;
  void DoUpgrade(int levels);

  void ButtonInteract();
  void BotInteract();

  void Started() override;
  void Step() override;
  void OnPointerDown(Engine::Pointer& pointer) override;
  void Fields(Engine::FieldList& f);

  // Where the icons of rewards start.
  Engine::Ref<Engine::SceneObject> TokinSpawn;

 private:
  // The values that the texts and the marker stand for.
  struct Shown {
    int Level = 0;
    int Count = 0;
    double Cost = 0;
  };

  void ForgetTexts() override { _shown.reset(); }
  bool IsPressMeant() const;
  LevelPress::Offer OfferNow();
  void ShowTexts(const Shown& now);
  void CelebrateMilestone(const PlotMilestoneDrop& drop);
  void Bounce();
  void StepBounce();
  void ShakePlants();

  Engine::Ref<ButtonColor> _buttonColor;
  Engine::Ref<Engine::Label> _levelLabel, _costLabel, _upgradeCountLabel;
  Engine::Ref<Engine::Image> _progressFill, _progressNextFill, _milestoneMarker;
  Engine::Ref<Engine::SceneObject> _upgradeCountRoot, _milestoneUpgradeHighlight;
  Engine::Ref<MilestoneDooberTokin> _dooberTokin;
  float _minTimeBetweenUpgradeParticles = 0.25f;

  std::optional<Shown> _shown;
  Prospect _prospect;
  // The number of levels, and the rates that their prospect was derived from.
  std::pair<int, std::uint64_t> _prospectKey{-1, 0};
  LevelPress _press;
  Engine::Ref<Engine::Pointer> _finger;
  float _bounceLeft = 0;
  double _nextParticleTime = 0;
};

}  // namespace Tovra
