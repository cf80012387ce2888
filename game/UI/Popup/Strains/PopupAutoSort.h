#pragma once

#include <optional>

#include "game/Economy/RateWatch.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/AdButton.h"

namespace Tovra {

class TransformToggle;

// Moves the planted strains so that the strongest grows on the best table. After a sort the next one has to
// be waited for, unless a video or gems pay for it.
class PopupAutoSort final : public BasePopup<PopupAutoSort>, public IAdButtonEventListener {
 public:
  static constexpr std::string_view CooldownTimer = "auto_replant_ad_cooldown";

  static int GemCost();

  void ShowAutoPopup() { Show(); }
  void ActivateSort(bool triggeredFromAd);

  void SortFreeClicked();
  void SkipCooldownClicked();
  void SkipWithGemsClicked();
  void SkipVIPClicked();
  void OnAdButtonClicked(IAdButtonModel& model) override;

  void OnBeforeShow() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  // Tells the player when it cannot.
  bool CanSort() const;
  void SkipCooldownAndSort();
  void ShowRates();
  void ShowCooldown();

  Engine::Ref<Engine::Label> _currentPPS, _sortedPPS, _gainLabel, _replantCooldownTimer, _gemCostLabel;
  Engine::Ref<Engine::SceneObject> _gain;
  Engine::Ref<TransformToggle> _adViewToggle;
  Engine::Ref<AdButton> _adButton;
  RateWatch _rates;
  std::optional<double> _shownSeconds;
  bool _isWaitingForAdToPlay = false;
  bool _isMaxed = false;
};

}  // namespace Tovra
