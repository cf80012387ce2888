#pragma once

#include <string_view>
#include <vector>

#include "game/Managers/Time/Timestep.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/IdleIncome/IdleEarnings.h"
#include "game/UI/Popup/IdleIncome/IdleIncomeReports.h"

namespace Engine {
class Button;
}

namespace Tovra {

class IdleIncomeBanner;
class TransformToggle;
class VideoReward;

// Shows what a country has earned while the player was away, and pays it once: plainly as it closes, doubled
// for a video or a VIP, or multiplied for gems.
class PopupIdleIncome final : public BasePopup<PopupIdleIncome> {
 public:
  // What is in the current country's cash already and has not been collected. 0 while it is hidden or absent.
  static double TimeAwayIncome();

  // For what waits in the country of Key, which only its offers pay.
  void Open(const ScreenRequest& request) override { ShowForTimestep({}, request.Key, false); }
  // An empty id is the current country's. Nothing opens for an unknown one.
  void ShowForTimestep(const Timestep& timeDelta, std::string_view countryId, bool collectOnHide);

  void DoubleClicked();
  void VIPClicked();
  void GemTripleClicked();
  void ShowEarnedTooltip();
  void ShowLastCollectedTooltip();

  void OnShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowTexts();
  void RefreshOffers();
  void ShowTooltip(std::string message, const Engine::SceneObject& place) const;
  void CollectDouble(std::string_view source);
  void Collect(int factor, std::string_view source, std::string_view message);
  void Pay(int factor);

  using Part = Engine::Ref<Engine::SceneObject>;
  Engine::Ref<IdleIncomeBanner> _banner;
  Engine::Ref<Engine::Label> _titleLabel, _emptyTownLabel, _locationTitle, _profitLabel, _timeLabel,
      _plainValue, _adModifiedValue;
  Engine::Ref<Engine::Label> _vipModifiedValue, _gemModifiedValue, _gemCost, _gemLabel;
  Engine::Ref<TransformToggle> _collectOr2xToggle;
  Engine::Ref<VideoReward> _video;
  Engine::Ref<Engine::Button> _adButtonUi, _gemsButtonUi;
  Part _adsLabel, _retryLabel, _loadingBarUi, _closeButton, _collectButton, _gemsButton;
  Part _earnTooltipPosition, _lastCollectedTooltipPosition;
  std::vector<Part> _toShowOnCollectOnHide, _toHideOnCollectOnHide;
  std::vector<Engine::Ref<Engine::Image>> _cashIcons;
  float _tooltipDuration = 5;

  IdleEarnings _earnings;
  // As the button says.
  int _gemPrice = 0;
  IdleIncomeReports _reports;
  Timestep _lastTimeDelta;
  bool _isOpen = false;
  bool _collectOnHide = true;
  bool _offersGems = false;
  bool _isVideoLoading = true;
  double _secondsShown = 0;
  std::string_view _hideSource;
};

}  // namespace Tovra
