/*
 * Chooses the look of a rewarded-video button from the present state of VIP and ads, and hands a
 * click in a view to the listener together with the model.
 */
#include "game/UI/Widgets/AdButton.h"

#include "engine/Interface/Button.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdManager.h"
#include "game/Managers/Store/VIPManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AdButton> RegisteredAdButton;
const Engine::ComponentRegistration<BaseAdButtonView> RegisteredBaseAdButtonView;

}  // namespace

EAdButtonViewIdentifier AdButtonModel::GetViewIdentifier() const {
  using enum EAdButtonViewIdentifier;
  // The order decides: VIP wins even while a video is ready, and a ready video wins over waiting
  // for another. What is neither ready nor awaited is an ERROR; FREE never comes from this model.
  if (VIPManager::AdsFree()) return VIP;
  if (AdManager::HasRewardedVideoAd()) return AVAILABLE;
  return AdManager::IsWaitingForRewardedVideo() ? LOADING : ERROR;
}

void BaseAdButtonView::Fields(Engine::FieldList& f) {
  BaseWidgetView::Fields(f);
  f("button", _button);
}

void BaseAdButtonView::SubscribeToEventsInternal() {
  _click = _button->OnClick.Subscribe(*this, &BaseAdButtonView::OnButtonClicked);
}

void BaseAdButtonView::OnButtonClicked() {
  // A share of its own, as the listener may dispose of the button.
  if (const auto model = Model(); model && listener()) listener()->OnAdButtonClicked(*model);
}

}  // namespace Tovra
