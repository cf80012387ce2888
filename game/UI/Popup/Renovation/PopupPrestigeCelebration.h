#pragma once

#include <string>
#include <vector>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class RenovationStars;
class UpgradeReveal;

// Celebrates a renovation as the player enters the location anew. Milestones that were paid again fly to the
// HUD as it closes.
class PopupPrestigeCelebration final : public BasePopup<PopupPrestigeCelebration> {
 public:
  // An empty id is the current location.
  void ShowForLocation(std::string_view locationId, bool instantPrestige);
  // Key is the location's id; with a Number other than 0 the layout was kept.
  void Open(const ScreenRequest& request) override { ShowForLocation(request.Key, request.Number != 0); }

  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  float MultiplierLabelAnimationDuration = 1;

 private:
  struct Rewards {
    int Tokins = 0, Cards = 0, SkillPoints = 0;
  };

  void ShowValues(const GrowLocationState& location);
  void ShowRewards(const GrowLocationState& location);
  void AddPlate(const Engine::Sprite* icon, std::string_view caption, const std::string& value);
  void CountMultiplier();

  Engine::Ref<UpgradeReveal> _reveal;
  Engine::Ref<RenovationStars> _stars;
  Engine::Ref<Engine::Image> _locationIcon;
  // One for each value that there is room for.
  std::vector<Engine::Ref<Engine::SceneObject>> _valuePlates;
  std::vector<Engine::Ref<Engine::Image>> _valueIcons;
  std::vector<Engine::Ref<Engine::Label>> _valueCaptions, _valueLabels;
  std::size_t _plateCount = 0;
  double _previousMultiplier = 1, _multiplier = 1, _shownMultiplier = 0;
  bool _isFirstVisit = false;
  bool _keepsLayout = false;
  // Still to fly.
  Rewards _rewards;
};

}  // namespace Tovra
