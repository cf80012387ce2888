#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;
class VideoReward;

// Moves the planted strains so that the strongest grows on the best table. After a sort the next one has to
// be waited for, unless a video or gems pay for it.
class PopupAutoSort final : public BasePopup<PopupAutoSort> {
 public:
  static int GemCost();

  void ShowAutoPopup() { Show(); }
  void ActivateSort(bool triggeredFromAd);

  void SortFreeClicked();
  void SkipWithGemsClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  // Tells the player when it cannot.
  bool CanSort() const;
  void SkipCooldownAndSort();
  std::string_view CurrentView() const;
  void OfferVideo();
  void ShowRates();
  void ShowCooldown();

  Engine::Ref<Engine::Label> _currentPPS, _sortedPPS, _gainLabel, _maxedLabel, _replantCooldownTimer,
      _gemCostLabel;
  Engine::Ref<Engine::SceneObject> _gain;
  Engine::Ref<TransformToggle> _adViewToggle;
  Engine::Ref<VideoReward> _adButton;
  bool _isMaxed = false;
};

}  // namespace Tovra
