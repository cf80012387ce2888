/*
 * Passes a gem purchase with its owner and delivery to the dialog, or does nothing if there is
 * none.
 */
#include "game/UI/Popup/ConfirmPurchase.h"

#include "game/UI/Popup/Purchase/PopupConfirmPurchase.h"

namespace Tovra {

void ConfirmPurchase::Ask(const Engine::Mortal& owner, GemPurchase purchase, std::function<void()> deliver) {
  if (const auto dialog = PopupConfirmPurchase::Instance()) {
    dialog->Confirm(std::move(purchase), {owner, std::move(deliver)});
  }
}

}  // namespace Tovra
