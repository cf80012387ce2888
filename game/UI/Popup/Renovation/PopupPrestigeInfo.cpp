/*
 * Switches the VIP part of an information screen between its two views as the player's
 * subscription changes, and leads from its button to the VIP offer.
 */
#include "game/UI/Popup/Renovation/PopupPrestigeInfo.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrestigeInfo> RegisteredPopupPrestigeInfo;

}  // namespace

void PopupPrestigeInfo::OnVipButtonClicked() {
  // This closes the present screen too, so it has to come before the offer is shown, or it would
  // close that as well.
  Screens::HideAll();
  Screens::Show("PopupVIPOffer", {.Source = "prestige"});
}

void PopupPrestigeInfo::OnBeforeShow() {
  KeepFresh([this] { _vipTransformToggle->Show(VIPManager::IsVipUser() ? "Vip" : "NotVip"); },
            {GameEvents::OnVIPSubscriptionChanged});
}

void PopupPrestigeInfo::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("vipTransformToggle", _vipTransformToggle);
  f("OnVipButtonClicked", &PopupPrestigeInfo::OnVipButtonClicked);
}

}  // namespace Tovra
