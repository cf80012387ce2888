#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Tweens/Sequence.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ParticleSystem;
}

namespace Tovra {

class LocationInfoComponent;
class MapLocationVisuals;
class MapProfitBar;
class TransformToggle;

enum class EMapLocationWidgetView { UNLOCKED, LOCKED, NEXT_TO_UNLOCK, TUTORIAL, BLOCKED_BY_POWER_STATION };
constexpr auto EnumNames(EMapLocationWidgetView) {
  return "UNLOCKED, LOCKED, NEXT_TO_UNLOCK, TUTORIAL, BLOCKED_BY_POWER_STATION";
}

// The marker of a town on a country's map: what it earns, or what stands in the way of opening it. A tap on
// the town's area counts as one on the marker.
class MapLocationWidget final : public BaseComponent {
 public:
  static EMapLocationWidgetView ViewFor(std::string_view locationId);

  const std::string& LocationId() const;
  EMapLocationWidgetView View() const { return _view; }
  // The town was opened since the marker last showed it.
  bool IsToBeUnlocked() const;
  // Power has come to it since then, and it is for sale.
  bool HasNewPower() const;

  void SetLocationVisuals(MapLocationVisuals& visuals);
  // Shows the town as it stands.
  void Refresh();
  // What changes with every sale: how near the town's price is.
  void RefreshCash();
  void RefreshUncollectedCash();
  void RefreshActionMarker(bool isShown);
  // The town is the one whose renovation helps most.
  void RefreshRenovationMark(bool isShown);
  void ShowView(EMapLocationWidgetView view);
  // Of the town's piece of land.
  void PlayMapHighlight();
  // From the locked town to the open one, which it shows at the end.
  Engine::Sequence PlayUnlockAnimation();

  void Created() override;
  void Fields(Engine::FieldList& f);

  Engine::Event<MapLocationWidget&> OnTapped;

 private:
  void Clicked() { OnTapped.Raise(*this); }
  void RenovationClicked();
  void RefreshProfitBar();
  void ShowLocks(bool isLocked);

  using Part = Engine::Ref<Engine::SceneObject>;
  Engine::Ref<MapLocationVisuals> _mapLocationVisuals;
  EMapLocationWidgetView _view = EMapLocationWidgetView::LOCKED;
  Engine::Ref<LocationInfoComponent> _info;
  Engine::Ref<TransformToggle> _views;
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::ClipPlayer> _lockAnimation, _powerArrives, _battery;
  Engine::Ref<Engine::ParticleSystem> _confettiParticles;
  Part _currentLocationPin, _actionMarker, _renovationMark, _boostVisual;
  // While nothing grows there.
  Part _emptySign;

  Engine::Ref<MapProfitBar> _profitBar;
  Engine::Ref<Engine::Label> _accumulatedCashLabel;
  Part _unlockButton, _unlockNotEnoughButton;
  std::vector<Part> _batteryContainers;
  Engine::Ref<Engine::Image> _unlockProgress;
  std::vector<Engine::Ref<Engine::Label>> _unlockCostLabels;
  std::vector<Engine::Ref<Engine::Image>> _cashIcons;
  Engine::Ref<Engine::Label> _levelRequiredLabel;
};

}  // namespace Tovra
