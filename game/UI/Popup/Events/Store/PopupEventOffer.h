#pragma once

#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Deals/DealSheet.h"

namespace Tovra {

// Sells an offer of the live event in which the player stands. A request's key is the offer's; without one it
// is the first that runs.
class PopupEventOffer final : public BasePopup<PopupEventOffer> {
 public:
  void ShowOffer(const Engine::Ptr<EventOfferState>& offer, std::string_view source);
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void SetMusic(bool isPlaying);

  Engine::Ref<DealSheet> _sheet;
  // Where the event's skin brings any.
  Engine::Ref<Engine::Image> _offerArt;
  bool _hasMusic = false;
};

}  // namespace Tovra
