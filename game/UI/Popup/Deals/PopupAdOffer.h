#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

struct AdOfferSetting;
class VideoReward;

// What the visitor in the dispensary offers, for a video or for gems. Whoever closes it sends him away.
class PopupAdOffer final : public BasePopup<PopupAdOffer> {
 public:
  void ShowForOffer(const Engine::Ptr<AdOfferSetting>& offer);
  // It is always the offer of the moment.
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  void BuyClicked();
  void Claim(const Engine::Ptr<AdOfferSetting>& offer, std::string_view source);

  // Missing once it is claimed.
  Engine::Ptr<AdOfferSetting> _offer;

  Engine::Ref<Engine::Label> _rewardLabel, _priceLabel, _timeLabel;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::SceneObject> _buyButton, _declineButton;
  Engine::Ref<VideoReward> _adButton;
};

}  // namespace Tovra
