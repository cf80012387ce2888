#pragma once

#include <string>
#include <vector>

#include "game/UI/Components/EagerFinger.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/BuyButton.h"

namespace Tovra {

class TransformToggle;
class VideoReward;

// The profit boost that videos or gems extend, of one country or event: that of the request, or else the
// current one.
class PopupAdBoost final : public BasePopup<PopupAdBoost>, public IBuyButtonEventListener {
 public:
  void Open(const ScreenRequest& request) override;
  void OnBuyButtonClicked(IBuyButtonModel& model) override;

  void OnBeforeShow() override;
  void OnHide() override { _countryId.clear(); }
  void Fields(Engine::FieldList& f);

 private:
  void OfferVideo();
  void ShowPlace();
  void ShowTime();

  // Outlives neither the showing nor what was asked for in it.
  std::string _countryId;
  Engine::Ref<Engine::Image> _countryFlag;
  Engine::Ref<Engine::Label> _countryName, _multiplierLabel, _profitLabel;
  std::vector<Engine::Ref<Engine::Image>> _cashIcons;
  Engine::Ref<Engine::SceneObject> _boostedRoot, _added, _ways;
  Engine::Ref<TransformToggle> _vipToggle;
  Engine::Ref<Engine::Image> _remainingFill;
  Engine::Ref<Engine::Label> _remainingLabel, _addTimeLabel, _maxTimeLabel, _vipLabel;
  Engine::Ref<VideoReward> _video;
  Engine::Ref<BuyButton> _gemsButton;
  EagerFinger _finger;
};

}  // namespace Tovra
